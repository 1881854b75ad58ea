import { type Passkeys } from '@/platform/passkeys/types'

import { createAuthenticator } from '../../service/testing/virtualAuthenticator'

type Descriptors = { id: string }[] | undefined

/** Fake passkeys of one device, for all its tabs. `fail` makes an error of the class that the running app knows. */
export function makeKeyring() {
  const keys = new Map<string, ReturnType<typeof createAuthenticator>>()
  return (fail: (code: 'alreadyRegistered' | 'noCredential') => Error): Passkeys => ({
    isSupported: async () => true,
    create: async ({ challenge, rp, excludeCredentials }) => {
      if ((excludeCredentials as Descriptors)?.some(({ id }) => keys.has(id))) throw fail('alreadyRegistered')
      const key = createAuthenticator('http://localhost:80')
      const credential = key.create({ challenge: String(challenge), rpId: (rp as { id: string }).id })
      keys.set(credential.id, key)
      return credential
    },
    get: async ({ challenge, rpId, allowCredentials }) => {
      const ids = (allowCredentials as Descriptors)?.map(({ id }) => id) ?? [...keys.keys()].reverse()
      const key = keys.get(ids.find(id => keys.has(id)) ?? '')
      if (!key) throw fail('noCredential')
      return key.get({ challenge: String(challenge), rpId: String(rpId) })
    },
  })
}
