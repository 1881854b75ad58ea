import { createFakeState } from '@/testing/fakes'

import { PasskeyFailure, type PasskeyFailureCode } from './failures'
import { type Passkeys, type WebAuthnJson } from './types'

export { PasskeyFailure } from './failures'
export type * from './types'

export const fakePasskeys = createFakeState(() => ({
  isSupported: true,
  /** Every ceremony fails this way. */
  failure: null as PasskeyFailureCode | null,
  created: [] as WebAuthnJson[],
  asked: [] as WebAuthnJson[],
  credential: { id: 'credential-1', rawId: 'credential-1', type: 'public-key', response: {} } as WebAuthnJson,
}))

const run = async (ceremonies: WebAuthnJson[], options: WebAuthnJson) => {
  ceremonies.push(options)
  if (fakePasskeys.failure) throw new PasskeyFailure(fakePasskeys.failure)
  return fakePasskeys.credential
}

export const passkeys: Passkeys = {
  isSupported: async () => fakePasskeys.isSupported,
  create: options => run(fakePasskeys.created, options),
  get: options => run(fakePasskeys.asked, options),
}
