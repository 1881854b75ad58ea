import { readFileSync } from 'node:fs'

import { type HttpError } from '../lib/httpErrors'
import { DAY, HOUR, MINUTE } from '../lib/time'
import { type TestService, startService } from '../testing/startService'
import { createCode, spendCode } from './codes'
import { signIn } from './tokens'

let service: TestService
beforeAll(async () => void (service = await startService()))
afterAll(() => service.close())

const wait = (ms: number) => service.clock.moveTo(service.clock.now() + ms)

const newcomer = {
  email: ' Anna.Nowa@Example.com',
  password: ' tajne 1',
  name: 'Anna Nowa',
  phone: '+48501502503',
  contactPhone: '+48501502503',
  role: 'PRIVATE',
}

async function register(email: string, phone: string): Promise<string> {
  await service.call('POST /api/register', { ...newcomer, email, phone })
  return service.signIn(email, newcomer.password)
}

test('a new user registers, signs in, and verifies email address and phone', async () => {
  const { call, lastCode } = service
  const isTaken = async (field: string, value: string) =>
    (await call('POST /api/auth/check-exists', { field, value })).body.exists

  expect(await isTaken('email', newcomer.email)).toBe(false)
  const registered = await call('POST /api/register', newcomer)
  expect(registered).toMatchObject({ status: 201, body: { success: true, user: { email: 'anna.nowa@example.com' } } })
  expect(await isTaken('phone', newcomer.phone)).toBe(false)

  const signedIn = await call('POST /api/mobile/v1/auth/login', newcomer)
  const token = signedIn.body.token
  expect(await isTaken('email', 'ANNA.nowa@example.com')).toBe(true)
  expect(signedIn.body.user).toEqual({
    id: registered.body.user.id,
    email: 'anna.nowa@example.com',
    name: 'Anna Nowa',
    phone: '+48501502503',
    image: null,
    role: 'PRIVATE',
    companyName: null,
    isPartner: false,
    phoneVerified: false,
    phoneVerifiedAt: null,
    emailVerified: false,
    emailVerifiedAt: null,
    pendingEmail: null,
    profileNameLocked: false,
    createdAt: '2026-03-10T12:00:00.000Z',
  })

  expect((await call('POST /api/mobile/v1/user/me/email-verify/send', {}, token)).body).toEqual({ success: true })
  const wrong = await call('POST /api/auth/email/verify/confirm', { code: 'x' }, token)
  expect(wrong).toMatchObject({ status: 400, body: { error: 'Nieprawidłowy kod.' } })
  const code = lastCode('anna.nowa@example.com')
  const confirmed = await call('POST /api/mobile/v1/user/me/email-verify', { action: 'confirm', code }, token)
  expect(confirmed.body.user.emailVerified).toBe(true)
  const again = await call('POST /api/auth/email/verify/send', {}, token)
  expect(again).toMatchObject({ status: 400, body: { message: 'E-mail jest już potwierdzony.' } })

  await call('POST /api/mobile/v1/auth/sms/send', { userId: signedIn.body.user.id }, token)
  expect(lastCode(newcomer.phone)).toMatch(/^\d{4}$/)
  const smsCode = { code: lastCode(newcomer.phone) }
  // The second request is a retry after a lost response.
  for (let sent = 0; sent < 2; sent++)
    expect((await call('POST /api/mobile/v1/auth/sms/verify', smsCode, token)).status).toBe(200)
  const { user } = (await call('GET /api/mobile/v1/auth', null, token)).body
  expect(user).toMatchObject({ phoneVerified: true, phoneVerifiedAt: '2026-03-10T12:00:00.000Z' })
  expect(await isTaken('phone', newcomer.phone)).toBe(true)
})

