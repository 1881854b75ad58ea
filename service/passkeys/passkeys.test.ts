/*
 * Drives one passkey through its whole life against a single started service, with a virtual
 * authenticator standing for the user's phone. The steps form a chain: the credential registered
 * first is the one later signed in with, copied by a forger and removed, so they can't be
 * reordered or split without repeating the set-up. Each sign-in is a start call that yields a
 * session id and a challenge, then a finish call that spends them.
 */
import { MINUTE } from '../lib/time'
import { type TestService, startService } from '../testing/startService'
import { createAuthenticator } from '../testing/virtualAuthenticator'

let service: TestService
beforeAll(async () => void (service = await startService()))
afterAll(() => service.close())

test('a user registers a passkey, signs in with it under both API paths, and removes it', async () => {
  const { call, origin } = service
  const device = createAuthenticator(origin)
  const email = 'kupujacy@example.com'
  const token = await service.signIn(email)
  // Leaving the argument out sends the email; an explicit null skips the default, so that sign-in
  // starts without naming an account.
  const start = async (body: object | null = { email }) => (await call('POST /api/passkey/login/start', body)).body
  const finish = (sessionId: string, assertion: object) =>
    call('POST /api/mobile/v1/passkeys/auth-verify', { ...assertion, sessionId })

  expect(await call('POST /api/mobile/v1/passkeys/auth-options', { email })).toMatchObject({
    status: 404,
    body: { error_code: 'PASSKEY_NOT_REGISTERED' },
  })

  const { publicKey: creation } = (await call('POST /api/passkey/register/start', { userId: '4', email }, token)).body
  expect(creation.rp.id).toBe('localhost')
  const credential = device.create({ challenge: creation.challenge, rpId: creation.rp.id })
  // After a lost response, the app tries the other path.
  for (const path of ['passkey/register/finish', 'mobile/v1/passkeys/register-verify'])
    expect(await call(`POST /api/${path}`, { userId: '4', credential }, token)).toMatchObject({ status: 200 })
  expect((await call('GET /api/mobile/v1/passkeys', null, token)).body.passkeys).toHaveLength(1)
  // Another user can't register the same credential.
  const other = await service.signIn('partner@example.com')
  // The partner gets a challenge of their own, so the request is refused although it answers a
  // registration they did start.
  const { publicKey: again } = (await call('POST /api/passkey/register/start', {}, other)).body
  const stolen = device.create({ challenge: again.challenge, rpId: again.rp.id })
  expect((await call('POST /api/passkey/register/finish', { credential: stolen }, other)).status).toBe(400)

  const known = await start()
  expect(known.publicKey.allowCredentials).toEqual([
    { id: credential.id, type: 'public-key', transports: ['internal'] },
  ])
  const signedIn = await finish(known.sessionId, device.get(known.publicKey))
  expect(signedIn).toMatchObject({ status: 200, body: { user: { id: 4 } } })
  expect((await call('GET /api/mobile/v1/auth', null, signedIn.body.token)).status).toBe(200)
  // The answer is new but the session was spent by the sign-in above, so it gets 400.
  expect((await finish(known.sessionId, device.get(known.publicKey))).status).toBe(400)

  const unnamed = await start(null)
  expect(unnamed.publicKey.allowCredentials).toBeUndefined()
  // Another device signs the challenge, and its answer is relabelled with the registered id. The
  // passkey is then found, which leaves the refusal to the signature check.
  const forged = createAuthenticator(origin).get(unnamed.publicKey)
  expect((await finish(unnamed.sessionId, { ...forged, id: credential.id, rawId: credential.id })).status).toBe(400)

  const late = await start()
  // Exactly five minutes after the start is already too late.
  service.clock.moveTo(service.clock.now() + 5 * MINUTE)
  expect((await finish(late.sessionId, device.get(late.publicKey))).status).toBe(400)

  expect((await call('DELETE /api/mobile/v1/passkeys/remove', null, token)).body).toEqual({ success: true, removed: 1 })
  expect((await call('GET /api/passkey/status?userId=4', null, token)).body.hasPasskey).toBe(false)
})
