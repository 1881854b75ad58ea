/** Where the device's safe for secrets keeps the session token. */
export const TOKEN_KEY = 'mobile_token'

/** The bare token; null when there is none. */
export function normalizeToken(value: unknown): string | null {
  const text = String(value ?? '').trim()
  return text.replace(/^Bearer /i, '').trim() || null
}

/** Some operations look for the token under other names too. */
export const olderTokenHeaders = (token: string) => ({ 'x-access-token': token, 'auth-token': token })
