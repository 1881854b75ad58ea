import { type FastifyInstance } from 'fastify'

import { type RecordedRequest, type Reply } from '@/platform/http/fake'

import { hashPasswordNow } from '../../service/accounts/passwords'
import { createService } from '../../service/createService'
import { type Columns } from '../../service/lib/database'
import { type Service } from '../../service/lib/service'
import { pendingCalls } from './fakeTime'

export const PASSWORD = 'Haslo123!'
let passwordHash: string | undefined

export interface SimulationService extends Service {
  /** Handles a request of the app. */
  answer: (request: RecordedRequest) => Promise<Exclude<Reply, string>>
  /** Sends a request without the app, to check the state of the service. */
  call: (methodAndPath: string, body?: object | null, token?: string) => Promise<{ status: number; body: unknown }>
  /** Adds a verified account with the password `PASSWORD`, unless `columns` say otherwise. Returns its id. */
  addUser: (email: string, columns?: Columns) => number
  /** Returns the original file name of an uploaded picture, which the service keeps with its stored response. */
  nameOf: (address: string) => string
  close: () => Promise<void>
}

/** The real service in the test's own process, with the test's clock and an empty database. */
export async function startService(): Promise<SimulationService> {
  const clock = { now: () => Date.now(), moveTo: jest.setSystemTime, reset: () => {} }
  const app = createService({ seed: false, clock })
  await app.ready()
  const { service } = app

  const call: SimulationService['call'] = async (methodAndPath, body, token) => {
    const [method = '', url = ''] = methodAndPath.split(' ')
    const headers = { 'content-type': 'application/json', ...(token && { authorization: `Bearer ${token}` }) }
    const { status, text } = await send(app, { method, url, headers, payload: body && JSON.stringify(body) })
    return { status, body: JSON.parse(text) as unknown }
  }

  return {
    ...service,
    answer: async ({ method, url, headers, body, parts }) => {
      const path = url.replace(/^[a-z]+:\/\/[^/]+/, '')
      if (!parts) return send(app, { method, url: path, headers, payload: body })
      const form = new Response(toForm(parts))
      const contentType = form.headers.get('content-type')!
      const payload = Buffer.from(await form.arrayBuffer())
      return send(app, { method, url: path, headers: { ...headers, 'content-type': contentType }, payload })
    },
    call,
    addUser: (email, columns) => {
      const createdAt = Date.now()
      const verified = { emailVerifiedAt: createdAt, phoneVerifiedAt: createdAt }
      passwordHash ??= hashPasswordNow(PASSWORD)
      const person = { email, name: `Osoba ${email}`, role: 'PRIVATE', phone: newPhone(), passwordHash, createdAt }
      return service.db.insert('users', { ...person, ...verified, ...columns })
    },
    nameOf: address => {
      const sql = "SELECT answer ->> 'name' AS name FROM replies WHERE answer ->> 'url' = ?"
      return service.db.one<{ name: string }>(sql, address)?.name ?? address.replace(/.*\//, '')
    },
    close: () => app.close(),
  }
}

let phones = 0
const newPhone = () => `+48601${String((phones += 1)).padStart(6, '0')}`

type Sent = { method: string; url: string; headers: Record<string, string>; payload?: string | Buffer | null }

async function send(app: FastifyInstance, { method, payload, ...call }: Sent) {
  pendingCalls.calls += 1
  try {
    const answer = await app.inject({ ...call, method: method as 'GET', payload: payload ?? undefined })
    return { status: answer.statusCode, text: answer.payload }
  } finally {
    pendingCalls.calls -= 1
  }
}

/** Stands in for each file of the device with a small picture that contains the file's URI. */
function toForm(parts: NonNullable<RecordedRequest['parts']>): FormData {
  const form = new FormData()
  for (const part of parts) {
    if ('value' in part) form.append(part.name, part.value)
    else form.append(part.name, new Blob([new Uint8Array(pictureOf(part.file.uri))]), part.file.name)
  }
  return form
}

/** The service reads no more of a WebP file than this. */
const pictureOf = (uri: string) => Buffer.from(`RIFF\xff\xff\xff\x7fWEBP${uri}`, 'latin1')
