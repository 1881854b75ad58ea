import type * as ReactNativePasskeys from 'react-native-passkeys'

import { PasskeyFailure, toPasskeyFailure } from './failures'
import { type Passkeys, type WebAuthnJson } from './types'

export { PasskeyFailure } from './failures'
export type * from './types'

type System = typeof ReactNativePasskeys

// Loaded when it is needed: a build without its native part throws as soon as the package is imported.
const load = (): Promise<System> => import('react-native-passkeys')

async function run(ceremony: (system: System) => Promise<unknown>): Promise<WebAuthnJson> {
  try {
    const credential = await ceremony(await load())
    if (credential) return credential as WebAuthnJson
  } catch (error) {
    throw toPasskeyFailure(error)
  }
  throw new PasskeyFailure('unknown')
}

export const passkeys: Passkeys = {
  isSupported: () =>
    load().then(
      system => system.isSupported(),
      () => false,
    ),
  create: options => run(system => system.create(options as unknown as Parameters<System['create']>[0])),
  get: options => run(system => system.get(options as unknown as Parameters<System['get']>[0])),
}
