import { type Result } from '@/core/api'
import { currentSession, optimisticUpdate, requestAsUser, userKey, useUserQuery } from '@/core/query'
import { CHAT_POLL_MS, fetchChat, sendText, sendTyping, shareChatRows } from '@/data/chat'
import {
  type ContactChat,
  type ContactMessage,
  readContactChat,
  readContactMessage,
  type Tapback,
  withReaction,
} from '@/domain/messages'

import { markThreadRead, THREADS_PATH } from './threads'

const keyOf = (threadId: number) => ['contactChat', threadId]
const messagesPath = (threadId: number) => `${THREADS_PATH}/${threadId}/messages`

/**
 * The open chat, with optimistic messages. Loading marks messages as read: only the chat's own page may use this, and
 * only while it has focus.
 */
export const useContactChat = (threadId: number) =>
  useUserQuery({
    key: keyOf(threadId),
    load: async ({ token }, signal) => {
      const answer = await fetchChat(messagesPath(threadId), { read: readContactChat, isOpen: true, token, signal })
      if (answer.ok) void markThreadRead(threadId)
      return answer
    },
    refetchInterval: CHAT_POLL_MS,
    structuralSharing: shareChatRows<ContactMessage, ContactChat>,
    enabled: threadId > 0,
  })

export const sendContactMessage = (threadId: number, text: string): Promise<Result<ContactMessage | null>> =>
  sendText({ path: messagesPath(threadId), key: keyOf(threadId), text, read: readContactMessage })

/** Null removes the user's reaction. */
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
  return optimisticUpdate<ContactChat, unknown>({
    key: userKey(userId, ...keyOf(threadId)),
    send: tell,
    apply: react(tapback),
    applyResponse: react(tapback),
    rollback: react(message.reactions[userId] ?? null),
  })
}

/** Call on every change of the draft. */
export const sendContactTyping = (threadId: number, draft: string) =>
  sendTyping(`${THREADS_PATH}/${threadId}/typing`, draft)
