/** For secrets such as the session token. Never throws: a failed read gives null, a failed write gives false. */
export type SecureStorage = {
  get: (key: string) => Promise<string | null>
  /** False also where nobody can tell: a phone that is still locked reads nothing. */
  isMissing: (key: string) => Promise<boolean>
  set: (key: string, value: string) => Promise<boolean>
  remove: (key: string) => Promise<boolean>
  /** Hears of keys that another window of the browser has changed; phones have one window. Gives the way to stop. */
  onChangedElsewhere: (listener: (key: string) => void) => () => void
}
