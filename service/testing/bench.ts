// Prints how the service bears many readers of a large market, each figure beside what it should be.
import { type ChildProcess, fork } from 'node:child_process'
import { Agent, type IncomingMessage, request } from 'node:http'
import { type AddressInfo } from 'node:net'
import { buffer } from 'node:stream/consumers'
import { setTimeout as wait } from 'node:timers/promises'

import { createService } from '../createService'
import { OPEN } from '../listings/store'

const LISTINGS = 10_000
const READERS = 50
const SECONDS = 8

/** The service with the sample listings over and over, no two alike. Tells its port, and when asked its memory. */
async function serve() {
  const app = createService()
  const { db } = app.service
  const columns = db
    .all<{ name: string }>("SELECT name FROM pragma_table_info('listings') WHERE name <> 'id'")
    .map(({ name }) => name)
  const values = columns.map(name => (/title|description/.test(name) ? `${name} || hex(randomblob(20))` : name))
  const now = Date.now()
  db.run(
    `INSERT INTO listings (${columns}) SELECT ${values} FROM listings, (SELECT id AS round FROM pageVisits LIMIT 100)
     WHERE ${OPEN} LIMIT ?`,
    now,
    LISTINGS - db.one<{ open: number }>(`SELECT count(*) AS open FROM listings WHERE ${OPEN}`, now)!.open,
  )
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

/** Everybody asks again as soon as he has his answer. Tells how many answers came, and how many were whole lists. */
async function readMarket(port: number) {
  const call = createCaller(port)
  const end = Date.now() + SECONDS * 1000
  const answers = { all: 0, whole: 0 }
  const readOn = async () => {
    for (let tag: string | undefined; Date.now() < end; answers.all++) {
      const reply = await call('GET', '/api/mobile/v1/offers?catalog=1', tag ? { 'If-None-Match': tag } : {})
      if (reply.status === 200) answers.whole++
      tag = reply.tag
    }
  }
  await Promise.all(Array.from({ length: READERS }, readOn))
  process.send!(answers)
}

async function measure() {
  const start = (...role: string[]) => fork(__filename, role)
  const answerOf = <Answer>(child: ChildProcess) =>
    new Promise<Answer>(resolve => child.once('message', message => resolve(message as Answer)))
  const service = start('serve')
  const port = await answerOf<number>(service)
  const call = createCaller(port)
  const signIn = async (email: string) => {
    const reply = await call('POST', '/api/mobile/v1/auth/login', {}, { email, password: 'Haslo123!' })
    return { Authorization: `Bearer ${JSON.parse(String(reply.bytes)).token}` }
  }
  const seller = await signIn('sprzedajacy@example.com')
  const administrator = await signIn('admin@example.com')

  const readers = start('read', String(port))
  let answers: { all: number; whole: number } | undefined
  readers.once('message', message => (answers = message as typeof answers))
  const administrate = async () => {
    for (let round = 0; !answers; round++) {
      const list = ['offers?status=PENDING', 'offers?status=ACTIVE', 'stats'][round % 3]
      await call('GET', `/api/mobile/v1/admin/${list}`, administrator)
      await wait(300)
    }
  }
  const administration = administrate()
  const otherCalls: number[] = []
  for (let round = 1; !answers; round++) {
    const startedAt = performance.now()
    await call('GET', '/api/mobile/v1/offers/2')
    otherCalls.push(performance.now() - startedAt)
    // Somebody looks at a listing all the time, and now and then one changes.
    await call('POST', '/api/mobile/v1/offers/3/view')
    if (round % 50 === 0) await call('PATCH', '/api/mobile/v1/offers/1', seller, { title: `Zmiana ${round}` })
    await wait(20)
  }
  await administration
  service.send('memory')
  const memory = await answerOf<number>(service)
  service.kill()
  readers.kill()

  const name = `${READERS} readers of ${LISTINGS} listings`
  const rate = answers.all / SECONDS
  console.log(
    `${name}, ${answers.whole} times the whole list\n  ${rate.toFixed(0)} answers/s (least it should be: 300)`,
  )
  console.log(`${name}: slowest other call\n  ${Math.max(...otherCalls).toFixed(1)} ms (most it should be: 50.0 ms)`)
  console.log(`${name}: memory\n  ${(memory / 1e6).toFixed(0)} MB (most it should be: 400 MB)`)
  process.exit()
}

const [, , role, port] = process.argv
void (role === 'serve' ? serve() : role === 'read' ? readMarket(Number(port)) : measure())
