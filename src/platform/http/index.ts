import {
  cacheDirectory,
  createDownloadResumable,
  deleteAsync,
  FileSystemSessionType,
  readAsStringAsync,
} from 'expo-file-system/legacy'

import { createNetworkError, makeJsonResponse, withTimeout } from './errors'
import { makeHttp } from './makeHttp'
import { type Http } from './types'

export { makeJsonResponse, RequestTimeout } from './errors'
export type * from './types'

let downloads = 0

const download: Http['download'] = async (url, { headers, timeoutMs }) => {
  // Two downloads may start in the same millisecond and must not share a file.
  const fileUri = `${cacheDirectory}brontavi-${Date.now()}-${(downloads += 1)}.json`
  // iOS may postpone downloads in a background session, and the user is waiting for this one.
  const task = createDownloadResumable(url, fileUri, { headers, sessionType: FileSystemSessionType.FOREGROUND })
  try {
    const result = await withTimeout(
      () => task.downloadAsync(),
      timeoutMs,
      () => void task.cancelAsync().catch(() => {}),
    )
    if (!result) throw createNetworkError()
    return makeJsonResponse(result.status, await readAsStringAsync(fileUri))
  } finally {
    void deleteAsync(fileUri, { idempotent: true }).catch(() => {})
  }
}

export const http = makeHttp({
  download,
  // React Native's `FormData` reads the file from its `uri`, which the types don't know.
  openFile: async file => file as unknown as Blob,
})
