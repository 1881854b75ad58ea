export type HapticKind = 'light' | 'medium' | 'heavy' | 'selection' | 'success' | 'warning' | 'error'

/** Starts the feedback and returns at once; a device without it stays still. */
export type Haptic = (kind: HapticKind) => void
