import { create } from 'zustand'

import { isSameUser, onUserChange, useAuthStore } from '@/core/session'
import { haptic } from '@/platform/haptics'
import { type FormFile } from '@/platform/http'

import { type Sent } from './sendText'

/** `size` is 0 if the device doesn't report it. */
export type PickedFile = FormFile & { size: number }

type Writing = {
  draft: string
  /** Attached, but not sent yet. */
  file: PickedFile | null
  /** The next message has to wait until the current one is sent. */
  isSending: boolean
}

const nothing: Writing = { draft: '', file: null, isSending: false }

/**
 * Drafts and attachments of all chats of one kind, by chat id, so that they survive a change of chat. The next message
 * waits while a file is being sent; after a text only if `isOneByOne`.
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
     * After a failure the text returns to the field, before what was typed meanwhile, and the file stays. Both are
     * removed if the message arrives after all. Null if there was nothing to send, another message was still being
     * sent, or the user has changed.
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
