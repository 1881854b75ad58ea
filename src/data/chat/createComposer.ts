import { create } from 'zustand'

import { isSameUser, onUserChange, useAuthStore } from '@/core/session'
import { type FormFile } from '@/platform/http'
import { haptic } from '@/platform/haptics'

import { type Sent } from './sendText'

/** The size is 0 where the device doesn't say. */
export type PickedFile = FormFile & { size: number }

type Writing = {
  draft: string
  /** Waits to be sent. */
  file: PickedFile | null
  /** Something is on its way that everything else has to wait for. */
  isSending: boolean
}

const nothing: Writing = { draft: '', file: null, isSending: false }

/**
 * What the user is writing in all chats of one kind, by the chat's id: a draft and whatever is on its way stay with
 * theirs whatever chat is open. A file always keeps the next message waiting; a text only where `isOneByOne`.
 */
export function createComposer({ isOneByOne = false } = {}) {
  const useStore = create<Readonly<Record<number, Writing>>>()(() => ({}))
  onUserChange(() => useStore.setState({}, true))

  const get = (chatId: number) => useStore.getState()[chatId] ?? nothing
  const change = (chatId: number, writing: Partial<Writing>) =>
    useStore.setState({ [chatId]: { ...get(chatId), ...writing } })

  return {
    useComposer: (chatId: number) => useStore(chats => chats[chatId] ?? nothing),
    get,
    change,
    /**
     * What can't be sent goes back into the field, before what was typed meanwhile; a file stays where it is. Both leave it
     * should they arrive after all. Null when there was nothing to send, and when its author has gone.
     */
    send: async (chatId: number, tell: (text: string) => Promise<Sent>) => {
      const { draft, file, isSending } = get(chatId)
      const text = draft.trim()
      if (isSending || (!text && !file)) return null
      const { user } = useAuthStore.getState()
      const keepsWaiting = isOneByOne || file !== null
      change(chatId, { draft: '', isSending: keepsWaiting })
      haptic('medium')
      const sent = await tell(text)
      if (!isSameUser(user?.id)) return null
      if (keepsWaiting) change(chatId, { isSending: false })
      if (!sent.ok) {
        change(chatId, { draft: [text, get(chatId).draft].filter(Boolean).join('\n') })
        void sent.arrival?.then(() => {
          const now = get(chatId)
          const lines = `\n${now.draft}\n`
          if (text) change(chatId, { draft: lines.replace(`\n${text}\n`, '\n').slice(1, -1) })
          if (now.file === file) change(chatId, { file: null })
        })
      } else if (file) change(chatId, { file: null })
      return sent
    },
  }
}
