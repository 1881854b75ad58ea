import { freshState } from '@/testing/standIns'

import { type SecureStorage } from './types'

export type * from './types'

export const secureStorageStandIn = freshState(() => ({
  values: {} as Record<string, string | undefined>,
  /** Every read gives null and every write false. */
  isBroken: false,
  listeners: new Set<(key: string) => void>(),
}))

export const secureStorage: SecureStorage = {
  get: async key => (secureStorageStandIn.isBroken ? null : (secureStorageStandIn.values[key] ?? null)),
  isMissing: async key => !secureStorageStandIn.isBroken && secureStorageStandIn.values[key] === undefined,
  set: async (key, value) => {
    if (!secureStorageStandIn.isBroken) secureStorageStandIn.values[key] = value
    return !secureStorageStandIn.isBroken
  },
  remove: async key => {
    if (!secureStorageStandIn.isBroken) delete secureStorageStandIn.values[key]
    return !secureStorageStandIn.isBroken
  },
  onChangedElsewhere: listener => {
    secureStorageStandIn.listeners.add(listener)
    return () => void secureStorageStandIn.listeners.delete(listener)
  },
}
