import { createFakeState } from '@/testing/fakes'

import { type Storage } from './types'

export type * from './types'

export const fakeStorage = createFakeState(() => ({
  values: {} as Record<string, string | undefined>,
  /** Every read gives null and every write false. */
  isBroken: false,
}))

const write = (change: (values: Record<string, string | undefined>) => void) => {
  if (!fakeStorage.isBroken) change(fakeStorage.values)
  return Promise.resolve(!fakeStorage.isBroken)
}

const read = (key: string) => (fakeStorage.isBroken ? null : (fakeStorage.values[key] ?? null))

export const storage: Storage = {
  get: async key => read(key),
  set: (key, value) => write(values => (values[key] = value)),
  remove: key => write(values => delete values[key]),
  getMany: async keys => keys.map(read),
  setMany: entries => write(values => Object.assign(values, entries)),
  removeMany: keys => write(values => keys.forEach(key => delete values[key])),
}
