import { secureStorage } from '@/platform/secureStorage'

import { limitConcurrency } from '../query/limitConcurrency'

/** Key in the device's secure storage. */
export const TOKEN_KEY = 'mobile_token'

const inTurn = limitConcurrency(1)

/**
 * Stores the token for the next start, or removes it if null. One call at a time: on Android, `expo-secure-store` may
 * finish an earlier write after the removal, and the user would be signed in again.
 */
export const saveToken = (token: string | null): Promise<boolean> =>
  inTurn(() => (token === null ? secureStorage.remove(TOKEN_KEY) : secureStorage.set(TOKEN_KEY, token)))

/** Removes "Bearer ". Null if no token is left. */
export function normalizeToken(value: unknown): string | null {
  const text = String(value ?? '').trim()
  return text.replace(/^Bearer /i, '').trim() || null
}

/** Some endpoints read the token from these headers. */
export const legacyTokenHeaders = (token: string) => ({ 'x-access-token': token, 'auth-token': token })
