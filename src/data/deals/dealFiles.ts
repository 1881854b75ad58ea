import { type Result } from '@/core/api'
import { t } from '@/core/i18n'
import { currentSession, type UserSession } from '@/core/query'
import { type PickedFile } from '@/data/chat'
import { type UploadFields, uploadFile } from '@/data/uploads'
import { buildAttachmentMessage, type DealMessage } from '@/domain/deals'

import { postDealroomTextMessage, refetchDeal } from './dealChat'
import { DEALS_PATH } from './keys'

/** Total size of the attachments, which is limited for each deal. */
export const sumFileBytes = (messages: readonly DealMessage[]): number =>
  messages.reduce((sum, { attachment }) => sum + (attachment?.size ?? 0), 0)

type Sending = { dealId: number; /** Null if unknown. */ offerId: number | null; caption: string }

/** Uploads the file, then sends a message with its URL. If the upload fails, one request sends both. */
export async function sendDealFile({ size, ...file }: PickedFile, { dealId, offerId, caption }: Sending) {
  const session = currentSession()
  const listingId = offerId ?? dealId
  const fields = { offerId: listingId, dealId, listingId, purpose: 'dealroomAttachment' }
  const uploaded = await tryNames(['file', 'document', 'attachment'], name =>
    upload({ ...fields, [name]: file }, session),
  )
  if (uploaded.ok) {
    const attachment = { url: uploaded.value, name: file.name, mimeType: file.type, size }
    return postDealroomTextMessage(dealId, buildAttachmentMessage(attachment, caption), session)
  }
  if (isFinalFailure(uploaded)) return uploaded
  const content = caption || t('dealroom.chat.attachmentFallback', { name: file.name })
  const sent = await tryNames(['file', 'attachment', 'document'], name =>
    uploadFile(
      { content, offerId: listingId, dealId, [name]: file },
      { path: `${DEALS_PATH}/${dealId}/messages`, session },
    ),
  )
  if (sent.ok) void refetchDeal(dealId)
  return sent
}

/** Fails if the response has no URL, because the file couldn't be shown. */
async function upload(fields: UploadFields, session: UserSession | null): Promise<Result<string>> {
  const answer = await uploadFile(fields, { session })
  if (!answer.ok || answer.value !== null) return answer as Result<string>
  return { ok: false, kind: 'broken', status: 200 }
}

/** Services expect the file under different field names. */
async function tryNames<Value>(names: readonly string[], send: (name: string) => Promise<Result<Value>>) {
  let answer: Result<Value> = { ok: false, kind: 'broken', status: 0 }
  for (const name of names) {
    answer = await send(name)
    if (answer.ok || isFinalFailure(answer)) break
  }
  return answer
}

const TOO_LARGE = 413

/** Another field name or endpoint wouldn't help. */
const isFinalFailure = (answer: Result) =>
  !answer.ok && (['offline', 'timeout', 'signedOut'].includes(answer.kind) || answer.status === TOO_LARGE)
