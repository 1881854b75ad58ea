import { type HttpResponse } from './types'

/** Thrown when no answer came in the time that the caller gave. */
export class RequestTimeout extends Error {
  name = 'RequestTimeout'

  constructor() {
    super('Request timed out')
  }
}

/** Thrown if no response arrives. */
export const createNetworkError = (cause?: unknown) => new TypeError('Network request failed', { cause })

/** Cancels the work and throws a `RequestTimeout` if it takes too long. Each call of `noteStep` restarts the timer. */
export const withTimeout = <Answer>(
  work: (noteStep: () => void) => Promise<Answer>,
  timeoutMs: number,
  cancel: () => void,
) =>
  new Promise<Answer>((resolve, reject) => {
    let timer: ReturnType<typeof setTimeout> | undefined
    const noteStep = () => {
      clearTimeout(timer)
      timer = setTimeout(() => {
        reject(new RequestTimeout())
        cancel()
      }, timeoutMs)
    }
    noteStep()
    void work(noteStep)
      .then(resolve, reject)
      .finally(() => clearTimeout(timer))
  })

/** A response whose body is already here. */
export const makeJsonResponse = (status: number, body: string, statusText = ''): HttpResponse => ({
  ok: status >= 200 && status < 300,
  status,
  statusText,
  headers: { get: name => (name.toLowerCase() === 'content-type' ? 'application/json' : null) },
  text: async () => body,
  json: async () => JSON.parse(body) as unknown,
})
