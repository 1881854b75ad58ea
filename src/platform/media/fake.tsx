import { View } from 'react-native'

import { createFakeState } from '@/testing/fakes'

import { makeUseAudioPlayer } from './makeUseAudioPlayer'
import { type VideoPlayerProps } from './types'

export type * from './types'

type Started = { source: number | string; isStopped: boolean; /** Simulates the end. */ finish: () => void }

export const fakeMedia = createFakeState(() => ({
  started: [] as Started[],
  /** No file can be played. */
  isBroken: false,
}))

export const useAudioPlayer = makeUseAudioPlayer((source, finish) => {
  const sound = { source, isStopped: false, finish }
  fakeMedia.started.push(sound)
  return {
    started: fakeMedia.isBroken ? Promise.reject(new Error('Not playable')) : Promise.resolve(),
    stop: () => void (sound.isStopped = true),
  }
})

export const VideoPlayer = ({ uri, accessibilityLabel, style }: VideoPlayerProps) => (
  <View testID={uri} accessibilityLabel={accessibilityLabel} style={style} />
)