test('registering again with the same email address replaces the account until its first sign-in', async () => {
  const first = { ...newcomer, email: 'poprawka@example.com', phone: '+48501502520' }
  const corrected = { ...first, password: 'tajne 2', role: 'AGENT', companyName: 'Domy', phone: '+48501502521' }
  const { call } = service
  const isTaken = async () => (await call('POST /api/auth/check-exists', { field: 'email', value: first.email })).body

  const { id } = (await call('POST /api/register', first)).body.user
  expect(await isTaken()).toMatchObject({ exists: false })
  expect((await call('POST /api/register', corrected)).status).toBe(201)
  expect((await call('POST /api/mobile/v1/auth/login', first)).status).toBe(401)
  const signedIn = await call('POST /api/mobile/v1/auth/login', corrected)
  expect(signedIn.body.user).toMatchObject({ id, role: 'AGENT', companyName: 'Domy', phone: corrected.phone })
  expect(await isTaken()).toMatchObject({ exists: true })
  expect((await call('POST /api/register', first)).status).toBe(409)
})

test.each([
  ['an administrator', ({ id }: { id: number }) => service.db.update('users', id, { role: 'ADMIN' })],
  [
    'a user with a reset password',
    async ({ email: identifier }: { email: string }) => {
      await service.call('POST /api/auth/reset-password', { identifier })
      const otp = service.lastCode(identifier)
      await service.call('POST /api/auth/reset-password', { identifier, otp, newPassword: 'nowe hasło' })
    },
  ],
])("registering doesn't replace the account of %s, even before the first sign-in", async (who, prepare) => {
  const account = { ...newcomer, email: `${who.replaceAll(' ', '.')}@example.com`, phone: '+48501502522' }
  await prepare((await service.call('POST /api/register', account)).body.user)
  expect((await service.call('POST /api/register', account)).status).toBe(409)
})

test('a phone number belongs to the account that verifies it, not to the first one that enters it', async () => {
  const phone = '+48501502512'
  const stranger = await register('obcy@example.com', phone)
  const owner = await register('wlasciciel@example.com', phone)
  const send = (token: string) => service.call('POST /api/mobile/v1/auth/sms/send', {}, token)
  const verify = (token: string, code: string) => service.call('POST /api/mobile/v1/auth/sms/verify', { code }, token)
  await send(stranger)
  const strangersCode = service.lastCode(phone)
  await send(owner)
  expect((await verify(owner, service.lastCode(phone))).status).toBe(200)
  for (const late of [await verify(stranger, strangersCode), await send(stranger)])
    expect(late).toMatchObject({ status: 409, body: { message: 'Ten numer telefonu ma już konto.' } })
})

test.each([
  ['a taken email address', { email: 'AGENT@example.com' }, 409],
  ['a taken phone number', { phone: '+48601000002' }, 409],
  ['the role of an administrator', { role: 'ADMIN' }, 422],
  ['a short password', { password: '12345' }, 422],
  ['a blank name', { name: ' ' }, 422],
  ['an agent without a company', { role: 'AGENT' }, 422],
])('registration refuses %s', async (_case, change, status) => {
  const reply = await service.call('POST /api/register', {
    ...newcomer,
    email: 'inna@example.com',
    phone: '+48501502599',
    ...change,
  })
  expect(reply.status).toBe(status)
})

test('sign-in says why it fails, and refuses all attempts for 15 minutes after ten wrong passwords', async () => {
  const login = (email: string, password: string) => service.call('POST /api/mobile/v1/auth/login', { email, password })
  expect(await login('nikt@example.com', 'x')).toMatchObject({
    status: 401,
    body: { error: 'Nie znaleziono użytkownika.' },
  })
  expect(await login('zablokowany@example.com', 'Haslo123!')).toMatchObject({
    status: 403,
    body: { error: 'Konto jest zablokowane.' },
  })
  const signedInBefore = signIn(service.db, 7, service.clock.now())
  expect((await service.call('GET /api/mobile/v1/auth', null, signedInBefore)).status).toBe(401)
  const guesses = await Promise.all(Array.from({ length: 12 }, () => login('partner@example.com', 'zgaduję')))
  expect(guesses.filter(({ status }) => status === 401)).toHaveLength(10)
  expect(guesses[0]!.body.error).toBe('Nieprawidłowe dane logowania.')
  expect(await login('partner@example.com', 'Haslo123!')).toMatchObject({
    status: 429,
    body: { error: 'Zbyt wiele prób logowania.' },
  })
  wait(15 * MINUTE)
  expect((await login('partner@example.com', 'Haslo123!')).status).toBe(200)
})

