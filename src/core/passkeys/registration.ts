import { passkeys } from '@/platform/passkeys'
import { settings } from '@/settings'

import { asRecord, firstText, isRecord, type JsonRecord } from '../read'
import { RPID_INVALID, RPID_MISSING } from './failures'
import { bearer, firstUsable, MOBILE_PASSKEYS, normalizeAuthToken, PASSKEY, type PasskeyAnswer, post } from './requests'

/** Runs the whole ceremony; throws when the passkey was not made or not accepted. */
export async function registerPasskey(authToken: string | null, userId: string, email: string): Promise<true> {
  const token = normalizeAuthToken(authToken)
  const options = await tryRegisterStartEndpoints(token, { userId, email })
  checkRelyingParty(firstText(options.rp, 'id')?.toLowerCase())

  const credential = await passkeys.create({
    ...options,
    authenticatorSelection: {
      ...asRecord(options.authenticatorSelection),
      authenticatorAttachment: 'platform',
      residentKey: 'required',
      requireResidentKey: true,
      userVerification: 'required',
    },
  })
  return tryRegisterFinishEndpoints(token, { userId, credential })
}

/** A passkey bound to a foreign domain could never be used here. */
function checkRelyingParty(rpId: string | undefined) {
  if (!rpId) throw new Error(RPID_MISSING)
  const domain = settings.passkeyDomain
  if (rpId !== domain && !rpId.endsWith(`.${domain}`)) throw new Error(`${RPID_INVALID}${rpId}`)
}

const tryRegisterStartEndpoints = (token: string, account: JsonRecord): Promise<JsonRecord> =>
  firstUsable(
    [
      post(`${PASSKEY}/register/start`, account, bearer(token)),
      post(`${MOBILE_PASSKEYS}/register-options`, account, bearer(token)),
    ],
    answer => {
      const { publicKey } = asRecord(answer.data)
      if (answer.ok && isRecord(publicKey)) return publicKey
      throw refusal(answer, 'Register start failed')
    },
  )

const tryRegisterFinishEndpoints = (token: string, registration: JsonRecord): Promise<true> => {
  const headers = token ? bearer(token) : undefined
  return firstUsable(
    [
      post(`${PASSKEY}/register/finish`, registration, headers),
      post(`${MOBILE_PASSKEYS}/register-verify`, registration, headers),
    ],
    answer => {
      const { success } = asRecord(answer.data)
      if (answer.ok && success !== undefined && success !== false) return true
      throw refusal(answer, 'Register finish failed')
    },
  )
}

function refusal({ status, data }: PasskeyAnswer, fallback: string) {
  const code = firstText(data, 'error_code', 'errorCode')
  const text = firstText(data, 'user_message', 'message', 'error') ?? (code && `[${code}]`)
  return new Error(text ?? `[API] ${fallback} (${status})`)
}
