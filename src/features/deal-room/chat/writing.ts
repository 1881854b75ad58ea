import { create } from 'zustand'

import { failureText, type Result } from '@/core/api'
import { t } from '@/core/i18n'
import { isSameSession, onUserChange, useAuthStore } from '@/core/session'
import { DEAL_ROOM_FILES_LIMIT_BYTES, type DealFile, postDealroomTextMessage, sendDealFile } from '@/data/deals'
import { UNKNOWN_TYPE } from '@/domain/attachments'
import { documents } from '@/platform/documents'
import { haptic } from '@/platform/haptics'
import { showDialog } from '@/ui'

type Writing = {
  draft: string
  /** Waits to be sent. */
  file: DealFile | null
  /** A file is on its way; texts don't keep anybody waiting. */
  isSending: boolean
}

/** By the id of the deal, so that a draft and a file on its way stay with theirs whatever chat is open. */
const useWritingStore = create<Readonly<Record<number, Writing>>>()(() => ({}))

onUserChange(() => useWritingStore.setState({}, true))

const nothing: Writing = { draft: '', file: null, isSending: false }

export const useWriting = (dealId: number): Writing => useWritingStore(deals => deals[dealId] ?? nothing)

const writingOf = (dealId: number) => useWritingStore.getState()[dealId] ?? nothing

const change = (dealId: number, writing: Partial<Writing>) =>
  useWritingStore.setState({ [dealId]: { ...writingOf(dealId), ...writing } })

export const setDraft = (dealId: number, draft: string) => change(dealId, { draft })

export const dropFile = (dealId: number) => change(dealId, { file: null })

/** `bytesUsed` is what the deal's files take already. */
export async function pickFile(dealId: number, bytesUsed: number) {
  if (writingOf(dealId).isSending) return
  const { token } = useAuthStore.getState()
  const picked = await documents.pick().catch(() => 'failed' as const)
  if (picked === 'failed') return tell('common.error', t('dealroom.chat.errors.pickFile'))
  if (!picked || !isSameSession(token) || writingOf(dealId).isSending) return
  const size = picked.size ?? 0
  if (bytesUsed + size > DEAL_ROOM_FILES_LIMIT_BYTES) {
    return tell('dealroom.chat.alerts.limitTitle', t('dealroom.chat.errors.fileLimit'))
  }
  const { uri, name, mimeType } = picked
  change(dealId, { file: { uri, name: name || `zalacznik_${Date.now()}`, type: mimeType || UNKNOWN_TYPE, size } })
  haptic('selection')
}

/** What can't be sent goes back into the field, before what was typed meanwhile; a file stays where it is. */
export async function sendDraft(dealId: number, offerId: number | null) {
  const { draft, file, isSending } = writingOf(dealId)
  const text = draft.trim()
  if (isSending || (!text && !file)) return
  const { token } = useAuthStore.getState()
  change(dealId, { draft: '', isSending: file !== null })
  haptic('medium')
  const sent: Result = file
    ? await sendDealFile(file, { dealId, offerId, caption: text })
    : await postDealroomTextMessage(dealId, text)
  if (!isSameSession(token)) return
  if (file) change(dealId, { isSending: false, file: sent.ok ? null : file })
  if (sent.ok) return
  change(dealId, { draft: [text, writingOf(dealId).draft].filter(Boolean).join('\n') })
  const refusal = t(file ? 'dealroom.chat.errors.sendAttachment' : 'dealroom.chat.errors.sendMessage')
  tell('dealroom.chat.alerts.sendError', failureText(sent, refusal))
}

const tell = (
  title: 'common.error' | 'dealroom.chat.alerts.limitTitle' | 'dealroom.chat.alerts.sendError',
  text: string,
) => void showDialog({ title: t(title), text })
