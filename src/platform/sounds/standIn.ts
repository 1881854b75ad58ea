import { freshState } from '@/testing/standIns'

import { type PlaySound } from './types'

export type * from './types'

export const soundsStandIn = freshState(() => ({
  played: [] as { asset: number; volume: number; isStopped: boolean }[],
}))

export const playSound: PlaySound = (asset, { volume = 1 } = {}) => {
  const sound = { asset, volume, isStopped: false }
  soundsStandIn.played.push(sound)
  return () => void (sound.isStopped = true)
}
