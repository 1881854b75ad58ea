import type { FastifyInstance, FastifyReply, FastifyRequest, HTTPMethods } from 'fastify'

import { type User } from '../accounts/store'
import { userOfToken } from '../accounts/tokens'
import { isRecord } from './fields'
import { type Wording, languageOf, say } from './language/say'
import { Recent } from './recent'
import { refuse } from './refusal'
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
  /** Puts what a person will read into the caller's language. */
  say: (text: Wording) => string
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

/** So many answers are kept for calls that may come again. */
const REPEATABLE = 1000

export function createRoute(app: FastifyInstance, service: Service): Route {
  const done = new Recent<Answer | void>(REPEATABLE)
  const add =
    (isAsync: boolean): AddRoute<Answer | Promise<Answer | void>> =>
    (access, paths, handle, options = {}) => {
      const answer = async (request: FastifyRequest, reply: FastifyReply) => {
        const call = readCall(request, reply, service, access, options) as Parameters<typeof handle>[0]
        const transaction = request.method === 'GET' ? 'question' : 'transaction'
        const work = async () => (isAsync ? handle(call) : service.db[transaction](() => handle(call)))
        // A call with a name of its own is done once, however often a bad connection brings it.
        const name = call.user && request.headers['idempotency-key']
        const result = await (name ? done.get(`${call.user!.id} ${request.url} ${name}`, work) : work())
        if (!result) return reply
        reply.code(options.status ?? 200).header('Cache-Control', 'no-store')
        return Array.isArray(result) ? result : { success: true, ...result }
      }
      for (const path of [paths].flat()) {
        const [method, url] = path.split(' ') as [HTTPMethods, string]
        const config = { isPolish: access === 'admin' }
        app.route({ method, url, handler: answer, bodyLimit: options.bodyLimit, config })
      }
    }
  return Object.assign(add(false), { async: add(true) }) as Route
}

function readCall(
  request: FastifyRequest,
  reply: FastifyReply,
  service: Service,
  access: Access,
  options: RouteOptions,
): Call<string, User | null> {
  const user = access === 'open' ? null : signedInUser(request, service)
  if ((access === 'user' || access === 'admin') && !user) throw refuse.signedOut()
  if (access === 'admin' && user?.role !== 'ADMIN') throw refuse.forbidden()
  const query = readQuery(request)
  const body = readBody(request)
  if (access === 'user' && user && !options.ignoresForeignUserId) {
    const mayRead = user.role === 'ADMIN' && request.method === 'GET'
    if (!mayRead) refuseForeignId(user, query.userId)
    refuseForeignId(user, body.userId)
  }
  const language = languageOf(request)
  return {
    ...{ user, ids: readIds(request), query, body, origin: originOf(request, service), request, reply },
    say: text => say(text, language),
  }
}

/** A user id that a request names is only a claim; the token says who is calling. */
export function refuseForeignId(user: User, claimed: unknown): void {
  if (claimed != null && claimed !== '' && Number(claimed) !== user.id) throw refuse.forbidden()
}

function signedInUser(request: FastifyRequest, { db, clock }: Service): User | null {
  const token = /^Bearer\s+(\S+)$/i.exec(request.headers.authorization ?? '')?.[1]
  return token ? userOfToken(db, token, clock.now()) : null
}

function readQuery(request: FastifyRequest): Record<string, string | undefined> {
  const query = request.query as Record<string, string | string[]>
  return Object.fromEntries(Object.entries(query).map(([name, value]) => [name, [value].flat()[0]]))
}

function readBody(request: FastifyRequest): Record<string, unknown> {
  if (request.body == null) return {}
  if (!isRecord(request.body)) throw refuse.badRequest()
  return request.body
}

function readIds(request: FastifyRequest): Record<string, number> {
  return Object.fromEntries(
    Object.entries(request.params as Record<string, string>).map(([name, value]) => {
      if (!/^\d{1,15}$/.test(value)) throw refuse.notFound()
      return [name, Number(value)]
    }),
  )
}

export function originOf(request: FastifyRequest, { settings }: Service): string {
  const origin = settings.publicOrigin || `${request.protocol}://${request.host}`
  if (!URL.canParse(origin)) throw refuse.badRequest()
  return origin
}
