import { secureStorage } from '@/platform/secureStorage'

import { limitConcurrency } from '../query/limitConcurrency'

/** Where the device's safe for secrets keeps the session token. */
export const TOKEN_KEY = 'mobile_token'

const inTurn = limitConcurrency(1)

/**
 * Stores the token for the next start, or removes it if null. One call at a time: on Android, `expo-secure-store` may finish
 * an earlier write after the removal, and the user would be signed in again.
 */
export const saveToken = (token: string | null): Promise<boolean> =>
  inTurn(() => (token === null ? secureStorage.remove(TOKEN_KEY) : secureStorage.set(TOKEN_KEY, token)))

/** The bare token; null when there is none. */
export function normalizeToken(value: unknown): string | null {
  const text = String(value ?? '').trim()
  return text.replace(/^Bearer /i, '').trim() || null
}

/** Some operations look for the token under other names too. */
export const legacyTokenHeaders = (token: string) => ({ 'x-access-token': token, 'auth-token': token })
