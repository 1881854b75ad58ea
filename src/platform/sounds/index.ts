import { startPlayback } from './startPlayback'
import { type PlaySound } from './types'

export type * from './types'

export const playSound: PlaySound = (asset, { volume } = {}) => {
  try {
    const { started, stop } = startPlayback(asset, () => {}, volume)
    started.catch(() => {})
    return stop
  } catch {
    return () => {}
  }
}
