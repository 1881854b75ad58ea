import { http, type HttpOptions, type HttpResponse, RequestTimeout } from '@/platform/http'

import { wait } from '../wait'
import { type JsonAnswer, readJson } from './json'

/** The time-out holds for each road and each attempt of its own. */
export type MobileRequest = Omit<HttpOptions, 'headers'> & { headers?: HeadersInit; timeoutMs?: number }

const DEFAULT_TIMEOUT_MS = 45_000
const ATTEMPTS = 3
const WAIT_STEP_MS = 400

const defaultHeaders = {
  Accept: 'application/json',
  'Cache-Control': 'no-cache',
  Pragma: 'no-cache',
  'User-Agent': 'Brontavi-Mobile/android',
}

/**
 * A request that takes trouble to get an answer: a read tries three roads, anything else up to three attempts.
 * An answer of any status is an answer. Throws the last failure when none comes.
 */
export function mobileFetch(url: string, request: MobileRequest = {}): Promise<HttpResponse> {
  const method = (request.method ?? 'GET').toUpperCase()
  return method === 'GET' ? readByAnyRoad(url, { ...request, method }) : sendRepeatedly(url, { ...request, method })
}

/** `data` is null when the body is empty or no JSON. */
export async function mobileFetchJson(url: string, request?: MobileRequest): Promise<JsonAnswer> {
  const response = await mobileFetch(url, request)
  return { response, data: await readJson(response) }
}

async function readByAnyRoad(url: string, request: MobileRequest) {
  const { method, body, timeoutMs = DEFAULT_TIMEOUT_MS } = request
  const headers = mergeHeaders(request.headers)
  return http
    .download(url, { headers, timeoutMs })
    .catch(() => fetchOnce(url, request))
    .catch(() => http.requestRaw(url, { method, headers, body, timeoutMs }))
    .catch(error => {
      // Sign-in and passkeys show their "no connection" text by these words.
      throw error instanceof RequestTimeout ? new Error('Przekroczono limit czasu połączenia') : error
    })
}

async function sendRepeatedly(url: string, request: MobileRequest) {
  for (let attempt = 1; ; attempt++) {
    try {
      return await fetchOnce(url, request)
    } catch (error) {
      if (attempt === ATTEMPTS) throw error
      await wait(WAIT_STEP_MS * attempt)
    }
  }
}

async function fetchOnce(url: string, { timeoutMs = DEFAULT_TIMEOUT_MS, signal, headers, ...request }: MobileRequest) {
  const call = new AbortController()
  const abort = () => call.abort()
  const timer = setTimeout(abort, timeoutMs)
  signal?.addEventListener('abort', abort)
  if (signal?.aborted) abort()
  try {
    return await http.fetch(url, { ...request, headers: mergeHeaders(headers), signal: call.signal })
  } finally {
    clearTimeout(timer)
    signal?.removeEventListener('abort', abort)
  }
}

/** The defaults below the caller's own. */
function mergeHeaders(headers: HeadersInit = {}): Record<string, string> {
  const own = Object.fromEntries(Symbol.iterator in headers ? headers : Object.entries(headers))
  const ownNames = new Set(Object.keys(own).map(name => name.toLowerCase()))
  const defaults = Object.entries(defaultHeaders).filter(([name]) => !ownNames.has(name.toLowerCase()))
  return { ...Object.fromEntries(defaults), ...own }
}
