import { PasskeyFailure, toPasskeyFailure } from './failures'
import { type Passkeys, type WebAuthnJson } from './types'
import { toCreationOptions, toCredentialJson, toRequestOptions } from './webAuthn'

export { PasskeyFailure } from './failures'
export type * from './types'

async function run(ceremony: () => Promise<Credential | null>): Promise<WebAuthnJson> {
  try {
    const credential = await ceremony()
    if (credential) return toCredentialJson(credential as PublicKeyCredential)
  } catch (error) {
    throw toPasskeyFailure(error)
  }
  throw new PasskeyFailure('unknown')
}

export const passkeys: Passkeys = {
  isSupported: async () =>
    'PublicKeyCredential' in window && PublicKeyCredential.isUserVerifyingPlatformAuthenticatorAvailable(),
  create: options => run(() => navigator.credentials.create({ publicKey: toCreationOptions(options) })),
  get: options => run(() => navigator.credentials.get({ publicKey: toRequestOptions(options) })),
}
