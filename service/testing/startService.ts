import { type AddressInfo } from 'node:net'

import { type ServiceOptions, createService } from '../createService'
import { fakeClock } from '../lib/clock'
import { type Service } from '../lib/service'

// Seeding is slow while other tests run in parallel.
jest.setTimeout(30_000)

export const TEST_START = '2026-03-10T12:00:00.000Z'

export interface Reply {
  status: number
  // eslint-disable-next-line @typescript-eslint/no-explicit-any -- tests look into answers of every shape
  body: any
}

export interface TestService extends Service {
  origin: string
  /** `call('POST /api/reports', body, token)`. Sends `FormData` as multipart, anything else as JSON. */
  call(methodAndPath: string, body?: object | null, token?: string, headers?: Record<string, string>): Promise<Reply>
  signIn(email: string, password?: string): Promise<string>
  /** The latest code sent to this address or number. */
  lastCode(to: string): string
  close(): Promise<void>
}

/** A real service on a free port, with a fake clock. */
export async function startService(options: ServiceOptions = {}): Promise<TestService> {
  const app = createService({ clock: fakeClock(TEST_START), ...options })
  await app.listen({ port: 0, host: '127.0.0.1' })
  const origin = `http://127.0.0.1:${(app.server.address() as AddressInfo).port}`

  const call: TestService['call'] = async (methodAndPath, body, token, headers) => {
    const [method, path] = methodAndPath.split(' ')
    const isForm = body instanceof FormData
    const response = await fetch(origin + path, {
      method,
      headers: {
        ...(body && !isForm && { 'Content-Type': 'application/json' }),
        ...(token && { Authorization: `Bearer ${token}` }),
        ...headers,
      },
      body: isForm ? body : body && JSON.stringify(body),
    })
    return { status: response.status, body: await response.json() }
  }

  return {
    ...app.service,
    origin,
    call,
    signIn: async (email, password = 'Haslo123!') => {
      const { body } = await call('POST /api/mobile/v1/auth/login', { email, password })
      return body.token
    },
    lastCode: to => app.service.outbox.items(undefined, to)[0]?.code ?? '',
    close: () => app.close(),
  }
}
