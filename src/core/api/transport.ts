import { http, type HttpResponse, makeJsonResponse, RequestTimeout } from '@/platform/http'

import { wait } from '../wait'

/** `timeoutMs` applies to each transport and each attempt separately. */
type TimedRequest = {
  method: string
  headers: Record<string, string>
  body?: string
  signal?: AbortSignal
  timeoutMs: number
}

const PATIENT_TIMEOUT_MS = 45_000
const ATTEMPTS = 3
const WAIT_STEP_MS = 400

const patientHeaders = {
  Accept: 'application/json',
  'Cache-Control': 'no-cache',
  Pragma: 'no-cache',
  'User-Agent': 'Brontavi-Mobile/android',
}

/** Throws a `RequestTimeout` when no answer came in time. */
export async function fetchWithDeadline(
  url: string,
  { timeoutMs, signal, ...request }: TimedRequest,
): Promise<HttpResponse> {
  const call = new AbortController()
  const abort = () => call.abort()
  let isLate = false
  const timer = setTimeout(() => {
    isLate = true
    abort()
  }, timeoutMs)
  signal?.addEventListener('abort', abort)
  if (signal?.aborted) abort()
  try {
    const response = await http.fetch(url, { ...request, signal: call.signal })
    // Reads the body here, so that the time-out covers it: a download may stall half-way.
    return makeJsonResponse(response.status, await response.text())
  } catch (error) {
    throw isLate ? new RequestTimeout() : error
  } finally {
    clearTimeout(timer)
    signal?.removeEventListener('abort', abort)
  }
}

/** Tries a GET over three transports, anything else up to three times. Throws the last error if no response arrives. */
export function fetchWithRetry(
  url: string,
  { timeoutMs = PATIENT_TIMEOUT_MS, ...call }: Omit<TimedRequest, 'timeoutMs'> & { timeoutMs?: number },
): Promise<HttpResponse> {
  const request = { ...call, timeoutMs, headers: { ...patientHeaders, ...call.headers } }
  return request.method === 'GET' ? fetchOverAnyTransport(url, request) : sendRepeatedly(url, request)
}

const fetchOverAnyTransport = (url: string, request: TimedRequest) =>
  http
    .download(url, request)
    .catch(() => fetchWithDeadline(url, request))
    .catch(() => http.requestRaw(url, request))

async function sendRepeatedly(url: string, request: TimedRequest) {
  for (let attempt = 1; ; attempt++) {
    try {
      return await fetchWithDeadline(url, request)
    } catch (error) {
      if (attempt === ATTEMPTS) throw error
      await wait(WAIT_STEP_MS * attempt)
    }
  }
}
