import { type Haptic, type HapticKind } from './types'

export type * from './types'

/** Vibrations and pauses alternate, in ms. */
const patterns: Record<HapticKind, number[]> = {
  light: [10],
  medium: [20],
  heavy: [35],
  selection: [5],
  success: [15, 60, 25],
  warning: [25, 60, 15],
  error: [30, 50, 30, 50, 30],
}

export const haptic: Haptic = kind => {
  // Browsers log an error if a page vibrates before the first touch.
  if (navigator.userActivation?.hasBeenActive) navigator.vibrate?.(patterns[kind])
}
