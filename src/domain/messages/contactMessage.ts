import { asRecord, isRecord, readId, readText, readTime } from '@/core/read'

import { type MessageParts, parseContactMessageParts } from './contactAttachments'
import { parseContactReactions, type Reactions } from './reactions'

export type ContactMessage = MessageParts & {
  /** React key of the row. A stored message keeps the key of its optimistic copy. */
  key: string
  /** Negative until the service has stored the message. */
  id: number
  senderId: number | null
  /** In ms; 0 if missing. */
  createdAt: number
  /** Read by the other side. */
  isRead: boolean
  reactions: Reactions
}

export type ContactChat = { messages: readonly ContactMessage[]; isPeerTyping: boolean }

export function readContactMessage(json: unknown): ContactMessage | null {
  if (!isRecord(json)) return null
  const senderId = readId(json.senderId)
  const createdAt = readTime(json.createdAt)
  return {
    key: readText(json.id) || `${createdAt}-${senderId}`,
    id: readId(json.id) ?? 0,
    senderId,
    ...parseContactMessageParts(typeof json.content === 'string' ? json.content : '', json.attachment),
    createdAt,
    isRead: json.isRead === true,
    reactions: parseContactReactions(json.reactions),
  }
}

/** Null if the response has no list of messages. */
export function readContactChat(answer: unknown): ContactChat | null {
  const { messages, isTyping } = asRecord(answer)
  if (!Array.isArray(messages)) return null
  return {
    messages: messages.map(readContactMessage).filter(message => message !== null),
    isPeerTyping: isTyping === true,
  }
}
