/** For secrets such as the session token. Never throws: a failed read gives null, a failed write gives false. */
export type SecureStorage = {
  get: (key: string) => Promise<string | null>
  set: (key: string, value: string) => Promise<boolean>
  remove: (key: string) => Promise<boolean>
}
