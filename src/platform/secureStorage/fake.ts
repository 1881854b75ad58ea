import { createFakeState } from '@/testing/fakes'

import { type SecureStorage } from './types'

export type * from './types'

export const fakeSecureStorage = createFakeState(() => ({
  values: {} as Record<string, string | undefined>,
  /** Every read gives null and every write false. */
  isBroken: false,
  listeners: new Set<(key: string) => void>(),
}))

export const secureStorage: SecureStorage = {
  get: async key => (fakeSecureStorage.isBroken ? null : (fakeSecureStorage.values[key] ?? null)),
  isMissing: async key => !fakeSecureStorage.isBroken && fakeSecureStorage.values[key] === undefined,
  set: async (key, value) => {
    if (!fakeSecureStorage.isBroken) fakeSecureStorage.values[key] = value
    return !fakeSecureStorage.isBroken
  },
  remove: async key => {
    if (!fakeSecureStorage.isBroken) delete fakeSecureStorage.values[key]
    return !fakeSecureStorage.isBroken
  },
  onChangedElsewhere: listener => {
    fakeSecureStorage.listeners.add(listener)
    return () => void fakeSecureStorage.listeners.delete(listener)
  },
}
