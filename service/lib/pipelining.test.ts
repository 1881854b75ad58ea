import { once } from 'node:events'
import { type AddressInfo, connect, type Socket } from 'node:net'
import { Readable } from 'node:stream'
import { setTimeout as wait } from 'node:timers/promises'

import Fastify from 'fastify'

import { startService } from '../testing/startService'
import { LimitedServerResponse } from './pipelining'

const HOST = 'Host: localhost\r\n'
const CALL = `GET / HTTP/1.1\r\n${HOST}\r\n`

const app = Fastify({ forceCloseConnections: true, http: { ServerResponse: LimitedServerResponse } })
afterAll(() => app.close())

async function openSocket(port: number) {
  const socket = connect(port, '127.0.0.1').on('error', () => {})
  await once(socket, 'connect')
  return socket
}

/** Unlike `once`, doesn't throw if the service resets the connection. */
const closed = (socket: Socket) => new Promise(resolve => socket.once('close', resolve))

test('closes connections that pipeline requests, but none that wait for each response', async () => {
  let calls = 0
  /** The client has the whole response before the service has ended it. */
  async function* answer() {
    yield 'x'
    await wait(5)
  }
  app.get('/', (_call, reply) => {
    calls++
    reply.header('Content-Length', 1).send(Readable.from(answer()))
  })
  app.post('/', async () => ({ calls: ++calls }))
  await app.listen({ port: 0, host: '127.0.0.1' })
  const open = () => openSocket((app.server.address() as AddressInfo).port)

  const patient = await open()
  for (let round = 0; round < 10; round++) {
    patient.write(CALL)
    for (let text = ''; !text.endsWith('\r\n\r\nx');) text += String(await once(patient, 'data'))
  }
  expect(calls).toBe(10)
  patient.destroy()

  const floods = [
    CALL,
    // Answered while the rest of the packet is still being parsed.
    `POST / HTTP/1.1\r\n${HOST}Content-Type: application/json\r\nContent-Length: 2\r\n\r\n{}`,
    // Rejected by Fastify before any route is called.
    `GET /%zz HTTP/1.1\r\n${HOST}\r\n`,
    'GET / HTTP/1.1\r\n\r\n',
  ]
  for (const flood of floods) {
    const hasty = await open()
    let answers = ''
    hasty.on('data', data => (answers += data))
    hasty.write(flood.repeat(900))
    await closed(hasty)
    expect(answers.split('HTTP/1.1').length).toBeLessThan(10)
  }
  expect(calls).toBeLessThan(25)
})

test("doesn't handle the earlier requests of a connection that was closed for pipelining", async () => {
  const { origin, db, close } = await startService()
  const work = jest.spyOn(db, 'readTransaction')
  const hasty = (await openSocket(Number(new URL(origin).port))).resume()
  hasty.write(CALL.replace('/', '/api/offers/1').repeat(900))
  await closed(hasty)
  await close()
  expect(work).not.toHaveBeenCalled()
})
