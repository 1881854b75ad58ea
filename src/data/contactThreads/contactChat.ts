import { type Result } from '@/core/api'
import { changeAtOnce, currentSession, requestAsUser, userKey, useUserQuery } from '@/core/query'
import { CHAT_POLL_MS, keepChat, loadChat, noteTyping, sendText } from '@/data/chat'
import {
  type ContactChat,
  type ContactMessage,
  readContactChat,
  readContactMessage,
  type Tapback,
  withReaction,
} from '@/domain/messages'

import { noteThreadRead, THREADS_PATH } from './threads'

const keyOf = (threadId: number) => ['contactChat', threadId]
const messagesPath = (threadId: number) => `${THREADS_PATH}/${threadId}/messages`

/**
 * The open chat, with what is being sent. Asking marks its messages as read: only the chat's own page may use this, and
 * only while it has the focus.
 */
export const useContactChat = (threadId: number) =>
  useUserQuery({
    key: keyOf(threadId),
    load: async ({ token }, signal) => {
      const answer = await loadChat(messagesPath(threadId), { read: readContactChat, isOpen: true, token, signal })
      if (answer.ok) void noteThreadRead(threadId)
      return answer
    },
    everyMs: CHAT_POLL_MS,
    keepEqual: keepChat<ContactMessage, ContactChat>,
    enabled: threadId > 0,
  })

export const sendContactMessage = (threadId: number, text: string): Promise<Result<ContactMessage | null>> =>
  sendText({ path: messagesPath(threadId), key: keyOf(threadId), text, read: readContactMessage })

/** Null takes the user's reaction away. */
export async function setContactMessageReaction(
  threadId: number,
  message: ContactMessage,
  tapback: Tapback | null,
): Promise<Result> {
  const session = currentSession()
  const path = `${messagesPath(threadId)}/${message.id}/reaction`
  const tell = () => requestAsUser(path, { method: 'POST', body: { emoji: tapback } })
  if (!session) return tell()
  const { userId } = session
  const react = (chosen: Tapback | null) => (chat: ContactChat) => ({
    ...chat,
    messages: chat.messages.map(other =>
      other.id === message.id ? { ...other, reactions: withReaction(other.reactions, userId, chosen) } : other,
    ),
  })
  return changeAtOnce<ContactChat, unknown>({
    key: userKey(userId, ...keyOf(threadId)),
    tell,
    show: react(tapback),
    settle: react(tapback),
    undo: react(message.reactions[userId] ?? null),
  })
}

/** For every change of the draft. */
export const sendContactTyping = (threadId: number, draft: string) =>
  noteTyping(`${THREADS_PATH}/${threadId}/typing`, draft)
