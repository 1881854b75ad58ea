/*
 * Creates a passkey on the device and has the service accept it. The service's options come first
 * and their domain is checked, then the device makes the credential, and the service receives it
 * last. Each exchange with the service tries two API paths, and a failure at any step ends the
 * ceremony.
 */
import { passkeys } from '@/platform/passkeys'
import { settings } from '@/settings'

import { type Failure, type Result } from '../api'
import { asRecord, firstText, isRecord, type JsonRecord } from '../read'
import { createLocalRefusal } from './failures'
import { MOBILE_PASSKEYS, PASSKEY, post, requestPasskeys } from './requests'

/** Runs the whole ceremony. Throws if the device fails. */
export async function registerPasskey(
  token: string | null,
  userId: string,
  email: string,
  isDropped: () => boolean,
): Promise<Result<true>> {
  const start = await tryRegisterStartEndpoints(token, { userId, email })
  if (!start.ok) return explain(start, 'start')
  // The request may have taken a while. "cancelled" ends the ceremony without an alert.
  if (isDropped()) return createLocalRefusal('cancelled')
  const options = start.value

  // A passkey bound to a foreign domain could never be used here.
  const rpId = firstText(options.rp, 'id')?.toLowerCase()
  if (!rpId) return createLocalRefusal('rpIdMissing')
  const domain = settings.passkeyDomain
  // The dot matters: with the domain "x.pl", "app.x.pl" passes but "evilx.pl" doesn't.
  if (rpId !== domain && !rpId.endsWith(`.${domain}`)) return createLocalRefusal('rpIdForeign', rpId)

  // The service's other selection fields are kept, but the four below come after the spread and so
  // replace its values.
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
  const finish = await tryRegisterFinishEndpoints(token, { userId, credential })
  return finish.ok ? finish : explain(finish, 'finish')
}

/** A refusal without message or code gets a technical message, which the user can quote to the support. */
const explain = (failure: Failure, step: 'start' | 'finish'): Result<true> => {
  const { text, code, status } = failure
  // The code also keeps `causeOf` from taking a refusal such as a bare 422 for a server problem.
  const own = { code: 'unexplained', text: `[API] Register ${step} failed (${status})` }
  return { ok: false, ...failure, ...(!text && !code && own) }
}

const tryRegisterStartEndpoints = (token: string | null, account: JsonRecord) =>
  requestPasskeys([post(`${PASSKEY}/register/start`, account), post(`${MOBILE_PASSKEYS}/register-options`, account)], {
    token,
    // Null means that this path gave no usable options.
    read: data => {
      const { publicKey } = asRecord(data)
      return isRecord(publicKey) ? publicKey : null
    },
  })

const tryRegisterFinishEndpoints = (token: string | null, registration: JsonRecord) =>
  requestPasskeys<true>(
    [post(`${PASSKEY}/register/finish`, registration), post(`${MOBILE_PASSKEYS}/register-verify`, registration)],
    { token, read: data => (asRecord(data).success === undefined ? null : true) },
  )
