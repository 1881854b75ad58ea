/*
 * Gives a Fastify app its common handling of bodies, compression and errors. A body arrives as
 * text, is measured by `isTangled` and only then parsed. What is thrown on the way ends in
 * `answerError`, which turns it into a `Refusal` and words it in the request's language. Finished
 * answers pass through `compressJson` last.
 */
import { promisify } from 'node:util'
import { gzip } from 'node:zlib'

import cors from '@fastify/cors'
import multipart from '@fastify/multipart'
import { type FastifyInstance, type FastifyReply, type FastifyRequest } from 'fastify'

import { isDiskFull, reportError } from '../fullDisk'
import { languageOf, say } from '../language/say'
import { Refusal, refuse } from '../refusal'
import { takesGzip } from './longAnswer'

/** How many lists and records in one another, and how many values, the largest body has at most. */
const MOST = { levels: 20, values: 20_000 }

/**
 * Counted in characters of the string, not in bytes.
 */
const WORTH_COMPRESSING = 2000
const compress = promisify<string, Buffer>(gzip)

/**
 * A browser's preflight fails for a custom header that isn't named here.
 */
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

/** Everything that holds for all paths: who may call from where, how bodies are read, what a refusal looks like. */
export function setUpAnswers(app: FastifyInstance): void {
  app.register(cors, {
    origin: '*',
    methods: ['GET', 'POST', 'PUT', 'PATCH', 'DELETE'],
    allowedHeaders: ALLOWED_HEADERS,
    maxAge: 86_400,
    strictPreflight: false,
  })
  app.register(multipart)

  // Without this the built-in JSON parser would take `application/json` before `isTangled` could
  // measure it. Plugins load later, so the parser that multipart brings is not removed.
  app.removeAllContentTypeParsers()
  // Some calls announce JSON and send nothing.
  app.addContentTypeParser('*', { parseAs: 'string' }, async (_request: FastifyRequest, body: string) =>
    body ? readJson(body) : undefined,
  )

  app.addHook('onSend', compressJson)
  // Thrown rather than sent, so that an unknown path gets the same form of answer from
  // `answerError`.
  app.setNotFoundHandler(() => {
    throw refuse.notFound()
  })
  app.setErrorHandler(answerError)
}

/** Lists are asked for again and again, over phones' connections. */
async function compressJson(request: FastifyRequest, reply: FastifyReply, content: unknown): Promise<unknown> {
  const isJson = String(reply.getHeader('content-type')).startsWith('application/json')
  // Buffers and streams are not strings and pass through unchanged.
  if (typeof content !== 'string' || content.length < WORTH_COMPRESSING || !isJson || !takesGzip(request))
    return content
  reply.headers({ 'Content-Encoding': 'gzip', Vary: 'Accept-Encoding' })
  return compress(content)
}

function readJson(body: string): unknown {
  try {
    // A tangled body and one that `JSON.parse` rejects both fall through to the same refusal
    // below.
    if (!isTangled(body)) return JSON.parse(body)
  } catch {}
  throw refuse.badRequest('Nie udało się odczytać wysłanych danych.')
}

/** To be told before the body is read, which would keep everybody waiting. */
function isTangled(json: string): boolean {
  // `values` counts commas outside of texts, and `levels` the brackets open at the moment. For
  // `[1,{"a":"x,y"}]` that makes one comma and at most two levels.
  let [levels, values, isText] = [0, 0, false]
  for (let at = 0; at < json.length; at++) {
    const sign = json[at]!
    // Skips the escaped character, so that `\"` doesn't end a text. This has to come before the
    // test for a quote.
    if (sign === '\\') at++
    else if (sign === '"') isText = !isText
    else if (isText) continue
    else if (sign === ',') values++
    else if (sign === '{' || sign === '[') levels++
    else if (sign === '}' || sign === ']') levels--
    // Stops at the first excess, so the rest of a huge body isn't scanned. Malformed JSON is left
    // for `JSON.parse` to reject.
    if (levels > MOST.levels || values > MOST.values) return true
  }
  return false
}

export function answerError(error: unknown, request: FastifyRequest, reply: FastifyReply): void {
  const refusal = toRefusal(error)
  // A `Refusal` that was thrown as such isn't reported, whatever its status; only an error that
  // was converted to a 5xx is, which includes a full disk.
  if (refusal !== error && refusal.status >= 500) reportError(error)
  const language = languageOf(request)
  const text = refusal.textIn(language)
  reply
    .code(refusal.status)
    .header('Cache-Control', 'no-store')
    .type('application/json; charset=utf-8')
    .send({
      success: false,
      error: text,
      message: text,
      ...refusal.details,
      issues: refusal.details.issues?.map(issue => ({ ...issue, message: say(issue.message, language) })),
    })
}

function toRefusal(error: unknown): Refusal {
  if (error instanceof Refusal) return error
  if (isDiskFull(error)) return new Refusal(503, 'Teraz nie można niczego zapisać. Spróbuj ponownie później.')
  // Whoever asked has hung up.
  if ((error as { code?: string }).code === 'ECONNRESET') return refuse.badRequest()
  // An error without a status counts as 500. 413 and 415 have to be tested before the general 4xx
  // range, which would swallow them.
  const status = (error as { statusCode?: number }).statusCode ?? 500
  if (status === 413) return refuse.tooLarge()
  if (status === 415) return refuse.wrongType()
  if (status >= 400 && status < 500) return refuse.badRequest()
  return new Refusal(500, 'Chwilowy błąd serwera. Spróbuj ponownie za chwilę.')
}
