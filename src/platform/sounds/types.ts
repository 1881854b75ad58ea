export type StopSound = () => void

/**
 * Plays a sound of the app (`require('….mp3')`) once, also on a muted phone, and lowers other apps' sound meanwhile.
 * The volume is 1 by default, which is the maximum. Failures are ignored. Returns a function that stops the sound, even
 * while it is loading.
 */
export type PlaySound = (asset: number, options?: SoundOptions) => StopSound

export type SoundOptions = {
  volume?: number
  /** Decorative: not played on a muted phone, and other apps' sound isn't lowered. */
  isAmbient?: boolean
}

export type Playback = {
  /** Resolves when the sound starts, and rejects if it can't be played. May stay pending if the sound was stopped. */
  started: Promise<void>
  stop: () => void
}

/** Plays an asset or a URL from the beginning. `onEnd` is called at its end, or when it breaks off. */
export type StartPlayback = (source: number | string, onEnd: () => void, options?: SoundOptions) => Playback
