// Load test: many clients read a large catalogue. Prints each result beside its limit.
import { type ChildProcess, fork } from 'node:child_process'
import { Agent, type IncomingMessage, request } from 'node:http'
import { type AddressInfo } from 'node:net'
import { buffer } from 'node:stream/consumers'
import { setTimeout as wait } from 'node:timers/promises'
import { constants, gunzipSync } from 'node:zlib'

import { createService } from '../createService'
import { growMarket } from './growMarket'

const SIZES = [10_000, 50_000]
const READERS = 50
const SECONDS = 8

/** Runs the service with this many listings. Sends its port, and on request its peak memory. */
async function serve(listings: number) {
  const app = createService()
  growMarket(app.service.db, listings)
  app.service.listingCache.catchUp()
  await app.listen({ port: 0, host: 'localhost' })
  let most = 0
  setInterval(() => (most = Math.max(most, process.memoryUsage().rss)), 100)
  process.on('message', () => process.send!(most))
  process.send!((app.server.address() as AddressInfo).port)
}

function createCaller(port: number) {
  const agent = new Agent({ keepAlive: true })
  return async (method: string, path: string, headers: Record<string, string> = {}, body?: object) => {
    const options = { port, host: 'localhost', agent, method, path, headers: { 'Accept-Encoding': 'gzip', ...headers } }
    const reply = await new Promise<IncomingMessage>((resolve, reject) =>
      request(options, resolve)
        .on('error', reject)
        .end(body && JSON.stringify(body)),
    )
    return { status: reply.statusCode, tag: reply.headers.etag, bytes: await buffer(reply) }
  }
}

/** All readers download the catalogue and then poll for changes without a pause. Sends the number of responses. */
async function readMarket(port: number) {
  const call = createCaller(port)
  const end = Date.now() + SECONDS * 1000
  let answers = 0
  const readOn = async () => {
    for (let mark = ''; Date.now() < end; answers++) {
      const { bytes } = await call('GET', `/api/mobile/v1/offers?catalog=1&mark=${mark}`)
      // `mark` is at the beginning.
      const start = gunzipSync(bytes.subarray(0, 500), { finishFlush: constants.Z_SYNC_FLUSH })
      mark = /"mark":"([^"]+)"/.exec(String(start))![1]!
    }
  }
  await Promise.all(Array.from({ length: READERS }, readOn))
  process.send!(answers)
}

async function measure(listings: number) {
  const start = (...role: string[]) => fork(__filename, role)
  const answerOf = <Answer>(child: ChildProcess) =>
    new Promise<Answer>(resolve => child.once('message', message => resolve(message as Answer)))
  const service = start('serve', String(listings))
  const port = await answerOf<number>(service)
  const call = createCaller(port)
  const signIn = async (email: string) => {
    const reply = await call('POST', '/api/mobile/v1/auth/login', {}, { email, password: 'Haslo123!' })
    return { Authorization: `Bearer ${JSON.parse(String(reply.bytes)).token}` }
  }
  const seller = await signIn('sprzedajacy@example.com')
  const administrator = await signIn('admin@example.com')

  const readers = start('read', String(port))
  let answers: number | undefined
  readers.once('message', message => (answers = message as number))
  const administrate = async () => {
    for (let round = 0; answers === undefined; round++) {
      const list = ['offers?status=PENDING', 'offers?status=ACTIVE', 'stats'][round % 3]
      await call('GET', `/api/mobile/v1/admin/${list}`, administrator)
      await wait(300)
    }
  }
  const administration = administrate()
  const otherCalls: number[] = []
  for (let round = 1; answers === undefined; round++) {
    const startedAt = performance.now()
    await call('GET', '/api/mobile/v1/offers/2')
    otherCalls.push(performance.now() - startedAt)
    // Constant views, and now and then a changed listing.
    await call('POST', '/api/mobile/v1/offers/3/view')
    if (round % 50 === 0) await call('PATCH', '/api/mobile/v1/offers/1', seller, { title: `Zmiana ${round}` })
    await wait(20)
  }
  await administration
  service.send('memory')
  const memory = await answerOf<number>(service)
  service.kill()
  readers.kill()

  const name = `${READERS} readers of ${listings} listings`
  const rate = answers / SECONDS
  console.log(`${name}\n  ${rate.toFixed(0)} answers/s (least it should be: 300)`)
  console.log(`${name}: slowest other call\n  ${Math.max(...otherCalls).toFixed(1)} ms (most it should be: 50.0 ms)`)
  console.log(`${name}: memory\n  ${(memory / 1e6).toFixed(0)} MB (most it should be: 400 MB)`)
}

async function measureAll() {
  for (const listings of SIZES) await measure(listings)
  process.exit()
}

const [, , role, value] = process.argv
void (role === 'serve' ? serve(Number(value)) : role === 'read' ? readMarket(Number(value)) : measureAll())
