/*
 * Signs users in, registers them and resets forgotten passwords. Hashing is asynchronous, so other
 * requests can run in between: attempts are recorded before it, and what was checked earlier is
 * checked again after it or settled before it. Sign-in and reset share the same counters, which a
 * success clears. A reset uses one path for both steps, and the presence of `otp` decides which
 * one runs.
 */
import { HttpError, httpErrors } from '../lib/httpErrors'
import { networkOf } from '../lib/network'
import { type Routes } from '../lib/routes'
import { type Field, email, oneOf, phone, rawText, read, text } from '../lib/validation'
import { type CodePurpose, createCode, isSpentCode, saveSpentCode, spendCode } from './codes'
import { hashPassword, isPassword } from './passwords'
import { type Counter, clearAttempts, recordAttempt, requireTriesLeft } from './rateLimits'
import {
  type UserRow,
  changeUser,
  findUser,
  findUserByEmail,
  findUserByPhone,
  isEmailTaken,
  ownAccount,
  requireFreePhone,
} from './store'
import { hasSignedInFrom, signIn, signOutEverywhere } from './tokens'

/**
 * The minimum is left to the check below, which has its own message.
 */
const newPassword: Field<string> = (value, name) => {
  const password = rawText({ min: 0, max: 200 })(value, name)
  if (password.length < 6) throw httpErrors.invalid('Hasło musi mieć co najmniej 6 znaków.')
  return password
}

