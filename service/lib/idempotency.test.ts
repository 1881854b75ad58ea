import { mkdtempSync, readFileSync, readdirSync, rmSync } from 'node:fs'
import { connect } from 'node:net'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { setTimeout as wait } from 'node:timers/promises'

import { type FastifyRequest } from 'fastify'

import { samplePath } from '../pictures/samplePictures'
import { type TestService, startService } from '../testing/startService'
import { deleteOldIdempotencyKeys, idempotentCall } from './idempotency'
import { DAY } from './time'

let dataDir: string
let service: TestService
let buyer: string
let seller: string
beforeAll(async () => {
  dataDir = mkdtempSync(join(tmpdir(), 'replies-'))
  service = await startService({ dataDir })
  buyer = await service.signIn('kupujacy@example.com')
  seller = await service.signIn('sprzedajacy@example.com')
})
afterAll(async () => {
  await service.close()
  rmSync(dataDir, { recursive: true })
})

const count = (table: string) => service.db.one<{ rows: number }>(`SELECT count(*) AS rows FROM ${table}`)!.rows

test('a change with an idempotency key is made only once, even after a restart, unless it was refused', async () => {
  const { id: dealId } = service.db.one<{ id: number }>(
    "SELECT id FROM deals WHERE buyerId = 4 AND status = 'INITIATED'",
  )!
  const paths = [`/api/mobile/v1/deals/${dealId}/messages`, '/api/mobile/v1/reports']
  const report = { targetType: 'USER', targetUserId: 20, category: 'SPAM' }
  const send = (path: string, content: string, token = buyer) =>
    service.call(`POST ${path}`, { ...report, content }, token, { 'Idempotency-Key': 'a' })
  expect((await send(paths[0]!, ' ')).status).toBe(422)
  const before = count('dealMessages')
  const first = [await send(paths[0]!, 'Jestem'), await send(paths[1]!, '')]
  expect(first.map(({ status }) => status)).toEqual([201, 201])

  await service.close()
  service = await startService({ dataDir })
  expect([await send(paths[0]!, 'Jestem'), await send(paths[1]!, '')]).toEqual(first)
  expect(count('dealMessages')).toBe(before + 1)
  await send(paths[0]!, 'Ja też', seller)
  expect(count('dealMessages')).toBe(before + 2)
})

test('two simultaneous uploads with the same idempotency key store one photo', async () => {
  const before = readdirSync(service.files.folder).length
  const send = () => {
    const form = new FormData()
    form.append('offerId', '1')
    form.append('file', new Blob([new Uint8Array(readFileSync(samplePath('plot-1.webp')))]), 'a.png')
    return service.call('POST /api/upload/mobile', form, seller, { 'Idempotency-Key': 'photo' })
  }
  const [one, other] = await Promise.all([send(), send()])
  expect(one).toMatchObject({ status: 201, body: { name: 'a.png' } })
  expect([other, await send()]).toEqual([one, one])
  expect(readdirSync(service.files.folder)).toHaveLength(before + 1)
})

test('returns the stored response to a change only to its caller, and waits while the change is running', async () => {
  const ask = async (call: string, token = seller) => {
    const { body } = await service.call(`GET /api/mobile/v1/replies?call=${encodeURIComponent(call)}`, null, token)
    return body.answer
  }
  const [path, name] = ['/api/upload/mobile', { 'idempotency-key': 'slow' }]
  const request = { method: 'POST', url: path, headers: name, raw: { complete: true } } as unknown as FastifyRequest
  const { id } = service.db.one<{ id: number }>("SELECT id FROM users WHERE email = 'sprzedajacy@example.com'")!
  const { once, keepAnswer } = idempotentCall(request, { id }, service)
  const work = once(async () => {
    await wait(200)
    return keepAnswer({ url: '/uploads/a.png' })
  })
  expect(await ask(`POST ${path} slow`)).toEqual(await work)
  expect(await ask(`POST ${path} slow`, buyer)).toBeNull()
  expect(await ask(`POST ${path} other`)).toBeNull()
})

test("doesn't wait for the response to an upload that has stalled", async () => {
  const { hostname, port } = new URL(service.origin)
  const socket = connect(Number(port), hostname).on('error', () => {})
  const head = ['POST /api/upload/mobile HTTP/1.1', 'Host: localhost', `Authorization: Bearer ${seller}`]
  const form = ['Idempotency-Key: half', 'Content-Type: multipart/form-data; boundary=x', 'Content-Length: 1000']
  const part = ['--x', 'Content-Disposition: form-data; name="file"; filename="a.jpg"', '', 'half']
  socket.write([...head, ...form, '', ...part].join('\r\n'))
  await wait(200)
  const start = Date.now()
  const call = encodeURIComponent('POST /api/upload/mobile half')
  expect((await service.call(`GET /api/mobile/v1/replies?call=${call}`, null, seller)).body.answer).toBeNull()
  expect(Date.now() - start).toBeLessThan(5000)
  socket.destroy()
})

test('limits the total size of the stored responses per user, but always keeps the latest', async () => {
  const named = (name: string) => {
    const request = { method: 'POST', url: '/', headers: { 'idempotency-key': name } }
    return idempotentCall(request as unknown as FastifyRequest, { id: 20 }, service)
  }
  const answer = { text: 'x'.repeat(90_000) }
  for (const name of ['a', 'b', 'c', 'd']) named(name).keepAnswer(answer)
  expect(count('replies WHERE userId = 20')).toBe(3)
  named('long').keepAnswer({ text: 'x'.repeat(900_000) })
  named('e').keepAnswer(answer)
  // Owners may resume an interrupted publication weeks later.
  deleteOldIdempotencyKeys(service, service.clock.now() + 29 * DAY)
  expect(await named('e').once(async () => null)).toEqual(answer)
  expect(count('replies WHERE userId = 20')).toBe(2)
})
