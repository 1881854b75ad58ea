import type { FastifyInstance, FastifyReply, FastifyRequest, HTTPMethods } from 'fastify'

import { readId } from '@/core/read'

import { type UserRow } from '../accounts/store'
import { httpErrors } from './httpErrors'
import { type Say, type Wording, languageOf, say } from './i18n/say'
import { idempotentCall } from './idempotency'
import { type Service } from './service'
import { isRecord } from './validation'

interface UserOf {
  /** Ignores tokens. */
  open: null
  /** Token optional; without one the caller is a guest. */
  guest: UserRow | null
  user: UserRow
  admin: UserRow
}
type Access = keyof UserOf

type IdNames<Path extends string> = Path extends `${string}:${infer Name}/${infer Rest}`
  ? Name | IdNames<`/${Rest}`>
  : Path extends `${string}:${infer Name}`
    ? Name
    : never

export interface Call<Path extends string, Caller> {
  user: Caller
  /** The ids in the path. */
  ids: Record<IdNames<Path>, number>
  query: Record<string, string | undefined>
  body: Record<string, unknown>
  /** The service's address as the caller sees it, for links in responses. */
  origin: string
  /** Translates into the caller's language. */
  say: Say
  /**
   * Stores the response for retries with the same idempotency key. Handlers of `route.async` call it last in their
   * transaction.
   */
  keepAnswer: <Given extends Answer>(answer: Given) => Given
  request: FastifyRequest
  reply: FastifyReply
}

/** Any object but a promise. `success` is added when it is sent. */
export type Answer = object & { then?: never }

interface RouteOptions {
  status?: number
  bodyLimit?: number
  /** For requests that send a whole record back, with its owner's id. */
  ignoresForeignUserId?: boolean
}

type AddRoute<Result> = <A extends Access, Path extends string>(
  access: A,
  paths: Path | readonly Path[],
  handle: (call: Call<Path, UserOf[A]>) => Result,
  options?: RouteOptions,
) => void

interface Route extends AddRoute<Answer> {
  /**
   * For handlers that await something. They wrap their writes in `db.transaction` themselves. Handlers that stream the
   * response call `reply.hijack()` and return nothing.
   */
  async: AddRoute<Promise<Answer | void>>
}

export type Routes = (route: Route, service: Service, app: FastifyInstance) => void

/** Far more than any form of the app sends. Guests send even less. */
const BODY_BYTES = { open: 16_000, guest: 16_000, user: 250_000, admin: 250_000 }
/** Concurrent uploads per user of bodies above the normal limit. */
const LARGE_BODIES = 3

export function createRoute(
  app: FastifyInstance,
  service: Service,
  userOfToken: (token: string) => UserRow | null,
): Route {
  const limitLargeBodies = createLargeBodyLimit()

  function callerOf({ headers }: FastifyRequest, access: Access): UserRow | null {
    if (access === 'open') return null
    const token = /^Bearer\s+(\S+)$/i.exec(headers.authorization ?? '')?.[1]
    const user = token ? userOfToken(token) : null
    if (access !== 'guest' && !user) throw httpErrors.signedOut()
    if (access === 'admin' && user?.role !== 'ADMIN') throw httpErrors.forbidden()
    return user
  }

  const add =
    (isAsync: boolean): AddRoute<Answer | Promise<Answer | void>> =>
    (access, paths, handle, options = {}) => {
      const bodyLimit = options.bodyLimit ?? BODY_BYTES[access]
      // Checks the token before the body is read, because strangers could fill the memory with large bodies.
      const onRequest = async (request: FastifyRequest) => {
        if (request.method === 'GET') return
        const user = callerOf(request, access)
        if (user && bodyLimit > BODY_BYTES.user) limitLargeBodies(user, request)
      }
      const handler = async (request: FastifyRequest, reply: FastifyReply) => {
        // The client has disconnected, so nobody needs the response. Changes are still carried out.
        if (request.method === 'GET' && request.socket.destroyed) return reply.hijack()
        // Checked again, because the upload may have taken minutes.
        const user = callerOf(request, access)
        const { once, keepAnswer } = idempotentCall(request, user, service)
        const sent = readRequest(request, user, service, access, options)
        const call = { ...sent, user, keepAnswer, request, reply } as Parameters<typeof handle>[0]
        const transaction = request.method === 'GET' ? 'readTransaction' : 'transaction'
        const result = await once(async () =>
          isAsync ? handle(call) : service.db[transaction](() => keepAnswer(handle(call) as Answer)),
        )
        if (!result) return reply
        reply.code(options.status ?? 200).header('Cache-Control', 'no-store')
        return Array.isArray(result) ? result : { success: true, ...result }
      }
      for (const path of [paths].flat()) {
        const [method, url] = path.split(' ') as [HTTPMethods, string]
        app.route({ method, url, onRequest, handler, bodyLimit, config: { isPolish: access === 'admin' } })
      }
    }
  return Object.assign(add(false), { async: add(true) }) as Route
}

/** Aborts the user's oldest large upload if there are too many, because stalled ones would fill the memory. */
function createLargeBodyLimit() {
  const arriving = new Set<{ userId: number; raw: FastifyRequest['raw'] }>()
  return ({ id: userId }: UserRow, { raw }: FastifyRequest) => {
    const own = [...arriving].filter(body => body.userId === userId)
    if (own.length >= LARGE_BODIES) {
      // `close` may come only after the next uploads have started.
      arriving.delete(own[0]!)
      own[0]!.raw.socket.destroy()
    }
    const body = { userId, raw }
    arriving.add(body)
    raw.once('close', () => arriving.delete(body))
  }
}

function readRequest(
  request: FastifyRequest,
  user: UserRow | null,
  service: Service,
  access: Access,
  { ignoresForeignUserId }: RouteOptions,
) {
  const query = readQuery(request)
  const body = readBody(request)
  if (access === 'user' && user && !ignoresForeignUserId) {
    const mayRead = user.role === 'ADMIN' && request.method === 'GET'
    if (!mayRead) requireOwnUserId(user, query.userId)
    requireOwnUserId(user, body.userId)
  }
  const language = languageOf(request)
  return {
    query,
    body,
    ids: readIds(request),
    origin: originOf(request, service),
    say: (text: Wording) => say(text, language),
  }
}

/** Throws if the request names another user than its token. */
export function requireOwnUserId(user: { id: number }, claimed: unknown): void {
  if (claimed != null && claimed !== '' && readId(claimed) !== user.id) throw httpErrors.forbidden()
}

function readQuery(request: FastifyRequest): Record<string, string | undefined> {
  const query = request.query as Record<string, string | string[]>
  return Object.fromEntries(Object.entries(query).map(([name, value]) => [name, [value].flat()[0]]))
}

function readBody(request: FastifyRequest): Record<string, unknown> {
  if (request.body == null) return {}
  if (!isRecord(request.body)) throw httpErrors.badRequest()
  return request.body
}

function readIds(request: FastifyRequest): Record<string, number> {
  return Object.fromEntries(
    Object.entries(request.params as Record<string, string>).map(([name, value]) => {
      if (!/^\d{1,15}$/.test(value)) throw httpErrors.notFound()
      return [name, Number(value)]
    }),
  )
}

export function originOf(request: FastifyRequest, { settings }: Service): string {
  const origin = settings.publicOrigin || `${request.protocol}://${request.host}`
  if (!URL.canParse(origin)) throw httpErrors.badRequest()
  return origin
}
