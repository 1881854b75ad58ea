import { create } from 'zustand'

import { failureText } from '@/core/api'
import { t } from '@/core/i18n'
import { isSameUser, useAuthStore } from '@/core/session'
import { createComposer } from '@/data/chat'
import { DEAL_ROOM_FILES_LIMIT_BYTES, postDealroomTextMessage, sendDealFile, sendDealTyping } from '@/data/deals'
import { UNKNOWN_TYPE } from '@/domain/attachments'
import { documents } from '@/platform/documents'
import { haptic } from '@/platform/haptics'
import { showDialog } from '@/ui'

const writing = createComposer()

export const { useComposer } = writing

export function setDraft(dealId: number, draft: string) {
  writing.change(dealId, { draft })
  sendDealTyping(dealId, draft)
}

export const dropFile = (dealId: number) => writing.change(dealId, { file: null })

/** Shared by all chats: phones open one file picker at a time, and a file from a cloud may take long. */
export const usePicking = create(() => ({ isPicking: false }))

/** `bytesUsed` is what the deal's files take already. */
export async function pickFile(dealId: number, bytesUsed: number) {
  if (usePicking.getState().isPicking || writing.get(dealId).isSending) return
  const { user } = useAuthStore.getState()
  usePicking.setState({ isPicking: true })
  const picked = await documents.pick().catch(() => 'failed' as const)
  usePicking.setState({ isPicking: false })
  if (picked === 'failed') return tell('common.error', t('dealroom.chat.errors.pickFile'))
  if (!picked || !isSameUser(user?.id) || writing.get(dealId).isSending) return
  const size = picked.size ?? 0
  if (bytesUsed + size > DEAL_ROOM_FILES_LIMIT_BYTES) {
    return tell('dealroom.chat.alerts.limitTitle', t('dealroom.chat.errors.fileLimit'))
  }
  const { uri, name, mimeType } = picked
  const file = { uri, name: name || `zalacznik_${Date.now()}`, type: mimeType || UNKNOWN_TYPE, size }
  writing.change(dealId, { file })
  haptic('selection')
}

export async function sendDraft(dealId: number, offerId: number | null) {
  const { file } = writing.get(dealId)
  const sent = await writing.send(dealId, text =>
    file ? sendDealFile(file, { dealId, offerId, caption: text }) : postDealroomTextMessage(dealId, text),
  )
  if (!sent || sent.ok) return
  const refusal = t(file ? 'dealroom.chat.errors.sendAttachment' : 'dealroom.chat.errors.sendMessage')
  tell('dealroom.chat.alerts.sendError', failureText(sent, refusal))
}

const tell = (
  title: 'common.error' | 'dealroom.chat.alerts.limitTitle' | 'dealroom.chat.alerts.sendError',
  text: string,
) => void showDialog({ title: t(title), text })