test('an SMS code expires after ten minutes or five wrong attempts', async () => {
  const phone = '+48501502504'
  const token = await register('kody@example.com', phone)
  const send = () => service.call('POST /api/mobile/v1/auth/sms/send', {}, token)
  const verify = async (code: string) =>
    (await service.call('POST /api/mobile/v1/auth/sms/verify', { code }, token)).status

  await send()
  const first = service.lastCode(phone)
  wait(10 * MINUTE)
  expect(await verify(first)).toBe(400)

  await send()
  const second = service.lastCode(phone)
  for (let wrong = 0; wrong < 5; wrong++) expect(await verify('abcd')).toBe(400)
  expect(await verify(second)).toBe(429)

  await send()
  expect(await verify(service.lastCode(phone))).toBe(200)
  expect((await send()).status).toBe(409)
})

test("new codes don't reset an attacker's limit of attempts, and the owner's code still works", () => {
  const { db, clock } = service
  const codeFrom = (network: string) =>
    ({ userId: 21, purpose: 'password', target: 'osoba21@example.com', network }) as const
  const statusOf = (act: () => unknown) => {
    try {
      act()
      return 200
    } catch (error) {
      return (error as HttpError).status
    }
  }
  let wrongTries = 0
  for (const end = clock.now() + DAY; clock.now() < end; wait(2 * MINUTE)) {
    statusOf(() => createCode(db, codeFrom('stranger'), clock.now()))
    if (statusOf(() => spendCode(db, codeFrom('stranger'), 'x', clock.now())) === 400) wrongTries++
  }
  expect(wrongTries).toBeLessThan(40)

  const code = createCode(db, codeFrom('home'), clock.now())
  createCode(db, codeFrom('another stranger'), clock.now())
  expect(statusOf(() => spendCode(db, codeFrom('home'), code, clock.now()))).toBe(200)
})

test('sends at most five SMS codes an hour', async () => {
  const token = await register('sms@example.com', '+48501502505')
  const send = async () => (await service.call('POST /api/mobile/v1/auth/sms/send', {}, token)).status
  for (let sent = 0; sent < 5; sent++) expect(await send()).toBe(200)
  expect(await send()).toBe(429)
  // The system clock is set back.
  wait(-HOUR)
  expect(await send()).toBe(200)
  wait(2 * HOUR)
  expect(await send()).toBe(200)
})

test('changing the email address requires the code sent to the new one', async () => {
  const token = await register('stary@example.com', '+48501502506')
  const request = (newEmail: string) =>
    service.call('POST /api/mobile/v1/user/me/email-change/request', { newEmail }, token)
  expect((await request('agent@example.com')).status).toBe(409)
  await request('Nowszy@example.com')
  expect((await service.call('GET /api/mobile/v1/auth', null, token)).body.user.pendingEmail).toBe('nowszy@example.com')

  const code = service.lastCode('nowszy@example.com')
  const confirm = (email: string) =>
    service.call('POST /api/mobile/v1/auth/change-email/verify', { email, code }, token)
  expect((await confirm('inny@example.com')).status).toBe(400)
  expect((await confirm('nowszy@example.com')).body.user).toMatchObject({
    email: 'nowszy@example.com',
    emailVerified: true,
    pendingEmail: null,
  })
})

test('a user can change the name once, and the phone until it is verified', async () => {
  const token = await register('dane@example.com', '+48501502507')
  const save = (changes: object) => service.call('PATCH /api/mobile/v1/user/me', changes, token)
  const name = { name: 'Ala Kos', firstName: 'Ala', lastName: 'Kos' }
  expect((await save(name)).body.user).toMatchObject({ name: 'Ala Kos', profileNameLocked: true })
  expect((await save(name)).status).toBe(200)
  expect(await save({ name: 'Ola Kos' })).toMatchObject({ status: 403, body: { error_code: 'LOCKED' } })

  await service.call('POST /api/mobile/v1/auth/sms/send', {}, token)
  const oldCode = service.lastCode('+48501502507')
  expect((await save({ phone: '+48601000002' })).status).toBe(409)
  expect((await save({ phone: '+48501502508' })).body.user).toMatchObject({
    phone: '+48501502508',
    phoneVerified: false,
  })
  expect((await service.call('POST /api/mobile/v1/auth/sms/verify', { code: oldCode }, token)).status).toBe(400)

  const verified = await service.signIn('kupujacy@example.com')
  const change = await service.call('PUT /api/mobile/v1/user/me', { phone: '+48501502509' }, verified)
  expect(change).toMatchObject({ status: 403, body: { error_code: 'LOCKED' } })
})

