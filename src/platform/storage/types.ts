/** Texts that stay on the device. Nothing here ever throws: a failed read gives null, a failed write gives false. */
export type Storage = {
  get: (key: string) => Promise<string | null>
  set: (key: string, value: string) => Promise<boolean>
  remove: (key: string) => Promise<boolean>
  /** The values in the order of the keys. */
  getMany: (keys: readonly string[]) => Promise<(string | null)[]>
  setMany: (values: Readonly<Record<string, string>>) => Promise<boolean>
  removeMany: (keys: readonly string[]) => Promise<boolean>
}
