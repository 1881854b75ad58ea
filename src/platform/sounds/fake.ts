import { createFakeState } from '@/testing/fakes'

import { type PlaySound } from './types'

export type * from './types'

export const fakeSounds = createFakeState(() => ({
  played: [] as { asset: number; volume: number; isAmbient: boolean; isStopped: boolean }[],
}))

export const playSound: PlaySound = (asset, { volume = 1, isAmbient = false } = {}) => {
  const sound = { asset, volume, isAmbient, isStopped: false }
  fakeSounds.played.push(sound)
  return () => void (sound.isStopped = true)
}
