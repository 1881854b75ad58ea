export type HttpResponse = {
  /** True exactly for a status from 200 to 299. */
  ok: boolean
  status: number
  statusText: string
  headers: { get: (name: string) => string | null }
  text: () => Promise<string>
  /** Rejects when the body is not JSON. */
  json: () => Promise<unknown>
}

export type HttpOptions = {
  /** "GET" by default. */
  method?: string
  headers?: Record<string, string>
  body?: string
  signal?: AbortSignal
}

export type RawOptions = Omit<HttpOptions, 'signal'> & {
  /** For the whole request, from its start to the last byte. */
  timeoutMs: number
  /** Gets each new piece of the answer while it still streams, and every character once. */
  onText?: (text: string) => void
}

export type DownloadOptions = {
  headers?: Record<string, string>
  timeoutMs: number
}

/** A field of a multipart form: a text, or a picked file. */
export type FormPart = { name: string; value: string } | { name: string; file: FormFile }

export type FormFile = { uri: string; name: string; type: string }

export type UploadOptions = {
  /** "POST" by default. */
  method?: string
  /** Without a content type: the multipart one with its boundary is added. */
  headers?: Record<string, string>
  /** Sent in this order. */
  parts: readonly FormPart[]
  /** For each step: a large file takes its time, but one of which nothing moves any more has failed. */
  stepTimeoutMs: number
}

/**
 * An answer of any status is a response. Every call throws when no answer comes,
 * and throws a `RequestTimeout` when its time was up.
 */
export type Http = {
  fetch: (url: string, options?: HttpOptions) => Promise<HttpResponse>
  /** Takes another road than `fetch`, has a time-out, and can be read while it streams. */
  requestRaw: (url: string, options: RawOptions) => Promise<HttpResponse>
  /** Reads an address through a temporary file where the device has files. */
  download: (url: string, options: DownloadOptions) => Promise<HttpResponse>
  upload: (url: string, options: UploadOptions) => Promise<HttpResponse>
}
