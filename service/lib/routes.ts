import type { FastifyInstance, FastifyReply, FastifyRequest, HTTPMethods } from 'fastify'

import { readId } from '@/core/read'

import { type User } from '../accounts/store'
import { isRecord } from './validation'
import { type Say, type Wording, languageOf, say } from './i18n/say'
import { httpErrors } from './httpErrors'
import { idempotentCall } from './idempotency'
import { type Service } from './service'

interface UserOf {
  /** No token is read. */
  open: null
  /** A token is welcome; without one the caller is a guest. */
  guest: User | null
  user: User
  admin: User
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
  /** Where the caller reaches this service. */
  origin: string
  /** In the caller's language. */
  say: Say
  /**
   * For a change in `route.async`: called last in its transaction with what will be answered, it keeps that for a
   * call that comes again.
   */
  keepAnswer: <Given extends Answer>(answer: Given) => Given
  request: FastifyRequest
  reply: FastifyReply
}

/** Any object but a promise; `success` is added on the way out. */
export type Answer = object & { then?: never }

interface RouteOptions {
  status?: number
  bodyLimit?: number
  /** For bodies that carry a whole record with its owner's id. */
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
   * For handlers that wait for something; they wrap their writes in `db.transaction` themselves.
   * One that streams takes over with `reply.hijack()` and gives nothing.
   */
  async: AddRoute<Promise<Answer | void>>
}

export type Routes = (route: Route, service: Service, app: FastifyInstance) => void

/** No form of the app comes near; who isn't signed in sends even less. */
const BODY_BYTES = { open: 16_000, guest: 16_000, user: 250_000, admin: 250_000 }
/** So many larger ones may arrive at once from each user. */
const LARGE_BODIES = 3

export function createRoute(
  app: FastifyInstance,
  service: Service,
  userOfToken: (token: string) => User | null,
): Route {
  const limitLargeBodies = createLargeBodyLimit()

  function callerOf({ headers }: FastifyRequest, access: Access): User | null {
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
      // Before the body is read, with which a stranger could fill the memory.
      const onRequest = async (request: FastifyRequest) => {
        if (request.method === 'GET') return
        const user = callerOf(request, access)
        if (user && bodyLimit > BODY_BYTES.user) limitLargeBodies(user, request)
      }
      const handler = async (request: FastifyRequest, reply: FastifyReply) => {
        // Cut off: a change is still made, but nobody waits for an answer.
        if (request.method === 'GET' && request.socket.destroyed) return reply.hijack()
        // Once more: the body may have taken minutes.
        const user = callerOf(request, access)
        const { once, keepAnswer } = idempotentCall(request, user, service)
        const sent = readRequest(request, user, service, access, options)
        const call = { ...sent, user, keepAnswer, request, reply } as Parameters<typeof handle>[0]
        const transaction = request.method === 'GET' ? 'question' : 'transaction'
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

/** Ends a user's oldest large body when too many are arriving: those that stop halfway would fill the memory. */
function createLargeBodyLimit() {
  const arriving = new Set<{ userId: number; raw: FastifyRequest['raw'] }>()
  return ({ id: userId }: User, { raw }: FastifyRequest) => {
    const own = [...arriving].filter(body => body.userId === userId)
    if (own.length >= LARGE_BODIES) {
      // It closes later than others may come in.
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
  user: User | null,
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

/** A user id that a request names is only a claim; the token says who is calling. */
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
