/*
 * Checks `cutOffFloods` over raw sockets, since an ordinary HTTP client wouldn't send calls ahead
 * of their answers.
 */
import { once } from 'node:events'
import { type AddressInfo, connect } from 'node:net'
import { Readable } from 'node:stream'
import { setTimeout as wait } from 'node:timers/promises'

import Fastify from 'fastify'

import { cutOffFloods } from './floods'

const CALL = 'GET / HTTP/1.1\r\nHost: localhost\r\n\r\n'

/**
 * Lets `close` end connections that are still open instead of waiting for them.
 */
const app = Fastify({ forceCloseConnections: true })
afterAll(() => app.close())

test('whoever sends calls without waiting for answers is cut off, whoever waits never is', async () => {
  let calls = 0
  /** Its reader has it whole before the service has ended it. */
  async function* answer() {
    yield 'x'
    await wait(5)
  }
  cutOffFloods(app)
  app.get('/', (_call, reply) => {
    calls++
    reply.header('Content-Length', 1).send(Readable.from(answer()))
  })
  await app.listen({ port: 0, host: '127.0.0.1' })
  const open = async () => {
    // A connection that is cut off may emit 'error', which would be thrown without a listener.
    const socket = connect((app.server.address() as AddressInfo).port, '127.0.0.1').on('error', () => {})
    await once(socket, 'connect')
    return socket
  }

  const patient = await open()
  for (let round = 0; round < 10; round++) {
    patient.write(CALL)
    // An answer can arrive in pieces, so it is gathered up to the blank line and its body `x`.
    for (let text = ''; !text.endsWith('\r\n\r\nx');) text += String(await once(patient, 'data'))
  }
  expect(calls).toBe(10)
  patient.destroy()

  // Unless its data is read, the socket wouldn't get as far as 'close'.
  const hasty = (await open()).resume()
  hasty.write(CALL.repeat(900))
  await once(hasty, 'close')
  // The ten patient calls and the two that may be unanswered at once; the third of the 900 ends
  // the connection.
  expect(calls).toBe(12)
})
