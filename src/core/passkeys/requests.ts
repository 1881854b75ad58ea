import { API_URL, mobileFetchJson } from '../api'
import { type JsonRecord } from '../read'

/** The service offers every operation under both. */
export const PASSKEY = '/api/passkey'
export const MOBILE_PASSKEYS = '/api/mobile/v1/passkeys'

const TIMEOUT_MS = 15_000

export type PasskeyRequest = {
  method: 'GET' | 'POST' | 'DELETE'
  path: string
  headers?: Record<string, string>
  body?: JsonRecord
}

export type PasskeyAnswer = { ok: boolean; status: number; data: unknown }

export const post = (path: string, body?: JsonRecord, headers?: Record<string, string>): PasskeyRequest => ({
  method: 'POST',
  path,
  headers,
  body,
})

/**
 * Sends one request after another until `read` makes something of an answer.
 * `read` throws on an answer that is of no use; the last failure is thrown when no request is left.
 */
export async function firstUsable<Result>(
  requests: readonly PasskeyRequest[],
  read: (answer: PasskeyAnswer, request: PasskeyRequest) => Result,
): Promise<Result> {
  let failure: unknown
  for (const request of requests) {
    try {
      return read(await send(request), request)
    } catch (error) {
      failure = error
    }
  }
  throw failure
}

async function send({ method, path, headers, body }: PasskeyRequest): Promise<PasskeyAnswer> {
  const { response, data } = await mobileFetchJson(API_URL + path, {
    method,
    headers: { ...(method !== 'GET' && { 'Content-Type': 'application/json' }), ...headers },
    body: body && JSON.stringify(body),
    timeoutMs: TIMEOUT_MS,
  })
  return { ok: response.ok, status: response.status, data }
}

export const normalizeAuthToken = (token: string | null | undefined) => (token ?? '').trim().replace(/^bearer\s+/i, '')

export const bearer = (token: string) => ({ Authorization: `Bearer ${token}` })
