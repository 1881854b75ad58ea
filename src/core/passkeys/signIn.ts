import { passkeys, type WebAuthnJson } from '@/platform/passkeys'
import { settings } from '@/settings'

import { asRecord, firstFilled, firstText, isRecord, type JsonRecord } from '../read'
import { NOT_ON_SERVER } from './failures'
import { firstUsable, MOBILE_PASSKEYS, PASSKEY, type PasskeyAnswer, post } from './requests'

type LoginStart = { publicKey: JsonRecord; sessionId: string }

/** Runs the whole ceremony and gives the service's answer, which holds a `token`. */
export async function signInWithPasskey(email: string | null): Promise<JsonRecord> {
  const { publicKey, sessionId } = await tryLoginStartEndpoints(email)
  const assertion = await passkeys.get(normalizePublicKeyForGet(publicKey))
  return tryLoginFinishEndpoints({ ...assertion, sessionId })
}

async function tryLoginStartEndpoints(email: string | null): Promise<LoginStart> {
  const account = email ? { email: email.toLowerCase() } : undefined
  const forAccount = [post(`${MOBILE_PASSKEYS}/auth-options`, account), post(`${PASSKEY}/login/start`, account)]
  const forAnybody = [post(`${PASSKEY}/login/start`), post(`${MOBILE_PASSKEYS}/auth-options`)]
  let isNotOnServer = false

  try {
    return await firstUsable(account ? [...forAccount, ...forAnybody] : forAnybody, (answer, request) => {
      const start = answer.ok && normalizeLoginStartPayload(answer.data)
      if (start) return start
      if (request.body && saysNotRegistered(answer)) isNotOnServer = true
      const text = firstText(answer.data, 'user_message', 'message', 'error')
      throw new Error(text ?? `[API] Login start failed (${answer.status})`)
    })
  } catch (error) {
    throw isNotOnServer ? new Error(NOT_ON_SERVER) : error
  }
}

function saysNotRegistered({ status, data }: PasskeyAnswer) {
  const { error_code, error, message } = asRecord(data)
  return status === 404 && /not_registered|brak klucz|nie\s+ma.*passkey/i.test([error_code, error, message].join(' '))
}

/** Some services send the options at the top level, among their own fields. */
function normalizeLoginStartPayload(data: unknown): LoginStart | null {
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
  return {
    ...options,
    rpId: rpId.trim().toLowerCase(),
    ...(credentials.length > 0 && { allowCredentials: credentials }),
  }
}

const tryLoginFinishEndpoints = (assertion: JsonRecord) =>
  firstUsable(
    [post(`${PASSKEY}/login/finish`, assertion), post(`${MOBILE_PASSKEYS}/auth-verify`, assertion)],
    ({ ok, status, data }) => {
      const answer = asRecord(data)
      if (ok && answer.token) return answer
      throw new Error(firstText(data, 'error') ?? `[API] Login failed (${status})`)
    },
  )
