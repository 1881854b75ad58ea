import { type Result } from '@/core/api'
import { fetchLostAnswer, requestIdempotent, type UserSession } from '@/core/query'
import { asRecord, firstText } from '@/core/read'
import { browserTabs } from '@/platform/browserTabs'
import { type FormFile } from '@/platform/http'

const UPLOAD_PATH = '/api/upload/mobile'

/** The form fields in the order in which they are sent, one of them the file. */
export type UploadFields = Readonly<Record<string, string | number | FormFile>>

type UploadOptions = {
  path?: string
  /** The session that started the work: another user may have signed in before the next file's turn. */
  session?: UserSession | null
  /** The fields before the file was converted. They identify a retry, because each conversion makes a new file. */
  original?: UploadFields
}

const ADDRESS_NAMES = ['url', 'avatarUrl', 'avatar', 'path', 'fileUrl']

/**
 * Uploads one file. Returns its URL as the service names it (`resolveMediaUrl` makes it absolute), or null if the
 * response has none. A retry after a lost response doesn't store the file twice.
 */
export async function uploadFile(
  fields: UploadFields,
  { path = UPLOAD_PATH, session, original = fields }: UploadOptions = {},
): Promise<Result<string | null>> {
  const form = Object.entries(fields).map(([name, value]) =>
    typeof value === 'object' ? { name, file: value } : { name, value: String(value) },
  )
  const stopAsking = browserTabs.warnBeforeUnload()
  const answer = await requestIdempotent(path, { method: 'POST', form, content: original }, session)
  stopAsking()
  return answer.ok ? { ok: true, value: readAddress(answer.value) } : answer
}

/**
 * The result of a photo upload whose response got lost, without sending the photo again: its URL, or a refusal if it
 * never arrived.
 */
export async function fetchUploadResult(original: UploadFields, session: UserSession): Promise<Result<string | null>> {
  const answer = await fetchLostAnswer(UPLOAD_PATH, original, session)
  if (!answer.ok) return answer
  return answer.value === null
    ? { ok: false, kind: 'refused', status: 0 }
    : { ok: true, value: readAddress(answer.value) }
}

const readAddress = (answer: unknown): string | null =>
  firstText(answer, ...ADDRESS_NAMES) ?? firstText(asRecord(answer).data, ...ADDRESS_NAMES) ?? null
