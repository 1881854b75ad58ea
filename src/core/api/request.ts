import { type FormPart, http, type HttpResponse, RequestTimeout } from '@/platform/http'

import { reportConnectivity } from '../connectivity'
import { getAppLocale } from '../i18n'
import { asRecord } from '../read'
import { API_URL } from '../serviceOrigin'
import { parseJson } from '../values'
import { type Failure, readRefusal, type Result } from './failure'
import { latestToken } from './latestToken'
import { emitUnauthorized } from './unauthorized'
import { fetchWithDeadline, fetchWithRetry } from './transport'

export type Endpoint = { path: string; method?: 'GET' | 'POST' | 'PATCH' | 'PUT' | 'DELETE'; body?: unknown }

export type Request<Value> = Omit<Endpoint, 'path'> & {
  /** Of somebody else, in place of our service. */
  origin?: string
  /** Of whose call it is, also one from before a new sign-in; without one the call is a guest's. */
  token?: string | null
  headers?: Record<string, string>
  /** A multipart form in place of a JSON body. */
  form?: readonly FormPart[]
  signal?: AbortSignal
  /** For the whole call; of a form, which may bring a large file, since something last moved. */
  timeoutMs?: number
  /** Takes trouble to get an answer: other roads for a read, up to three attempts for anything else. */
  hasRetries?: boolean
  /** Any failure leads on to the next address: the service may have the operation working under one of them only. */
  triesAllEndpoints?: boolean
  /** Makes the answer's value. Null for an answer that is of no use, which then counts as broken. */
  read?: (data: unknown, status: number) => Value | null | undefined
  /** Of a success, in place of reading its text as JSON. */
  parse?: (text: string) => unknown
}

const DEFAULT_TIMEOUT_MS = 30_000
const STUCK_FORM_MS = 60_000

/**
 * Asks the service. Never throws: a failure is a value, too. Where services offer an operation under several
 * addresses, name them all: an unknown one leads on to the next.
 */
export async function request<Value = unknown>(
  address: string | readonly Endpoint[],
  call: Request<Value> = {},
): Promise<Result<Value>> {
  const addresses = typeof address === 'string' ? [{ path: address }] : address
  let result: Result<Value> = { ok: false, kind: 'unknownPath', status: 404 }
  for (const { path, ...own } of addresses) {
    result = await askAt(path, { ...call, ...own, token: call.token && latestToken(call.token) })
    if (result.ok || (result.kind !== 'unknownPath' && !call.triesAllEndpoints)) break
  }
  return result
}

async function askAt<Value>(path: string, call: Request<Value>): Promise<Result<Value>> {
  const { origin = API_URL, token, read = (data: unknown) => data as Value, parse = parseJson } = call
  let status = 0
  let data: unknown
  try {
    const response = await send(origin + path, call)
    status = response.status
    if (origin === API_URL) reportConnectivity(true)
    const text = await response.text()
    // A refusal that is no JSON may still say something.
    data = isSuccess(status) ? parse(text) : (parseJson(text) ?? text.trim())
    if (data === null && isCutOff(text, status, call)) throw new Error('The connection broke within the answer.')
    // A page in place of data comes from somebody else, such as a public network that wants a log-in.
    if (data === null && /^\s*</.test(text)) return { ok: false, kind: 'broken', status, data }
  } catch (error) {
    if (origin === API_URL && !call.signal?.aborted) reportConnectivity(false)
    return { ok: false, ...lostAnswer(error, status) }
  }
  if (status === 401 && token && origin === API_URL) {
    const latest = latestToken(token)
    // The user has signed in again since it was sent.
    if (latest !== token) return askAt(path, { ...call, token: latest })
    emitUnauthorized(token, call.method !== undefined && call.method !== 'GET')
  }
  const { success, ok } = asRecord(data)
  const isRefused = !isSuccess(status) || success === false || ok === false
  if (isRefused) return { ok: false, ...readRefusal(status, data, Boolean(token)) }
  const value = read(data, status)
  // A success that says something else isn't the service's either.
  return value == null && call.read ? { ok: false, kind: 'broken', status, data } : { ok: true, value: value as Value }
}

/** Android hands over what has come by then as if it were all, be it nothing: whoever reads gets something. */
const isCutOff = (text: string, status: number, { method = 'GET', form }: Request<unknown>) =>
  text ? /^\s*[[{]/.test(text) : method === 'GET' && !form && status !== 204

const isSuccess = (status: number) => status >= 200 && status <= 299

function send(url: string, call: Request<unknown>): Promise<HttpResponse> {
  const { method = 'GET', origin = API_URL, token, body, form, signal, hasRetries, timeoutMs } = call
  const headers = {
    ...(body !== undefined && { 'Content-Type': 'application/json' }),
    ...(token && { Authorization: `Bearer ${token}` }),
    // Users read what our service refuses.
    ...(origin === API_URL && { 'Accept-Language': getAppLocale() }),
    ...call.headers,
  }
  if (form) {
    const stepTimeoutMs = timeoutMs ?? STUCK_FORM_MS
    return http.upload(url, { method: method === 'GET' ? 'POST' : method, headers, parts: form, stepTimeoutMs })
  }
  const options = { method, headers, body: body === undefined ? undefined : JSON.stringify(body), signal }
  return hasRetries
    ? fetchWithRetry(url, { ...options, timeoutMs })
    : fetchWithDeadline(url, { ...options, timeoutMs: timeoutMs ?? DEFAULT_TIMEOUT_MS })
}

/** A connection may also break while the answer is being read. */
const lostAnswer = (error: unknown, status: number): Failure => ({
  kind: error instanceof RequestTimeout ? 'timeout' : 'offline',
  status,
})
