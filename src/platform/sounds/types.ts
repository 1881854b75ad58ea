export type StopSound = () => void

/**
 * Plays a sound of the app (`require('….mp3')`) once, also on a silenced phone, while other apps' sound is lowered.
 * The volume goes up to 1, its usual value. Failures stay silent. The answer stops the sound, also while it still loads.
 */
export type PlaySound = (asset: number, options?: SoundOptions) => StopSound

export type SoundOptions = {
  volume?: number
  /** A mere decoration: it isn't heard on a silenced phone, and other apps' sound stays as loud as it is. */
  isAmbient?: boolean
}

export type Playback = {
  /** Resolves when the sound is heard and rejects when it can't be; one that was stopped may do neither. */
  started: Promise<void>
  stop: () => void
}

/** Plays an asset or an address from its beginning. `onEnd` comes when it has played to its end or broke off. */
export type StartPlayback = (source: number | string, onEnd: () => void, options?: SoundOptions) => Playback
