import { freshState } from '@/testing/standIns'

import { PasskeyFailure, type PasskeyFailureCode } from './failures'
import { type Passkeys, type WebAuthnJson } from './types'

export { PasskeyFailure } from './failures'
export type * from './types'

export const passkeysStandIn = freshState(() => ({
  isSupported: true,
  /** Every ceremony fails this way. */
  failure: null as PasskeyFailureCode | null,
  created: [] as WebAuthnJson[],
  asked: [] as WebAuthnJson[],
  credential: { id: 'credential-1', rawId: 'credential-1', type: 'public-key', response: {} } as WebAuthnJson,
}))

const run = async (ceremonies: WebAuthnJson[], options: WebAuthnJson) => {
  ceremonies.push(options)
  if (passkeysStandIn.failure) throw new PasskeyFailure(passkeysStandIn.failure)
  return passkeysStandIn.credential
}

export const passkeys: Passkeys = {
  isSupported: async () => passkeysStandIn.isSupported,
  create: options => run(passkeysStandIn.created, options),
  get: options => run(passkeysStandIn.asked, options),
}
