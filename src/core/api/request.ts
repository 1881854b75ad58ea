import { type FormPart, http, type HttpResponse, RequestTimeout } from '@/platform/http'

import { reportConnectivity } from '../connectivity'
import { getAppLocale } from '../i18n'
import { asRecord } from '../read'
import { API_URL } from '../serviceOrigin'
import { parseJson } from '../values'
import { type Failure, readRefusal, type Result } from './failure'
import { latestToken } from './latestToken'
import { fetchWithDeadline, fetchWithRetry } from './transport'
import { emitUnauthorized } from './unauthorized'

export type Endpoint = { path: string; method?: 'GET' | 'POST' | 'PATCH' | 'PUT' | 'DELETE'; body?: unknown }

export type Request<Value> = Omit<Endpoint, 'path'> & {
  /** Another server, in place of our service. */
  origin?: string
  /** The user's token. An older one works too: the user's newest token is sent. Guests have none. */
  token?: string | null
  headers?: Record<string, string>
  /** A multipart form in place of a JSON body. */
  form?: readonly FormPart[]
  signal?: AbortSignal
  /**
   * For the whole call, or for each attempt if `hasRetries`. For a `form`, which may contain a large file: the longest
   * time without progress.
   */
  timeoutMs?: number
  /** Retries: a GET over three transports, anything else with up to three attempts. */
  hasRetries?: boolean
  /** Any failure leads on to the next endpoint: some services have a working operation under one of them only. */
  triesAllEndpoints?: boolean
  /** Converts the response body. Null if the body is unusable: the call then fails as "broken". */
  read?: (data: unknown, status: number) => Value | null | undefined
  /** Parses the text of a successful response. JSON by default. */
  parse?: (text: string) => unknown
}

const DEFAULT_TIMEOUT_MS = 30_000
const STUCK_FORM_MS = 60_000

/**
 * Calls the service. Never throws: failures are returned. Services offer some operations under different endpoints:
 * pass them all, and after a 404 or 405 the next one is tried.
 */
export async function request<Value = unknown>(
  address: string | readonly Endpoint[],
  call: Request<Value> = {},
): Promise<Result<Value>> {
  const addresses = typeof address === 'string' ? [{ path: address }] : address
  let result: Result<Value> = { ok: false, kind: 'unknownPath', status: 404 }
  for (const { path, ...own } of addresses) {
    result = await callEndpoint(path, { ...call, ...own, token: call.token && latestToken(call.token) })
    if (result.ok || (result.kind !== 'unknownPath' && !call.triesAllEndpoints)) break
  }
  return result
}

async function callEndpoint<Value>(path: string, call: Request<Value>): Promise<Result<Value>> {
  const { origin = API_URL, token, read = (data: unknown) => data as Value, parse = parseJson } = call
  let status = 0
  let data: unknown
  try {
    const response = await send(origin + path, call)
    status = response.status
    if (origin === API_URL) reportConnectivity(true)
    const text = await response.text()
    // An error without JSON, or without any body, stays a string: null would count as a lost response below.
    data = isSuccess(status) ? parse(text) : (parseJson(text) ?? text.trim())
    if (data === null && isCutOff(text, status, call)) throw new Error('The connection broke within the answer.')
    // HTML in place of JSON comes from another server, such as a captive portal.
    if (data === null && /^\s*</.test(text)) return { ok: false, kind: 'broken', status, data }
  } catch (error) {
    if (origin === API_URL && !call.signal?.aborted) reportConnectivity(false)
    return { ok: false, ...lostAnswer(error, status) }
  }
  if (status === 401 && token && origin === API_URL) {
    const latest = latestToken(token)
    // The user has signed in again since the call was sent.
    if (latest !== token) return callEndpoint(path, { ...call, token: latest })
    emitUnauthorized(token, call.method !== undefined && call.method !== 'GET')
  }
  const { success, ok } = asRecord(data)
  const isRefused = !isSuccess(status) || success === false || ok === false
  if (isRefused) return { ok: false, ...readRefusal(status, data, Boolean(token)) }
  const value = read(data, status)
  // An unexpected body doesn't come from our service either, despite the status.
  return value == null && call.read ? { ok: false, kind: 'broken', status, data } : { ok: true, value: value as Value }
}

/**
 * If the connection breaks, Android returns the part of the body that has arrived, even if empty, as complete. An
 * empty body is a sign of this only after a GET, which always has one.
 */
const isCutOff = (text: string, status: number, { method = 'GET', form }: Request<unknown>) =>
  text ? /^\s*[[{]/.test(text) : method === 'GET' && !form && status !== 204

const isSuccess = (status: number) => status >= 200 && status <= 299

function send(url: string, call: Request<unknown>): Promise<HttpResponse> {
  const { method = 'GET', origin = API_URL, token, body, form, signal, hasRetries, timeoutMs } = call
  const headers = {
    ...(body !== undefined && { 'Content-Type': 'application/json' }),
    ...(token && { Authorization: `Bearer ${token}` }),
    // Our service translates its error messages for the user.
    ...(origin === API_URL && { 'Accept-Language': getAppLocale() }),
    ...call.headers,
  }
  if (form) {
    const idleTimeoutMs = timeoutMs ?? STUCK_FORM_MS
    return http.upload(url, { method: method === 'GET' ? 'POST' : method, headers, parts: form, idleTimeoutMs })
  }
  const options = { method, headers, body: body === undefined ? undefined : JSON.stringify(body), signal }
  return hasRetries
    ? fetchWithRetry(url, { ...options, timeoutMs })
    : fetchWithDeadline(url, { ...options, timeoutMs: timeoutMs ?? DEFAULT_TIMEOUT_MS })
}

/** `status` isn't 0 if the connection broke while the body was being read. */
const lostAnswer = (error: unknown, status: number): Failure => ({
  kind: error instanceof RequestTimeout ? 'timeout' : 'offline',
  status,
})
