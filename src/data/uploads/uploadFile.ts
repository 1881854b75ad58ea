import { type Result } from '@/core/api'
import { requestAsUser } from '@/core/query'
import { asRecord, firstText } from '@/core/read'
import { type FormFile } from '@/platform/http'

const UPLOAD_PATH = '/api/upload/mobile'

/** The fields of the form in the order in which they are sent, one of them the file. */
export type UploadFields = Readonly<Record<string, string | number | FormFile>>

const ADDRESS_NAMES = ['url', 'avatarUrl', 'avatar', 'path', 'fileUrl']

/**
 * Sends one file. Gives its address as the service names it (`resolveMediaUrl` makes it whole), or null where the service
 * took the file and doesn't say.
 */
export function uploadFile(fields: UploadFields, path = UPLOAD_PATH): Promise<Result<string | null>> {
  const form = Object.entries(fields).map(([name, value]) =>
    typeof value === 'object' ? { name, file: value } : { name, value: String(value) },
  )
  return requestAsUser(path, { method: 'POST', form }).then(answer =>
    answer.ok ? { ok: true, value: readAddress(answer.value) } : answer,
  )
}

const readAddress = (answer: unknown): string | null =>
  firstText(answer, ...ADDRESS_NAMES) ?? firstText(asRecord(answer).data, ...ADDRESS_NAMES) ?? null
