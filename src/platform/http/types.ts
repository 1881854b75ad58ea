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
  /** Receives each new chunk while the response streams. */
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
  /** Longest time without progress. The whole upload of a large file may take longer. */
  idleTimeoutMs: number
}

/**
 * A response may have any status. Every call throws if no response arrives, and throws a `RequestTimeout` if it takes
 * too long.
 */
export type Http = {
  fetch: (url: string, options?: HttpOptions) => Promise<HttpResponse>
  /** Uses `XMLHttpRequest` instead of `fetch`. Has a time-out, and can stream the response. */
  requestRaw: (url: string, options: RawOptions) => Promise<HttpResponse>
  /** Downloads the response to a temporary file first, on devices that have files. */
  download: (url: string, options: DownloadOptions) => Promise<HttpResponse>
  upload: (url: string, options: UploadOptions) => Promise<HttpResponse>
}
