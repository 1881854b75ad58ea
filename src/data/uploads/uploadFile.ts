import { type Result } from '@/core/api'
import { fetchLostAnswer, requestIdempotent, type UserSession } from '@/core/query'
import { asRecord, firstText } from '@/core/read'
import { type FormFile } from '@/platform/http'
import { browserTabs } from '@/platform/browserTabs'

const UPLOAD_PATH = '/api/upload/mobile'

/** The fields of the form in the order in which they are sent, one of them the file. */
export type UploadFields = Readonly<Record<string, string | number | FormFile>>

type UploadOptions = {
  path?: string
  /** Of whoever began the work: when the next of several files has its turn, somebody else may have signed in. */
  session?: UserSession | null
  /** The fields as they were before the file was converted: another try makes another copy. */
  original?: UploadFields
}

const ADDRESS_NAMES = ['url', 'avatarUrl', 'avatar', 'path', 'fileUrl']

/**
 * Sends one file. Gives its address as the service names it (`resolveMediaUrl` makes it whole), or null where the service
 * took the file and doesn't say. Sent again after a lost answer, it is stored once.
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
 * What became of a listing's photo whose upload got no answer, without sending it: its address, or a refusal if it has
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