test('a password reset ends all sessions, and deletes passkeys and push registrations', async () => {
  const token = await register('reset@example.com', '+48501502510')
  const { id: userId } = (await service.call('GET /api/mobile/v1/auth', null, token)).body.user
  const passkey = { userId, credentialId: 'obcy', publicKey: new Uint8Array(1), counter: 0, transports: '[]' }
  service.db.insert('passkeys', { ...passkey, createdAt: service.clock.now() })
  await service.call('POST /api/notifications/device', { expoPushToken: 'telefon' }, token)
  const reset = (body: object) =>
    service.call('POST /api/auth/reset-password', { identifier: 'Reset@example.com ', ...body })
  expect((await service.call('POST /api/auth/reset-password', { identifier: 'nikt@example.com' })).status).toBe(404)
  await reset({})
  expect((await reset({ otp: 'zły', newPassword: 'nowe hasło' })).status).toBe(400)
  const otp = service.lastCode('reset@example.com')
  // The second request is a retry after a lost response.
  for (let sent = 0; sent < 2; sent++) expect((await reset({ otp, newPassword: 'nowe hasło' })).status).toBe(200)
  expect((await reset({ otp, newPassword: 'jeszcze nowsze' })).status).toBe(400)
  expect((await service.call('GET /api/mobile/v1/auth', null, token)).status).toBe(401)
  expect(service.db.one("SELECT 1 FROM devices WHERE pushToken = 'telefon'")).toBeUndefined()
  expect(service.db.one('SELECT 1 FROM passkeys WHERE userId = ?', userId)).toBeUndefined()
  expect(await service.signIn('reset@example.com', 'nowe hasło')).toBeTruthy()

  // A used code doesn't help anybody who has seen it to guess the password.
  for (let guess = 0; guess < 5; guess++) await reset({ otp, newPassword: `zgaduję ${guess}` })
  expect((await reset({ otp, newPassword: 'nowe hasło' })).status).toBe(400)
})

test("unregistering a device deletes only the caller's own push registration", async () => {
  const [leaving, other] = [await service.signIn('kupujacy@example.com'), await service.signIn('partner@example.com')]
  const device = { expoPushToken: 'wspólny telefon' }
  const owners = () => service.db.all('SELECT userId FROM devices WHERE pushToken = ?', device.expoPushToken).length
  await service.call('POST /api/notifications/device', device, leaving)
  await service.call('DELETE /api/notifications/device', device, other)
  expect(owners()).toBe(1)
  await service.call('DELETE /api/notifications/device', device, leaving)
  expect(owners()).toBe(0)
})

test('an avatar has to be a real image of at most 5 MB, whatever type the upload declares', async () => {
  const token = await register('zdjecie@example.com', '+48501502511')
  const picture = new Uint8Array(readFileSync('assets/images/favicon.png'))
  const upload = (content: BlobPart, userId = '') => {
    const form = new FormData()
    form.set('file', new Blob([content], { type: 'image/jpeg' }), 'ja.jpg')
    form.set('userId', userId)
    return service.call('POST /api/mobile/v1/user/avatar', form, token)
  }
  expect((await upload('<script>alert(1)</script>')).status).toBe(415)
  expect((await upload(new Uint8Array(5 * 1024 * 1024 + 1))).status).toBe(413)
  expect((await upload(picture, '2')).status).toBe(403)
  const { body } = await upload(picture)
  expect(body.url).toMatch(/^\/uploads\/[\w-]+\.png$/)

  const image = `data:image/png;base64,${Buffer.from(picture).toString('base64')}`
  const second = await service.call('POST /api/mobile/v1/user/avatar', { image }, token)
  expect((await service.call('GET /api/mobile/v1/auth', null, token)).body.user.image).toBe(second.body.url)
  expect((await fetch(service.origin + second.body.url)).headers.get('content-type')).toBe('image/png')
  expect((await fetch(service.origin + body.url)).status).toBe(404)
})

