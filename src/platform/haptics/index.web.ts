import { type Haptic, type HapticKind } from './types'

export type * from './types'

/** Buzzes and pauses in turn, in milliseconds. */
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
  // Browsers complain in the console about a page that vibrates before anybody touched it.
  if (navigator.userActivation?.hasBeenActive) navigator.vibrate?.(patterns[kind])
}
