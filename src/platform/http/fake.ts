import { createFakeState } from '@/testing/fakes'

import { makeJsonResponse, RequestTimeout, withTimeout } from './errors'
import { type FormPart, type Http, type HttpResponse } from './types'

export { makeJsonResponse, RequestTimeout } from './errors'
export type * from './types'

export type RecordedRequest = {
  via: keyof Http
  url: string
  method: string
  headers: Record<string, string>
  body?: string
  parts?: readonly FormPart[]
}

/** `json` or `text` is the body; `pieces` are the chunks of a streamed one. The status is 200 by default. */
export type Reply =
  | { status?: number; json?: unknown; text?: string; pieces?: string[] }
  /** The call throws: no response, or none in time. */
  | 'offline'
  | 'timeout'

export const fakeHttp = createFakeState(() => ({
  requests: [] as RecordedRequest[],
  /** Set this to choose the reply to each request. The caller waits for a promise. */
  answer: (_request: RecordedRequest): Reply | Promise<Reply> => 'offline',
}))

type Options = Partial<Pick<RecordedRequest, 'method' | 'headers' | 'body' | 'parts'>>

async function send(via: keyof Http, url: string, options: Options, onText?: (text: string) => void) {
  const { method = via === 'upload' ? 'POST' : 'GET', headers = {}, body, parts } = options
  const request = { via, url, method, headers, body, parts }
  fakeHttp.requests.push(request)
  const reply = await fakeHttp.answer(request)
  if (reply === 'timeout') throw new RequestTimeout()
  if (reply === 'offline') throw new TypeError('Network request failed')
  const pieces = reply.pieces ?? [reply.text ?? (reply.json === undefined ? '' : JSON.stringify(reply.json))]
  pieces.forEach(piece => onText?.(piece))
  return makeJsonResponse(reply.status ?? 200, pieces.join(''))
}

const unlessAborted = (answer: Promise<HttpResponse>, signal?: AbortSignal) =>
  new Promise<HttpResponse>((resolve, reject) => {
    const abort = () => reject(Object.assign(new Error('Aborted'), { name: 'AbortError' }))
    if (signal?.aborted) abort()
    signal?.addEventListener('abort', abort)
    answer.then(resolve, reject)
  })

export const http: Http = {
  fetch: (url, options = {}) => unlessAborted(send('fetch', url, options), options.signal),
  requestRaw: (url, options) => send('requestRaw', url, options, options.onText),
  download: (url, options) => send('download', url, options),
  upload: (url, options) =>
    withTimeout(
      () => send('upload', url, options),
      options.idleTimeoutMs,
      () => {},
    ),
}
