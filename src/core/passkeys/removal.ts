import { tokenHeaders } from '../api'
import { asRecord, firstText } from '../read'
import { wait } from '../wait'
import {
  bearer,
  firstUsable,
  MOBILE_PASSKEYS,
  normalizeAuthToken,
  PASSKEY,
  type PasskeyAnswer,
  type PasskeyRequest,
  post,
} from './requests'

/** Whether the account has a passkey; null when the service gives no answer. */
export async function fetchHasPasskey(authToken: string | null, userId: string): Promise<boolean | null> {
  const token = normalizeAuthToken(authToken)
  if (!token || !userId) return null
  const status = `/status?userId=${encodeURIComponent(userId)}`
  const paths = [MOBILE_PASSKEYS, `${MOBILE_PASSKEYS}/list`, MOBILE_PASSKEYS + status, PASSKEY + status]
  return firstUsable(
    paths.map((path): PasskeyRequest => ({ method: 'GET', path, headers: bearer(token) })),
    ({ ok, data }, { path }) => {
      const hasPasskey = ok ? (path.endsWith(status) ? readStatus(data) : readList(data)) : undefined
      if (hasPasskey === undefined) throw new Error('No status')
      return hasPasskey
    },
  ).catch(() => null)
}

function readList(answer: unknown): boolean | undefined {
  const { passkeys, credentials, data, items } = asRecord(answer)
  const list = [answer, passkeys, credentials, data, items].find(Array.isArray)
  return list && list.length > 0
}

function readStatus(answer: unknown): boolean | undefined {
  const { hasPasskey, has_passkey, registered, enabled, data } = asRecord(answer)
  const flags = [hasPasskey, has_passkey, registered, enabled, asRecord(data).hasPasskey]
  return flags.find(flag => typeof flag === 'boolean')
}

/** Asks until the passkey has gone: the service may take a moment. */
export async function confirmPasskeyRemoved(
  token: string | null,
  userId: string,
  attempts = 6,
  delayMs = 350,
): Promise<'gone' | 'still' | 'unknown'> {
  for (let attempt = 1; ; attempt++) {
    const hasPasskey = await fetchHasPasskey(token, userId)
    if (hasPasskey === false) return 'gone'
    if (attempt >= attempts) return hasPasskey ? 'still' : 'unknown'
    await wait(delayMs)
  }
}

/** Removes the account's passkey on the service; throws with a text for the user when that fails. */
export async function revoke(authToken: string | null, userId: string): Promise<true> {
  const token = normalizeAuthToken(authToken)
  if (!token) throw new Error('Brak aktywnej sesji — zaloguj się ponownie, aby zarządzać Passkey.')
  const headers = tokenHeaders(token)
  const named = [
    ...['/revoke', '/register/revoke', '/delete'].map(path => PASSKEY + path),
    ...['/revoke', '/unregister'].map(path => MOBILE_PASSKEYS + path),
  ]
  return firstUsable(
    [
      ...named.map(path => post(path, { userId }, headers)),
      post(`${MOBILE_PASSKEYS}/remove`, undefined, headers),
      { method: 'DELETE', path: `${MOBILE_PASSKEYS}/remove`, headers },
      { method: 'DELETE', path: MOBILE_PASSKEYS, headers },
    ],
    answer => {
      if (isRevokeResponseSuccess(answer)) return true
      throw new Error(firstText(answer.data, 'error', 'message') ?? `Revoke failed (${answer.status})`)
    },
  )
}

function isRevokeResponseSuccess({ ok, status, data }: PasskeyAnswer): boolean {
  const { success, ok: isOk, hasPasskey, removed, deletedCount } = asRecord(data)
  if (!ok || status === 204) return ok
  if (success === true || isOk === true) return true
  if (success === false || isOk === false) return false
  return hasPasskey === false || [removed, deletedCount].some(count => typeof count === 'number' && count >= 1)
}
