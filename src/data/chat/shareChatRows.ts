import { shareIfEqual, shareRecordsById } from '@/core/query'

/** The fields that messages of all chats have. */
export type ChatMessage = {
  key: string
  id: number
  senderId: number | null
  text: string
  attachment: { url: string } | null
}
export type Chat<Message extends ChatMessage> = { messages: readonly Message[] }

/**
 * Structural sharing: unchanged messages keep their object identity, and rows their React keys, to avoid re-renders.
 */
export function shareChatRows<Message extends ChatMessage, Answer extends Chat<Message>>(
  earlier: Answer | undefined,
  answer: Answer,
): Answer {
  if (!earlier || earlier === answer) return answer
  const messages = shareRecordsById(earlier.messages, keepKeys(earlier.messages, answer.messages))
  // Fields that the response lacks keep their values.
  return shareIfEqual(earlier, { ...earlier, ...answer, messages })
}

function keepKeys<Message extends ChatMessage>(earlier: readonly Message[], messages: readonly Message[]) {
  const named = new Map(earlier.filter(({ id, key }) => id > 0 && key !== String(id)).map(({ id, key }) => [id, key]))
  return messages.map(message => {
    const key = named.get(message.id)
    return key === undefined ? message : { ...message, key }
  })
}
