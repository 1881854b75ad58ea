import { promisify } from 'node:util'
import { gzip } from 'node:zlib'

import cors from '@fastify/cors'
import multipart from '@fastify/multipart'
import { type FastifyInstance, type FastifyReply, type FastifyRequest } from 'fastify'

import { isDiskFull, reportError } from '../fullDisk'
import { HttpError, httpErrors } from '../httpErrors'
import { languageOf, say } from '../i18n/say'
import { acceptsGzip } from './compressedList'

/** Maximum nesting depth and number of values in a JSON body. */
const LIMITS = { levels: 20, values: 20_000 }

const WORTH_COMPRESSING = 2000
const compress = promisify<string, Buffer>(gzip)

const ALLOWED_HEADERS = [
  'Authorization',
  'Content-Type',
  'Accept',
  'Accept-Language',
  'Cache-Control',
  'Pragma',
  'User-Agent',
  'Idempotency-Key',
  'x-access-token',
  'auth-token',
]

/** CORS, body parsing, compression and error responses of all routes. */
export function configureHttp(app: FastifyInstance): void {
  app.register(cors, {
    origin: '*',
    methods: ['GET', 'POST', 'PUT', 'PATCH', 'DELETE'],
    allowedHeaders: ALLOWED_HEADERS,
    maxAge: 86_400,
    strictPreflight: false,
  })
  app.register(multipart)

  app.removeAllContentTypeParsers()
  // Some requests have the content type JSON and no body.
  app.addContentTypeParser('*', { parseAs: 'string' }, async (_request: FastifyRequest, body: string) =>
    body ? readJson(body) : undefined,
  )

  app.addHook('onSend', compressJson)
  app.setNotFoundHandler(() => {
    throw httpErrors.notFound()
  })
  app.setErrorHandler(answerError)
}

/** The app polls lists over mobile connections. */
async function compressJson(request: FastifyRequest, reply: FastifyReply, content: unknown): Promise<unknown> {
  const isJson = String(reply.getHeader('content-type')).startsWith('application/json')
  if (typeof content !== 'string' || content.length < WORTH_COMPRESSING || !isJson || !acceptsGzip(request))
    return content
  reply.headers({ 'Content-Encoding': 'gzip', Vary: 'Accept-Encoding' })
  return compress(content)
}

function readJson(body: string): unknown {
  try {
    if (!exceedsJsonLimits(body)) return JSON.parse(body)
  } catch {}
  throw httpErrors.badRequest('Nie udało się odczytać wysłanych danych.')
}

/** Checked before `JSON.parse`, which would block the event loop on such a body. */
function exceedsJsonLimits(json: string): boolean {
  let [levels, values, isText] = [0, 0, false]
  for (let at = 0; at < json.length; at++) {
    const sign = json[at]!
    if (sign === '\\') at++
    else if (sign === '"') isText = !isText
    else if (isText) continue
    else if (sign === ',') values++
    else if (sign === '{' || sign === '[') levels++
    else if (sign === '}' || sign === ']') levels--
    if (levels > LIMITS.levels || values > LIMITS.values) return true
  }
  return false
}

export function answerError(error: unknown, request: FastifyRequest, reply: FastifyReply): void {
  const httpError = toHttpError(error)
  if (httpError !== error && httpError.status >= 500) reportError(error)
  const language = languageOf(request)
  const text = httpError.textIn(language)
  reply
    .code(httpError.status)
    .header('Cache-Control', 'no-store')
    .type('application/json; charset=utf-8')
    .send({
      success: false,
      error: text,
      message: text,
      ...httpError.details,
      issues: httpError.details.issues?.map(issue => ({ ...issue, message: say(issue.message, language) })),
    })
}

function toHttpError(error: unknown): HttpError {
  if (error instanceof HttpError) return error
  if (isDiskFull(error)) return new HttpError(503, 'Teraz nie można niczego zapisać. Spróbuj ponownie później.')
  // The client has disconnected.
  if ((error as { code?: string }).code === 'ECONNRESET') return httpErrors.badRequest()
  const status = (error as { statusCode?: number }).statusCode ?? 500
  if (status === 413) return httpErrors.tooLarge()
  if (status === 415) return httpErrors.wrongType()
  if (status >= 400 && status < 500) return httpErrors.badRequest()
  return new HttpError(500, 'Chwilowy błąd serwera. Spróbuj ponownie za chwilę.')
}
