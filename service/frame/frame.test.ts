import { type TestService, startService } from '../testing/startService'
import { Db } from './database'
import { Refusal } from './refusal'

let service: TestService
let buyer: string
beforeAll(async () => {
  service = await startService({ testDoor: true })
  buyer = await service.signIn('kupujacy@example.com')
})
afterAll(() => service.close())

test.each([
  ['an unknown path', 'GET /api/nothing', null, 404, 'NOT_FOUND'],
  ['an address that cannot be read', 'GET /api/%zz', null, 400, 'BAD_REQUEST'],
  ['an unknown method', 'PUT /api/favorites', null, 404, 'NOT_FOUND'],
  ['an id that is no number', 'GET /api/mobile/v1/offers/12abc', null, 404, 'NOT_FOUND'],
  ['a body that is a list', 'POST /api/mobile/v1/blocks', [], 400, 'BAD_REQUEST'],
  ['a body over a megabyte', 'POST /api/mobile/v1/blocks', { a: 'x'.repeat(1_100_000) }, 413, 'TOO_LARGE'],
  ['a foreign user id in the body', 'POST /api/passkey/revoke', { userId: 3 }, 403, 'FORBIDDEN'],
  ['a foreign user id in the query', 'GET /api/passkey/status?userId=3', null, 403, 'FORBIDDEN'],
])('refuses %s in words', async (_case, call, body, status, error_code) => {
  const reply = await service.call(call, body, buyer)
  expect(reply).toEqual({
    status,
    body: { success: false, error: expect.any(String), message: reply.body.error, error_code },
  })
})

test('every page may call, and a refusal can be read there too', async () => {
  const preflight = await fetch(`${service.origin}/api/anything`, { method: 'OPTIONS' })
  expect(preflight.status).toBe(204)
  expect(preflight.headers.get('access-control-allow-methods')).toContain('DELETE')
  expect((await fetch(`${service.origin}/api/favorites`)).headers.get('access-control-allow-origin')).toBe('*')
})

test('a failed transaction leaves nothing but what a refusal keeps', () => {
  const db = new Db(':memory:')
  db.exec('CREATE TABLE notes (id INTEGER PRIMARY KEY, done INTEGER)')
  const failing = (error: Error) => () =>
    db.transaction(() => {
      db.insert('notes', { done: true })
      throw error
    })
  expect(failing(new Error('broken'))).toThrow('broken')
  expect(db.all('SELECT * FROM notes')).toEqual([])
  expect(failing(new Refusal(400, 'counted', {}, true))).toThrow('counted')
  expect(db.all('SELECT * FROM notes')).toEqual([{ id: 1, done: 1 }])
  db.close()
})

test('the test door reads the outbox, moves the clock and starts afresh', async () => {
  await service.call('POST /api/auth/reset-password', { identifier: 'partner@example.com' })
  const read = async () => (await service.call('GET /__test/outbox?kind=mail&to=partner@example.com')).body.items
  expect(await read()).toMatchObject([{ kind: 'mail', code: expect.stringMatching(/^\d{6}$/) }])
  const moved = await service.call('POST /__test/clock', { now: '2026-05-01T10:00:00Z', advanceMs: 60_000 })
  expect(moved.body.now).toBe('2026-05-01T10:01:00.000Z')
  await service.call('POST /__test/reset')
  expect(await read()).toEqual([])
  expect((await service.call('GET /api/offers')).body).toHaveLength(340)

  const closed = await startService({ seed: false })
  expect((await closed.call('GET /__test/outbox')).status).toBe(404)
  await closed.close()
})
