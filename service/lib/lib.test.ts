import { once } from 'node:events'
import { mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs'
import { get } from 'node:http'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { Worker } from 'node:worker_threads'

import { signIn } from '../accounts/tokens'
import { createService } from '../createService'
import { type TestService, startService } from '../testing/startService'
import { Db, UnusableDatabaseError } from './database'
import { HttpError } from './httpErrors'
import { sentences } from './i18n/translations'
import { words } from './i18n/words'
import { MINUTE } from './time'

let service: TestService
let buyer: string
beforeAll(async () => {
  service = await startService({ hasTestApi: true })
  buyer = await service.signIn('kupujacy@example.com')
})
afterAll(() => service.close())

const nested = (levels: number): unknown => JSON.parse('['.repeat(levels) + ']'.repeat(levels))

test.each([
  ['an unknown path', 'GET /api/nothing', null, 404, 'NOT_FOUND'],
  ['a malformed URL', 'GET /api/%zz', null, 400, 'BAD_REQUEST'],
  ['an unknown method', 'PUT /api/favorites', null, 404, 'NOT_FOUND'],
  ['a non-numeric id', 'GET /api/mobile/v1/offers/12abc', null, 404, 'NOT_FOUND'],
  ['a list as the body', 'POST /api/mobile/v1/blocks', [], 400, 'BAD_REQUEST'],
  ['a body over a megabyte', 'POST /api/mobile/v1/blocks', { a: 'x'.repeat(1_100_000) }, 413, 'TOO_LARGE'],
  ['a deeply nested body', 'POST /api/mobile/v1/blocks', { a: nested(2000) }, 400, 'BAD_REQUEST'],
  ['a body with too many elements', 'POST /api/mobile/v1/blocks', { a: Array(30_000).fill(0) }, 400, 'BAD_REQUEST'],
  [
    'a body over 16 kB on a route without sign-in',
    'POST /api/auth/check-exists',
    { a: 'x'.repeat(20_000) },
    413,
    'TOO_LARGE',
  ],
  ["another user's id in the body", 'POST /api/passkey/revoke', { userId: 3 }, 403, 'FORBIDDEN'],
  ['a malformed user id', 'POST /api/passkey/revoke', { userId: { toString: 1 } }, 403, 'FORBIDDEN'],
  ["another user's id in the query", 'GET /api/passkey/status?userId=3', null, 403, 'FORBIDDEN'],
])('responds with an error text and code to %s', async (_case, call, body, status, error_code) => {
  const reply = await service.call(call, body, buyer)
  expect(reply).toEqual({
    status,
    body: { success: false, error: expect.any(String), message: reply.body.error, error_code },
  })
})

/** Runs in a worker thread, so that all requests arrive at once. */
const sendHalfBodies = `
  const { connect } = require('node:net')
  const { parentPort, workerData: { port, head } } = require('node:worker_threads')
  const open = () => new Promise(resolve => {
    const socket = connect(port, '127.0.0.1', () => resolve(socket)).on('error', () => {}).resume()
  })
  Promise.all(Array.from({ length: 8 }, open)).then(sockets => {
    parentPort.postMessage('connected')
    for (const socket of sockets) socket.write(head + '{ "image": "half of one')
    const count = () => sockets.filter(({ destroyed }) => !destroyed).length
    const end = () => {
      parentPort.postMessage(count())
      for (const socket of sockets) socket.destroy()
    }
    const look = () => (count() < sockets.length ? setTimeout(end, 300) : setTimeout(look, 20))
    look()
  })`

test('accepts large bodies only from signed-in users, and only the latest three of each at once', async () => {
  const body = { image: 'x'.repeat(1_000_000) }
  expect((await service.call('POST /api/mobile/v1/user/avatar', body, 'unknown')).status).toBe(401)
  const headers = [`Authorization: Bearer ${buyer}`, 'Host: localhost', 'Content-Type: application/json']
  const head = ['POST /api/mobile/v1/user/avatar HTTP/1.1', ...headers, 'Content-Length: 5000000', '', ''].join('\r\n')
  const sender = new Worker(sendHalfBodies, { eval: true, workerData: { port: new URL(service.origin).port, head } })
  await once(sender, 'message')
  // Blocks the service until all have arrived.
  Atomics.wait(new Int32Array(new SharedArrayBuffer(4)), 0, 0, 200)
  expect(await once(sender, 'message')).toEqual([3])
})

const newcomer = { email: 'a@example.com', password: 'tajne 1', name: 'Ala', phone: '+48501502503', role: 'PRIVATE' }

test.each([
  ['a missing value', { name: ' ' }, 'Imię i nazwisko: uzupełnij to pole.', 'name'],
  ['a NUL character in a name', { name: 'Ala\0 Kos' }, 'Imię i nazwisko: usuń niewidoczne znaki.', 'name'],
  [
    'a NUL character in an email address',
    { email: 'admin@example.com\0x' },
    'E-mail: usuń niewidoczne znaki.',
    'email',
  ],
  [
    "a value that users don't enter",
    { role: 'BOSS' },
    'Aplikacja wysłała niepełne dane. Odśwież ją i spróbuj ponownie.',
    'role',
  ],
])('the response explains %s to users, and names the field for developers', async (_case, change, message, field) => {
  const { status, body } = await service.call('POST /api/register', { ...newcomer, ...change })
  expect([status, body]).toMatchObject([422, { message, field }])
})

test.each([
  ['en', { password: 'tajne' }, 'The password must be at least 6 characters.'],
  ['ru', { password: 'tajne' }, 'Пароль должен быть не короче 6 символов.'],
  ['de-DE, en;q=0.5', { name: 'x'.repeat(121) }, 'First and last name: shorten this text (most characters: 120).'],
  ['de', { password: 'tajne' }, 'Hasło musi mieć co najmniej 6 znaków.'],
])('with the Accept-Language "%s", the error for %j is "%s"', async (language, change, message) => {
  const headers = { 'Accept-Language': language }
  expect((await service.call('POST /api/register', { ...newcomer, ...change }, '', headers)).body.error).toBe(message)
})

test('errors of the admin console are always in Polish', async () => {
  const call = 'POST /api/mobile/v1/admin/otodom-import'
  const { body } = await service.call(call, {}, buyer, { 'Accept-Language': 'en' })
  expect(body.message).toBe('Brak uprawnień.')
})

test('every translation has as many placeholders as its Polish text', () => {
  const gapsOf = (text: string) => text.split('{}').length
  const uneven = Object.entries({ ...sentences, ...words }).filter(([text, translations]) =>
    translations.some(translation => gapsOf(translation) !== gapsOf(text)),
  )
  expect(uneven).toEqual([])
})

test('refuses a request with a malformed Host header', async () => {
  const { port } = new URL(service.origin)
  const status = await new Promise(resolve =>
    get({ port, path: '/api/offers', headers: { Host: '[' } }, reply => resolve(reply.resume().statusCode)),
  )
  expect(status).toBe(400)
})

test('compresses long responses only for clients that accept gzip', async () => {
  const read = async (encoding: string) => {
    const headers = { Authorization: `Bearer ${buyer}`, 'Accept-Encoding': encoding }
    const reply = await fetch(`${service.origin}/api/mobile/v1/offers?userId=3`, { headers })
    return [reply.headers.get('content-encoding'), (await reply.json()).offers.length]
  }
  expect([await read('gzip'), await read('identity')]).toEqual([
    ['gzip', 8],
    [null, 8],
  ])
})

test('CORS allows every origin, also to read errors', async () => {
  const preflight = await fetch(`${service.origin}/api/anything`, { method: 'OPTIONS' })
  expect(preflight.status).toBe(204)
  expect(preflight.headers.get('access-control-allow-methods')).toContain('DELETE')
  expect((await fetch(`${service.origin}/api/favorites`)).headers.get('access-control-allow-origin')).toBe('*')
})

test('a failed transaction is rolled back, unless its HttpError keeps the writes', () => {
  const db = new Db(':memory:')
  db.exec('CREATE TABLE notes (id INTEGER PRIMARY KEY, done INTEGER)')
  const failing = (error: Error) => () =>
    db.transaction(() => {
      db.insert('notes', { done: true })
      throw error
    })
  expect(failing(new Error('broken'))).toThrow('broken')
  expect(db.all('SELECT * FROM notes')).toEqual([])
  expect(failing(new HttpError(400, 'Nieprawidłowy kod.', {}, true))).toThrow('Nieprawidłowy kod.')
  expect(db.all('SELECT * FROM notes')).toEqual([{ id: 1, done: 1 }])
  db.close()
})

test('only one service at a time can use a data folder', async () => {
  const dataDir = mkdtempSync(join(tmpdir(), 'one-'))
  const first = await startService({ dataDir, seed: false })
  expect(() => createService({ dataDir })).toThrow(/DATA_DIR/)
  await first.close()
  await (await startService({ dataDir, seed: false })).close()
  rmSync(dataDir, { recursive: true })
})

test('refuses to open a damaged database file', () => {
  const folder = mkdtempSync(join(tmpdir(), 'damage-'))
  const file = join(folder, 'a.db')
  const db = new Db(file)
  db.exec('CREATE TABLE notes (id INTEGER PRIMARY KEY, text TEXT)')
  db.close()
  const bytes = readFileSync(file)
  bytes.fill(0, 0, 50)
  writeFileSync(file, bytes)
  expect(() => new Db(file)).toThrow(UnusableDatabaseError)
  rmSync(folder, { recursive: true })
})

test('reading still works on a full disk, changes fail, and the error is logged once', async () => {
  const { db, clock, call, signIn: signInAs, close } = await startService()
  const token = await signInAs('kupujacy@example.com')
  // A request this long after the last one records when the user was last seen.
  clock.moveTo(clock.now() + MINUTE)
  const told = jest.spyOn(console, 'error').mockImplementation()
  const connection = db['connection']
  const prepare = connection.prepare.bind(connection)
  db['statements'].clear()
  jest.spyOn(connection, 'prepare').mockImplementation(sql =>
    Object.assign(prepare(sql), {
      run() {
        if (db.isInTransaction) db.exec('ROLLBACK')
        throw Object.assign(new Error('database or disk is full'), { code: 'SQLITE_FULL' })
      },
    }),
  )
  for (const path of ['/api/favorites', '/api/mobile/v1/deals/1/messages?t=1', '/api/mobile/v1/offers/1'])
    expect((await call(`GET ${path}`, null, token, { 'Cache-Control': 'no-cache' })).status).toBe(200)
  expect((await call('POST /api/offers/1/favorite', null, token)).status).toBe(503)
  expect(told.mock.calls).toEqual([[expect.stringMatching(/disk is full/)]])
  jest.restoreAllMocks()
  await close()
})

test('the outbox prints no control characters', async () => {
  const lines: string[] = []
  const { outbox, close } = await startService({ print: line => lines.push(line) })
  outbox.sms('+48601000001', 'Hej\n[sms] +48601000002 | \u001b[2JKod: 1234')
  expect(lines).toEqual(['[sms] +48601000001 | Hej [sms] +48601000002 |  [2JKod: 1234'])
  await close()
})

test('deletes old records, sessions and devices', async () => {
  const { db, clock, call, signIn: signInAs, close } = await startService()
  const createdAt = clock.now()
  db.insert('outbox', { id: 1e6, kind: 'sms', recipient: '', body: '', createdAt })
  db.insert('pageVisits', { id: 1e6, ip: '', path: '/', country: 'PL', createdAt })
  for (let device = 0; device < 60; device++) signIn(db, 3, createdAt)
  const token = await signInAs('sprzedajacy@example.com')
  for (let device = 0; device < 60; device++)
    await call('POST /api/notifications/device', { expoPushToken: `phone ${device}` }, token)
  for (let mix = 0; mix < 600; mix++) db.all(`SELECT ${mix}`)
  clock.moveTo(createdAt + MINUTE)
  await call('GET /api/favorites')
  const count = (table: string) => db.one<{ n: number }>(`SELECT count(*) AS n FROM ${table}`)!.n
  expect([count('outbox'), count('pageVisits')]).toEqual([1, 1])
  expect([count('tokens WHERE userId = 3'), count('devices WHERE userId = 3')]).toEqual([50, 50])
  expect(db['statements'].size).toBeLessThan(600)
  await close()
})

test('the test API reads the outbox, moves the clock and resets the data, for local callers only', async () => {
  await service.call('POST /api/auth/reset-password', { identifier: 'partner@example.com' })
  const read = async () => (await service.call('GET /__test/outbox?kind=mail&to=partner@example.com')).body.items
  expect(await read()).toMatchObject([{ kind: 'mail', code: expect.stringMatching(/^\d{6}$/) }])
  const moved = await service.call('POST /__test/clock', { now: '2026-05-01T10:00:00Z', advanceMs: 60_000 })
  expect(moved.body.now).toBe('2026-05-01T10:01:00.000Z')
  await service.call('POST /__test/reset')
  expect(await read()).toEqual([])
  expect((await service.call('GET /api/offers')).body).toHaveLength(340)

  // Other machines have no access to the test API, however the path is encoded.
  for (const path of ['/__test/outbox', '/%5f_test/outbox'])
    expect((await service.call(`GET ${path}`, null, '', { 'X-Forwarded-For': '203.0.113.5' })).status).toBe(404)
  // Nor do other sites in a browser on this machine.
  const { host } = new URL(service.origin)
  const statusFor = (headers: Record<string, string>) =>
    new Promise(resolve =>
      get(`${service.origin}/__test/outbox`, { headers }, reply => resolve(reply.resume().statusCode)),
    )
  expect(await statusFor({ Origin: `http://${host}` })).toBe(200)
  expect(await statusFor({ Origin: 'http://localhost:3000' })).toBe(404)
  expect(await statusFor({ Host: 'example.com' })).toBe(404)

  const closed = await startService({ seed: false })
  expect((await closed.call('GET /__test/outbox')).status).toBe(404)
  await closed.close()
})
