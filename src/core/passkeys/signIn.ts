/*
 * Signs a user in with a passkey: a start request fetches a challenge, the device signs it, and a
 * finish request trades the signed assertion for a token. The session id from the start response
 * skips the device step and goes back with the assertion, which ties the two requests together.
 * The `read` functions return null for a response without the fields that the next step needs.
 */
import { passkeys, type WebAuthnJson } from '@/platform/passkeys'
import { settings } from '@/settings'

import { type Failure, type Result } from '../api'
import { asRecord, firstFilled, firstText, isRecord, type JsonRecord } from '../read'
import { createLocalRefusal } from './failures'
import { MOBILE_PASSKEYS, PASSKEY, post, requestPasskeys } from './requests'

type LoginStart = { publicKey: JsonRecord; sessionId: string }

/** Runs the whole ceremony. Returns the service's response, which contains a `token`. Throws if the device fails. */
export async function signInWithPasskey(email: string | null, isDropped: () => boolean): Promise<Result<JsonRecord>> {
  const start = await tryLoginStartEndpoints(email)
  if (!start.ok) return start
  // The device shows its prompt next, so this is the last point where a dropped attempt can end
  // unnoticed by the user.
  if (isDropped()) return createLocalRefusal('cancelled')
  const { publicKey, sessionId } = start.value
  const assertion = await passkeys.get(normalizePublicKeyForGet(publicKey))
  return tryLoginFinishEndpoints({ ...assertion, sessionId })
}

async function tryLoginStartEndpoints(email: string | null): Promise<Result<LoginStart>> {
  const account = email ? { email: email.toLowerCase() } : undefined
  const forAccount = [post(`${MOBILE_PASSKEYS}/auth-options`, account), post(`${PASSKEY}/login/start`, account)]
  const forAnybody = [post(`${PASSKEY}/login/start`), post(`${MOBILE_PASSKEYS}/auth-options`)]
  let isNotOnServer = false

  // One address per call, so that the failure of each endpoint can be checked. After a 404 with
  // "not_registered" from the first and a 500 from the second, the flag stays true. If the
  // requests without an account fail too, the result is 'notOnServer'.
  for (const address of account ? forAccount : []) {
    const start = await requestPasskeys([address], { read: normalizeLoginStartPayload })
    if (start.ok) return start
    isNotOnServer ||= saysNotRegistered(start)
  }
  const start = await requestPasskeys(forAnybody, { read: normalizeLoginStartPayload })
  return start.ok || !isNotOnServer ? start : createLocalRefusal('notOnServer')
}

function saysNotRegistered({ status, code, text }: Failure) {
  // The status alone isn't enough, because an unknown path can also answer 404.
  return status === 404 && /not_registered|brak klucz|nie\s+ma.*passkey/i.test(`${code} ${text}`)
}

/** Some services send the options at the top level, among their own fields. */
function normalizeLoginStartPayload(data: unknown): LoginStart | null {
  // The names taken out here must not end up among the options when `rest` stands in for a missing
  // `publicKey`.
  const { publicKey, sessionId: _, error, error_code, message, user_message, success, ok, ...rest } = asRecord(data)
  const options = isRecord(publicKey) ? publicKey : rest
  const sessionId = firstText(data, 'sessionId')
  return sessionId && options.challenge ? { publicKey: options, sessionId } : null
}

function normalizePublicKeyForGet({ rp, allowCredentials, ...options }: JsonRecord): WebAuthnJson {
  const rpId = String(firstFilled(options.rpId, asRecord(rp).id, settings.passkeyDomain))
  const credentials = (Array.isArray(allowCredentials) ? allowCredentials : [])
    .map(asRecord)
    .filter(({ id }) => id)
    .map(({ type, id, transports }) => ({ type: type || 'public-key', id, transports }))
  // An empty credential list is left out; WebAuthn then accepts any discoverable passkey of the
  // domain.
  return {
    ...options,
    rpId: rpId.trim().toLowerCase(),
    ...(credentials.length > 0 && { allowCredentials: credentials }),
  }
}

const tryLoginFinishEndpoints = (assertion: JsonRecord) =>
  requestPasskeys([post(`${PASSKEY}/login/finish`, assertion), post(`${MOBILE_PASSKEYS}/auth-verify`, assertion)], {
    read: data => (asRecord(data).token ? asRecord(data) : null),
  })
