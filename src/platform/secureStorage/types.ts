/** For secrets such as the session token. Never throws: a failed read gives null, a failed write gives false. */
export type SecureStorage = {
  get: (key: string) => Promise<string | null>
  /** False also if unknown: a phone that hasn't been unlocked yet can't read its secrets. */
  isMissing: (key: string) => Promise<boolean>
  set: (key: string, value: string) => Promise<boolean>
  remove: (key: string) => Promise<boolean>
  /** Reports keys that another browser tab has changed; never on phones. Returns the unsubscribe function. */
  onChangedElsewhere: (listener: (key: string) => void) => () => void
}
