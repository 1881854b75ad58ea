import { haptic, type HapticKind } from '@/platform/haptics'

/** A press handler with haptic feedback. */
export const withHaptic =
  <Args extends unknown[]>(kind: HapticKind, run: (...args: Args) => void) =>
  (...args: Args) => {
    haptic(kind)
    run(...args)
  }