export const signInRoutes: Routes = (route, { db, clock, outbox }) => {
  route.async('open', 'POST /api/mobile/v1/auth/login', async ({ body, request }) => {
    const input = read(body, { email, password: rawText({ min: 0 }) })
    const user = findUserByEmail(db, input.email)
    if (!user) throw new HttpError(401, 'Nie znaleziono użytkownika.', { error_code: 'USER_NOT_FOUND' })
    const network = networkOf(request)
    const [own, byAll] = signInCounters(user, network)
    // Attempts from other networks don't lock the owner out where they have signed in before.
    const counters = hasSignedInFrom(db, user.id, network) ? [own] : [own, byAll]
    requireTriesLeft(db, counters, clock.now(), 'Zbyt wiele prób logowania.')
    // Counted before the password is checked, so that parallel attempts count too.
    recordAttempt(db, counters, clock.now())
    // An account without a password can't be signed in to here, but the attempt still counts.
    const isRight = user.passwordHash !== null && (await isPassword(input.password, user.passwordHash))
    // The password may have been changed meanwhile, which ends all sessions.
    if (!isRight || findUser(db, user.id)?.passwordHash !== user.passwordHash)
      throw new HttpError(401, 'Nieprawidłowe dane logowania.', { error_code: 'WRONG_CREDENTIALS' })
    // Only someone who knows the password learns of the suspension.
    if (user.isSuspended) throw new HttpError(403, 'Konto jest zablokowane.', { error_code: 'ACCOUNT_BLOCKED' })
    // Clears just the counters chosen above. A sign-in from a known network leaves the count for
    // all networks as it is.
    clearAttempts(db, counters)
    return { token: signIn(db, user.id, clock.now(), network), user: ownAccount(user) }
  })

  route.async(
    'open',
    'POST /api/register',
    async ({ body, request }) => {
      const input = read(body, {
        email,
        password: newPassword,
        name: text({ max: 120 }),
        phone,
        role: oneOf(['PRIVATE', 'AGENT']),
      })
      const companyName = input.role === 'AGENT' ? text({ min: 2, max: 80 })(body.companyName, 'companyName') : null
      // Takes the plain password out, so that `columns` can go into the users table.
      const { password, ...columns } = input
      const requireFree = () => {
        if (isEmailTaken(db, input.email)) throw httpErrors.conflict('Ten adres e-mail ma już konto.')
        requireFreePhone(db, input.phone)
      }
      // Checked before hashing, which is expensive, and again in the transaction.
      requireFree()
      // Counts each registration that gets as far as hashing, even if the transaction then refuses
      // it. Input errors and taken addresses are refused earlier and don't count.
      const counters: Counter[] = [['registrationByNetwork', networkOf(request)]]
      requireTriesLeft(db, counters, clock.now())
      recordAttempt(db, counters, clock.now())
      const passwordHash = await hashPassword(password)
      return db.transaction(() => {
        requireFree()
        const account = { ...columns, companyName, passwordHash, createdAt: clock.now() }
        // A user found here has never signed in or verified the address, or `requireFree` would
        // have thrown. The new data then overwrites that account under its old id.
        const id = findUserByEmail(db, input.email)?.id ?? db.insert('users', account)
        return { user: ownAccount(changeUser(db, id, account)) }
      })
    },
    { status: 201 },
  )

  route('open', 'POST /api/auth/check-exists', ({ body }) => {
    const { field } = read(body, { field: oneOf(['email', 'phone']) })
    const value = text()(body.value ?? body[field], 'value')
    // Follows the rules of registration: an unverified phone number, or the address of an account
    // that may still be replaced, doesn't exist for this answer.
    return { exists: field === 'email' ? isEmailTaken(db, value.toLowerCase()) : Boolean(findUserByPhone(db, value)) }
  })

  route.async('open', 'POST /api/auth/reset-password', async ({ body, request }) => {
    const { identifier } = read(body, { identifier: email })
    const user = findUserByEmail(db, identifier)
    const network = networkOf(request)
    // The network is given in both steps, so the limits for guests apply to sending as well as to
    // wrong codes.
    const codeFor = ({ id, email }: UserRow) =>
      ({ userId: id, purpose: 'password', target: email, network }) satisfies CodePurpose
    if (body.otp === undefined)
      return db.transaction(() => {
        if (!user) throw httpErrors.notFound('Nie znaleziono konta z tym adresem.')
        const code = createCode(db, codeFor(user), clock.now())
        outbox.mail(user.email, 'Nowe hasło', `Kod do ustawienia nowego hasła: ${code}. Jest ważny 30 minut.`, code)
        return {}
      })
    const input = read(body, { otp: text(), newPassword })
    if (!user) throw new HttpError(400, 'Nieprawidłowy kod.', { error_code: 'WRONG_CODE' })
    const wanted = codeFor(user)
    // Answers a retry whose first response got lost: the code was spent within the last ten
    // minutes and the password is already the wanted one. With any other password the request goes
    // on to `spendCode`, which needs a current code.
    const isSpent = isSpentCode(db, wanted, input.otp, clock.now())
    if (isSpent && user.passwordHash && (await isPassword(input.newPassword, user.passwordHash))) return {}
    // Spent before the slow hashing, so that a second request with the same code is refused
    // meanwhile.
    db.transaction(() => spendCode(db, wanted, input.otp, clock.now()))
    const passwordHash = await hashPassword(input.newPassword)
    return db.transaction(() => {
      // The code was sent to the address. Verifying it keeps a registration from replacing the account.
      db.update('users', user.id, { passwordHash, emailVerifiedAt: user.emailVerifiedAt ?? clock.now() })
      saveSpentCode(db, wanted, input.otp, clock.now())
      // Lets an owner who ran out of attempts sign in with the new password at once, from this
      // network.
      clearAttempts(db, signInCounters(user, network))
      // Sessions opened with the old password end together with it.
      signOutEverywhere(db, user.id)
      return {}
    })
  })

  route('user', 'GET /api/mobile/v1/auth', ({ user }) => ({ user: ownAccount(user) }))
}

/** The first counter is per network, so that strangers don't use up the owner's attempts. */
const signInCounters = ({ id }: UserRow, network: string): [own: Counter, byAll: Counter] => [
  ['signIn', `${id} ${network}`],
  ['signInByAll', id],
]
