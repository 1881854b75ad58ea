import { freshState } from '@/testing/standIns'

import { type Storage } from './types'

export type * from './types'

export const storageStandIn = freshState(() => ({
  values: {} as Record<string, string | undefined>,
  /** Every read gives null and every write false. */
  isBroken: false,
}))

const write = (change: (values: Record<string, string | undefined>) => void) => {
  if (!storageStandIn.isBroken) change(storageStandIn.values)
  return Promise.resolve(!storageStandIn.isBroken)
}

const read = (key: string) => (storageStandIn.isBroken ? null : (storageStandIn.values[key] ?? null))

export const storage: Storage = {
  get: async key => read(key),
  set: (key, value) => write(values => (values[key] = value)),
  remove: key => write(values => delete values[key]),
  getMany: async keys => keys.map(read),
  setMany: entries => write(values => Object.assign(values, entries)),
  removeMany: keys => write(values => keys.forEach(key => delete values[key])),
}
