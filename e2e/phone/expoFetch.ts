/*
 * Answers Expo's `fetch` from the shared network. A request is constructed with the response that
 * it will fill, and `start` resolves to that same object once the whole body has arrived, so
 * streaming hands it over in one piece.
 */
import { SharedObject } from './expoObjects'
import { type Answer, type Network } from './network'

type Options = { method?: string; headers?: [string, string][] }

/** The native half of Expo's `fetch`. */
export function makeFetch(network: Network) {
  class NativeResponse extends SharedObject {
    answer: Answer = { status: 0, headers: {}, body: Buffer.alloc(0) }
    url = ''
    statusText = ''
    redirected = false
    bodyUsed = false

    get status() {
      return this.answer.status
    }
    get _rawHeaders() {
      return Object.entries(this.answer.headers)
    }
    async startStreaming() {
      return new Uint8Array(this.answer.body)
    }
    async arrayBuffer() {
      // The copy has a buffer of exactly its own length, while a `Buffer` of Node.js may be a
      // slice of a larger pool.
      return new Uint8Array(this.answer.body).buffer
    }
    async text() {
      return this.answer.body.toString()
    }
  }

  class NativeRequest extends SharedObject {
    constructor(private response: NativeResponse) {
      super()
    }
    async start(url: string, { method, headers = [] }: Options, body: BodyInit | null) {
      this.response.answer = await network.send(url, {
        method,
        headers: Object.fromEntries(headers),
        body: body ?? undefined,
      })
      this.response.url = url
      return this.response
    }
    cancel() {}
  }

  return { NativeRequest, NativeResponse }
}