test('deleting an account requires the password, deletes its listings, and notifies affected users', async () => {
  const remove = (password: string, token: string) => service.call('DELETE /api/mobile/v1/user/me', { password }, token)
  expect((await remove('Haslo123!', await service.signIn('admin@example.com'))).status).toBe(403)

  const fan = await service.signIn('osoba20@example.com')
  await service.call('POST /api/offers/1/favorite', null, fan)
  await service.call('POST /api/notifications/device', { expoPushToken: 'fan', favorites: { enabled: true } }, fan)
  const token = await service.signIn('sprzedajacy@example.com')
  expect((await remove('', token)).status).toBe(400)
  for (let wrong = 0; wrong < 5; wrong++) expect((await remove('nie to', token)).status).toBe(401)
  expect((await remove('Haslo123!', token)).status).toBe(429)
  wait(15 * MINUTE)
  expect(await remove('Haslo123!', token)).toEqual({ status: 200, body: { success: true } })
  expect((await service.call('GET /api/mobile/v1/auth', null, token)).status).toBe(401)
  expect((await service.call('GET /api/mobile/v1/offers/1')).status).toBe(404)
  expect((await service.call('GET /api/users/3/public')).status).toBe(404)
  // This user had saved one of the listings and won the auction of another.
  const news = service.outbox.items('push', 'osoba20@example.com').map(({ body }) => body)
  expect(news.slice(0, 2)).toEqual([
    expect.stringContaining('z wygranej licytacji już nie wiąże'),
    expect.stringContaining('nie jest już dostępna'),
  ])
  expect(service.outbox.items('push', 'kupujacy@example.com')).toContainEqual(
    expect.objectContaining({ body: 'Druga strona usunęła konto: ta transakcja jest zakończona.' }),
  )
})

test('a finished deal stays visible to the other side after one account is deleted', async () => {
  const admin = await service.signIn('admin@example.com')
  const remove = (userId: number) => service.call('DELETE /api/mobile/v1/admin/users', { userId }, admin)
  const buyer = await service.signIn('kupujacy@example.com')
  const DEALS = '/api/mobile/v1/deals'
  const dealsInEnglish = async () =>
    (await service.call(`GET ${DEALS}`, null, buyer, { 'Accept-Language': 'en' })).body.deals
  const sales = (await dealsInEnglish()).filter(({ status }: { status: string }) => status === 'FINALIZED')
  expect(sales).toHaveLength(2)

  await remove(sales[0].sellerId)
  expect(service.outbox.items('push', 'kupujacy@example.com')).toContainEqual(
    expect.objectContaining({ body: 'Moderator usunął konto drugiej strony: ta transakcja jest zakończona.' }),
  )
  const kept = await dealsInEnglish()
  expect(kept).toMatchObject(sales.map(({ id, title }: { id: number; title: string }) => ({ id, title, offer: null })))
  expect(kept[0].otherParty).toMatchObject({ id: 0, name: 'Deleted account', phone: null })
  const { messages } = (await service.call(`GET ${DEALS}/${kept[0].id}/messages`, null, buyer)).body
  expect(messages[1]).toMatchObject({ senderId: 0, senderName: 'Konto usunięte' })
  expect((await service.call(`POST ${DEALS}/${kept[0].id}/messages`, { content: 'Halo?' }, buyer)).status).toBe(409)
  service.outbox.push({ to: 0, title: 'Oferta', body: 'Wraca na rynek.', data: {} })
  expect(service.outbox.items('push', '')).toEqual([])

  await remove(4)
  expect(service.db.all('SELECT 1 FROM deals WHERE 0 IN (buyerId, sellerId)')).toEqual([])
})
