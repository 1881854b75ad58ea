import { create } from 'zustand'

import { currentSession } from '@/core/query'
import { onUserChange } from '@/core/session'
import { sendContactMessage } from '@/data/contactThreads'
import { haptic } from '@/platform/haptics'

type Writing = { draft: string; isSending: boolean }

/** By the id of the thread, so that a draft and a message on its way stay with theirs whatever chat is open. */
const useWritingStore = create<Readonly<Record<number, Writing>>>()(() => ({}))

onUserChange(() => useWritingStore.setState({}, true))

const nothing: Writing = { draft: '', isSending: false }

export const useWriting = (threadId: number): Writing => useWritingStore(threads => threads[threadId] ?? nothing)

const writingOf = (threadId: number) => useWritingStore.getState()[threadId] ?? nothing

export const setDraft = (threadId: number, draft: string) =>
  useWritingStore.setState({ [threadId]: { ...writingOf(threadId), draft } })

/** What can't be sent goes back into the field, before what was typed meanwhile. */
export async function sendDraft(threadId: number) {
  const { draft, isSending } = writingOf(threadId)
  const text = draft.trim()
  if (isSending || !text) return
  useWritingStore.setState({ [threadId]: { draft: '', isSending: true } })
  haptic('medium')
  const userId = currentSession()?.userId
  const sent = await sendContactMessage(threadId, text)
  // With its author the text has gone, too.
  if (currentSession()?.userId !== userId) return
  const typed = writingOf(threadId).draft
  useWritingStore.setState({
    [threadId]: { draft: sent.ok ? typed : [text, typed].filter(Boolean).join('\n'), isSending: false },
  })
}
