/*
 * Verifies the phone number of a signed-in user with a code sent by SMS. Sending and verifying
 * both use the number stored in the account, never one from the request, so a code only fits while
 * that number stays the same.
 */
import { isOn } from '../administration/switches'
import { HttpError, httpErrors } from '../lib/httpErrors'
import { type Routes } from '../lib/routes'
import { read, text } from '../lib/validation'
import { createCode, spendCode } from './codes'
import { changeUser, isPhoneVerified, ownAccount, requireFreePhone } from './store'

export const phoneRoutes: Routes = (route, { db, clock, outbox }) => {
  route('user', 'POST /api/mobile/v1/auth/sms/send', ({ user }) => {
    if (!user.phone) throw httpErrors.conflict('Konto nie ma numeru telefonu.')
    if (isPhoneVerified(user)) throw httpErrors.conflict('Numer telefonu jest już zweryfikowany.')
    requireFreePhone(db, user.phone)
    // Asked before the code is created, so that a refusal here doesn't use up one of the user's
    // five codes per hour.
    if (!isOn(db, 'sms'))
      throw new HttpError(503, 'Wysyłka SMS jest chwilowo wyłączona.', { error_code: 'SMS_UNAVAILABLE' })
    const code = createCode(db, { userId: user.id, purpose: 'phone', target: user.phone }, clock.now())
    outbox.sms(user.phone, `Brontavi: Twój kod to ${code}. Jest ważny 10 minut.`, code)
    return {}
  })

  route('user', 'POST /api/mobile/v1/auth/sms/verify', ({ user, body }) => {
    const { code } = read(body, { code: text() })
    // A retry after a lost response.
    if (isPhoneVerified(user)) return { user: ownAccount(user) }
    const target = user.phone ?? ''
    // Another account may have verified the number since the code was sent. Checked first, so that
    // a refusal leaves the code unspent.
    requireFreePhone(db, target)
    spendCode(db, { userId: user.id, purpose: 'phone', target }, code, clock.now())
    return { user: ownAccount(changeUser(db, user.id, { phoneVerifiedAt: clock.now() })) }
  })
}
