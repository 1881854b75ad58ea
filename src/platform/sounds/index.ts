import { startPlayback } from './startPlayback'
import { type PlaySound } from './types'

export type * from './types'

export const playSound: PlaySound = (asset, options) => {
  try {
    const { started, stop } = startPlayback(asset, () => {}, options)
    started.catch(() => {})
    return stop
  } catch {
    return () => {}
  }
}
