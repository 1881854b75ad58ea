import { email, type Field, oneOf, phone, rawText, read, text } from '../frame/fields'
import { type Db } from '../frame/database'
import { Refusal, refuse } from '../frame/refusal'
import { type Routes } from '../frame/routes'
import { countTry, forgetTries, requireTriesLeft } from './attempts'
import { createCode, spendCode } from './codes'
import { hashPassword, isPassword } from './passwords'
import { findUser, findUserByEmail, findUserByPhone, ownAccount } from './store'
import { signIn, signOutEverywhere } from './tokens'

const newPassword: Field<string> = (value, name) => {
  const password = rawText({ min: 0, max: 200 })(value, name)
  if (password.length < 6) throw refuse.invalid('Hasło musi mieć co najmniej 6 znaków.')
  return password
}

const wrongCredentials = (text: string) => new Refusal(401, text, { error_code: 'WRONG_CREDENTIALS' })

export const signInRoutes: Routes = (route, { db, clock, outbox }) => {
  route.async('open', 'POST /api/mobile/v1/auth/login', async ({ body }) => {
    const input = read(body, { email, password: rawText({ min: 0 }) })
    requireTriesLeft(db, 'signIn', input.email, clock.now(), 'Zbyt wiele prób logowania.')
    // Counted before the password is looked at, so that many tries at once count too.
    countTry(db, 'signIn', input.email, clock.now())
    const user = findUserByEmail(db, input.email)
    if (!user) throw wrongCredentials('Nie znaleziono użytkownika.')
    if (!user.passwordHash || !(await isPassword(input.password, user.passwordHash)))
      throw wrongCredentials('Nieprawidłowe dane logowania.')
    if (user.isSuspended) throw refuse.forbidden('Konto jest zablokowane.')
    forgetTries(db, 'signIn', input.email)
    return { token: signIn(db, user.id, clock.now()), user: ownAccount(user) }
  })

  route.async(
    'open',
    'POST /api/register',
    async ({ body }) => {
      const input = read(body, {
        email,
        password: newPassword,
        name: text({ max: 120 }),
        phone,
        role: oneOf(['PRIVATE', 'AGENT']),
      })
      const companyName = input.role === 'AGENT' ? text({ min: 2, max: 80 })(body.companyName, 'companyName') : null
      const { password, ...columns } = input
      const passwordHash = await hashPassword(password)
      return db.transaction(() => {
        requireFreeEmail(db, input.email)
        requireFreePhone(db, input.phone)
        const id = db.insert('users', { ...columns, companyName, passwordHash, createdAt: clock.now() })
        return { user: ownAccount(findUser(db, id)!) }
      })
    },
    { status: 201 },
  )

  route('open', 'POST /api/auth/check-exists', ({ body }) => {
    const { field } = read(body, { field: oneOf(['email', 'phone']) })
    const value = text()(body.value ?? body[field], 'value')
    const user = field === 'email' ? findUserByEmail(db, value.toLowerCase()) : findUserByPhone(db, value)
    return { exists: Boolean(user) }
  })

  route.async('open', 'POST /api/auth/reset-password', async ({ body }) => {
    const { identifier } = read(body, { identifier: email })
    const user = findUserByEmail(db, identifier)
    if (body.otp === undefined)
      return db.transaction(() => {
        if (!user) throw refuse.notFound('Nie znaleziono konta z tym adresem.')
        const code = createCode(db, user.id, 'password', user.email, clock.now())
        outbox.mail(user.email, 'Nowe hasło', `Kod do ustawienia nowego hasła: ${code}. Jest ważny 30 minut.`, code)
        return {}
      })
    const input = read(body, { otp: text(), newPassword })
    const passwordHash = await hashPassword(input.newPassword)
    return db.transaction(() => {
      if (!user) throw new Refusal(400, 'Nieprawidłowy kod.', { error_code: 'WRONG_CODE' })
      spendCode(db, user.id, 'password', user.email, input.otp, clock.now())
      db.update('users', user.id, { passwordHash })
      signOutEverywhere(db, user.id)
      forgetTries(db, 'signIn', user.email)
      return {}
    })
  })

  route('user', 'GET /api/mobile/v1/auth', ({ user }) => ({ user: ownAccount(user) }))
}

export function requireFreeEmail(db: Db, address: string): void {
  if (findUserByEmail(db, address)) throw refuse.conflict('Ten adres e-mail ma już konto.')
}

export function requireFreePhone(db: Db, number: string): void {
  if (findUserByPhone(db, number)) throw refuse.conflict('Ten numer telefonu ma już konto.')
}
