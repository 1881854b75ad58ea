/*
 * Finds out whether an account has a passkey, and removes it on the service. Both tasks go through
 * a list of endpoints until one gives an answer that can be read, because the answers differ in
 * form. Revoking doesn't wait for the effect: `confirmPasskeyRemoved` polls for it separately.
 */
import { type Result } from '../api'
import { t } from '../i18n'
import { asRecord } from '../read'
import { legacyTokenHeaders, normalizeToken } from '../session/token'
import { wait } from '../wait'
import { MOBILE_PASSKEYS, PASSKEY, post, requestPasskeys } from './requests'

/** Whether the account has a passkey; null when the service gives no answer. */
export async function fetchHasPasskey(authToken: string | null, userId: string): Promise<boolean | null> {
  const token = normalizeToken(authToken)
  if (!token || !userId) return null
  const status = `/status?userId=${encodeURIComponent(userId)}`
  const paths = [MOBILE_PASSKEYS, `${MOBILE_PASSKEYS}/list`, MOBILE_PASSKEYS + status, PASSKEY + status]
  // `??` and not `||`: an empty list gives false, which is a full answer.
  const answer = await requestPasskeys(
    paths.map(path => ({ path })),
    { token, read: data => readList(data) ?? readStatus(data) },
  )
  return answer.ok ? answer.value : null
}

function readList(answer: unknown): boolean | undefined {
  const { passkeys, credentials, data, items } = asRecord(answer)
  // The list may be the answer itself or one of its fields. Without any list the result is
  // undefined, so that `readStatus` gets its turn.
  const list = [answer, passkeys, credentials, data, items].find(Array.isArray)
  return list && list.length > 0
}

function readStatus(answer: unknown): boolean | undefined {
  const { hasPasskey, has_passkey, registered, enabled, data } = asRecord(answer)
  const flags = [hasPasskey, has_passkey, registered, enabled, asRecord(data).hasPasskey]
  // Looks for the type and not the value, so that a flag of false is found as well.
  return flags.find(flag => typeof flag === 'boolean')
}

/** Polls until the passkey is gone, because the service may need a moment. */
export async function confirmPasskeyRemoved(
  token: string | null,
  userId: string,
  attempts = 6,
  delayMs = 350,
): Promise<'gone' | 'still' | 'unknown'> {
  // With 6 attempts there are 5 pauses of 350 ms, 1750 ms in all besides the requests.
  for (let attempt = 1; ; attempt++) {
    const hasPasskey = await fetchHasPasskey(token, userId)
    // Null must not count as gone, since it only means that no endpoint answered.
    if (hasPasskey === false) return 'gone'
    if (attempt >= attempts) return hasPasskey ? 'still' : 'unknown'
    await wait(delayMs)
  }
}

/** Removes the account's passkey on the service. */
export async function revoke(authToken: string | null, userId: string): Promise<Result<true>> {
  const token = normalizeToken(authToken)
  if (!token) return { ok: false, kind: 'signedOut', status: 0, text: t('passkey.noSession') }
  // These five expect the user's id in the body. The three requests added below rely on the token
  // alone.
  const named = [
    ...['/revoke', '/register/revoke', '/delete'].map(path => PASSKEY + path),
    ...['/revoke', '/unregister'].map(path => MOBILE_PASSKEYS + path),
  ]
  return requestPasskeys<true>(
    [
      ...named.map(path => post(path, { userId })),
      post(`${MOBILE_PASSKEYS}/remove`),
      { method: 'DELETE', path: `${MOBILE_PASSKEYS}/remove` },
      { method: 'DELETE', path: MOBILE_PASSKEYS },
    ],
    { token, headers: legacyTokenHeaders(token), read: (data, status) => (saysRemoved(data, status) ? true : null) },
  )
}

function saysRemoved(data: unknown, status: number): boolean {
  const { success, ok, hasPasskey, removed, deletedCount } = asRecord(data)
  if (status === 204 || success === true || ok === true) return true
  // A count of 0 confirms nothing, so `removed: 0` leads on to the next endpoint.
  return hasPasskey === false || [removed, deletedCount].some(count => typeof count === 'number' && count >= 1)
}
