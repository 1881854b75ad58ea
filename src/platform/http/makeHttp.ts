import { Platform } from 'react-native'

import { createNetworkError, makeJsonResponse, RequestTimeout, withTimeout } from './errors'
import { type FormFile, type Http, type HttpResponse, type RawOptions, type UploadOptions } from './types'

const fetchPlainly: Http['fetch'] = async (url, options) => {
  try {
    return await fetch(url, options)
  } catch (error) {
    // Platforms word a lost connection differently. Only a cancelled call keeps its own error.
    throw options?.signal?.aborted ? error : createNetworkError(error)
  }
}

function setHeaders(request: XMLHttpRequest, headers: Record<string, string>) {
  for (const [name, value] of Object.entries(headers)) {
    // Browsers don't allow this header, and log an error.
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
      // React Native reports chunks only if there is an `onprogress` handler.
      if (onText) request.onprogress = readOn
      if (form) request.upload.onprogress = noteStep
      request.onerror = () => reject(createNetworkError())
      // React Native also has a time limit of its own.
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
  /** Converts a picked file into what the platform's `FormData` accepts. */
  openFile: (file: FormFile) => Promise<Blob>
  download?: Http['download']
}

export const makeHttp = ({ openFile, download }: Device): Http => ({
  fetch: fetchPlainly,
  requestRaw: send,
  download: download ?? send,
  upload: async (url, { method = 'POST', headers, parts, idleTimeoutMs }: UploadOptions) => {
    const form = new FormData()
    for (const part of parts) {
      if ('value' in part) form.append(part.name, part.value)
      else form.append(part.name, await openFile(part.file))
    }
    return send(url, { method, headers, form, timeoutMs: idleTimeoutMs })
  },
})
