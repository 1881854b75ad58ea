import { startPlayback } from '../sounds/startPlayback'
import { makeUseAudioPlayer } from './makeUseAudioPlayer'

export type * from './types'
export { VideoPlayer } from './VideoPlayer'

export const useAudioPlayer = makeUseAudioPlayer(startPlayback)
