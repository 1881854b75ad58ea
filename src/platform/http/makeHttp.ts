import { Platform } from 'react-native'

import { makeJsonResponse, createNetworkError, RequestTimeout, withTimeout } from './errors'
import { type FormFile, type Http, type HttpResponse, type RawOptions, type UploadOptions } from './types'

const fetchPlainly: Http['fetch'] = async (url, options) => {
  try {
    return await fetch(url, options)
  } catch (error) {
    // Every platform words a lost connection in its own way; only a cancelled call keeps its own error.
    throw options?.signal?.aborted ? error : createNetworkError(error)
  }
}

function setHeaders(request: XMLHttpRequest, headers: Record<string, string>) {
  for (const [name, value] of Object.entries(headers)) {
    // Browsers keep this one to themselves, and complain in the console.
    if (name.toLowerCase() === 'user-agent' && Platform.OS === 'web') continue
    try {
      request.setRequestHeader(name, value)
    } catch {
      // A header that the platform refuses is left out.
    }
  }
}

type Sending = RawOptions & { form?: FormData }

function send(url: string, { method = 'GET', headers = {}, body, form, timeoutMs, onText }: Sending) {
  const request = new XMLHttpRequest()
  let readLength = 0
  const readOn = () => {
    const text = request.responseText
    if (text.length > readLength) onText?.(text.slice(readLength))
    readLength = text.length
  }

  const ask = (noteStep: () => void) =>
    new Promise<HttpResponse>((resolve, reject) => {
      request.open(method, url)
      setHeaders(request, headers)
      // Phones hand over pieces only while somebody listens for progress.
      if (onText) request.onprogress = readOn
      if (form) request.upload.onprogress = noteStep
      request.onerror = () => reject(createNetworkError())
      // Phones have a time limit of their own.
      request.ontimeout = () => reject(new RequestTimeout())
      request.onload = () => {
        if (request.status === 0) return reject(createNetworkError())
        readOn()
        resolve(makeJsonResponse(request.status, request.responseText, request.statusText))
      }
      request.send(form ?? body)
    })
  return withTimeout(ask, timeoutMs, () => request.abort())
}

type Device = {
  /** What the platform's multipart form takes for a picked file. */
  openFile: (file: FormFile) => Promise<Blob>
  download?: Http['download']
}

export const makeHttp = ({ openFile, download }: Device): Http => ({
  fetch: fetchPlainly,
  requestRaw: send,
  download: download ?? send,
  upload: async (url, { method = 'POST', headers, parts, stepTimeoutMs }: UploadOptions) => {
    const form = new FormData()
    for (const part of parts) {
      if ('value' in part) form.append(part.name, part.value)
      else form.append(part.name, await openFile(part.file))
    }
    return send(url, { method, headers, form, timeoutMs: stepTimeoutMs })
  },
})
