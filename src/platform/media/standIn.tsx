import { View } from 'react-native'

import { freshState } from '@/testing/standIns'

import { makeUseAudioPlayer } from './makeUseAudioPlayer'
import { type VideoPlayerProps } from './types'

export type * from './types'

type Started = { source: number | string; isStopped: boolean; /** It has played to its end. */ finish: () => void }

export const mediaStandIn = freshState(() => ({
  started: [] as Started[],
  /** No file can be played. */
  isBroken: false,
}))

export const useAudioPlayer = makeUseAudioPlayer((source, finish) => {
  const sound = { source, isStopped: false, finish }
  mediaStandIn.started.push(sound)
  return {
    started: mediaStandIn.isBroken ? Promise.reject(new Error('Not playable')) : Promise.resolve(),
    stop: () => void (sound.isStopped = true),
  }
})

export const VideoPlayer = ({ uri, accessibilityLabel, style }: VideoPlayerProps) => (
  <View testID={uri} accessibilityLabel={accessibilityLabel} style={style} />
)
