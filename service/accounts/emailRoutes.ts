/*
 * Changes an account's email address and confirms the current one, each in two steps: the first
 * mails a code, the second spends it. A code is stored for one user, purpose and address, so a
 * change must be confirmed with the same address as it was requested. The handlers are shared by
 * several paths, among them combined ones that choose the step by `action`.
 */
import { HttpError, httpErrors } from '../lib/httpErrors'
import { type Routes } from '../lib/routes'
import { email, oneOf, read, text } from '../lib/validation'
import { createCode, spendCode } from './codes'
import { type UserRow, changeUser, isEmailVerified, ownAccount, requireFreeEmail } from './store'

type Act = (call: { user: UserRow; body: Record<string, unknown> }) => object

/**
 * `email` is read only if `newEmail` is missing or null.
 */
const newAddress = (body: Record<string, unknown>) => email(body.newEmail ?? body.email, 'newEmail')

export const emailRoutes: Routes = (route, { db, clock, outbox }) => {
  const requestChange: Act = ({ user, body }) => {
    const address = newAddress(body)
    if (address === user.email) throw httpErrors.conflict('To jest Twój obecny adres e-mail.')
    requireFreeEmail(db, address)
    // Throws when too many codes were requested, so neither the pending address nor the mail below
    // is reached then.
    const code = createCode(db, { userId: user.id, purpose: 'newEmail', target: address }, clock.now())
    db.update('users', user.id, { pendingEmail: address })
    outbox.mail(address, 'Zmiana adresu e-mail', `Kod do zmiany adresu: ${code}. Jest ważny 30 minut.`, code)
    return {}
  }

  const confirmChange: Act = ({ user, body }) => {
    const address = newAddress(body)
    const { code } = read(body, { code: text() })
    // A retry after a lost response.
    if (address === user.email && isEmailVerified(user)) return { user: ownAccount(user) }
    // The code's own target is compared with the address, `pendingEmail` plays no part here.
    spendCode(db, { userId: user.id, purpose: 'newEmail', target: address }, code, clock.now())
    // Checked again, because another account may have taken the address since the code was
    // requested.
    requireFreeEmail(db, address)
    const changes = { email: address, emailVerifiedAt: clock.now(), pendingEmail: null }
    return { user: ownAccount(changeUser(db, user.id, changes)) }
  }

  const sendCode: Act = ({ user }) => {
    if (isEmailVerified(user))
      throw new HttpError(400, 'E-mail jest już potwierdzony.', { error_code: 'ALREADY_CONFIRMED' })
    // A repeated request renews the time of a code that is still good: asked for at 10:00 and
    // again at 10:20, the same code is valid until 10:50, so the 30 minutes in the mail hold for
    // both.
    const code = createCode(db, { userId: user.id, purpose: 'email', target: user.email }, clock.now())
    outbox.mail(user.email, 'Potwierdź adres e-mail', `Twój kod: ${code}. Jest ważny 30 minut.`, code)
    return {}
  }

  const confirmCode: Act = ({ user, body }) => {
    const { code } = read(body, { code: text() })
    if (isEmailVerified(user)) return { user: ownAccount(user) }
    spendCode(db, { userId: user.id, purpose: 'email', target: user.email }, code, clock.now())
    // Confirming the current address cancels a change to another one.
    return { user: ownAccount(changeUser(db, user.id, { emailVerifiedAt: clock.now(), pendingEmail: null })) }
  }

  const changePath = '/api/mobile/v1/user/me/email-change'
  route('user', [`POST ${changePath}/request`, 'POST /api/mobile/v1/auth/change-email'], requestChange)
  route('user', [`POST ${changePath}/confirm`, 'POST /api/mobile/v1/auth/change-email/verify'], confirmChange)
  route('user', `POST ${changePath}`, call => {
    const { action } = read(call.body, { action: oneOf(['request', 'confirm']) })
    // `oneOf` has already refused other values, so whatever isn't `request` is `confirm`.
    return action === 'request' ? requestChange(call) : confirmChange(call)
  })

  const verifyPath = '/api/mobile/v1/user/me/email-verify'
  for (const path of [verifyPath, '/api/mobile/v1/auth/email/verify', '/api/auth/email/verify']) {
    route('user', `POST ${path}/send`, sendCode)
    route('user', `POST ${path}/confirm`, confirmCode)
  }
  route('user', `POST ${verifyPath}`, call => {
    const { action } = read(call.body, { action: oneOf(['send', 'confirm']) })
    return action === 'send' ? sendCode(call) : confirmCode(call)
  })
}
