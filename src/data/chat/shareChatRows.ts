import { shareIfEqual, shareRecordsById } from '@/core/query'

/** What all chats have in common. */
export type ChatMessage = {
  key: string
  id: number
  senderId: number | null
  text: string
  attachment: { url: string } | null
}
export type Chat<Message extends ChatMessage> = { messages: readonly Message[] }

/** Keeps the rows still: a message that says the same stays the same object, and its row keeps its name. */
export function shareChatRows<Message extends ChatMessage, Answer extends Chat<Message>>(
  earlier: Answer | undefined,
  answer: Answer,
): Answer {
  if (!earlier || earlier === answer) return answer
  const messages = shareRecordsById(earlier.messages, keepKeys(earlier.messages, answer.messages))
  // What an answer doesn't speak of stays as it was.
  return shareIfEqual(earlier, { ...earlier, ...answer, messages })
}

function keepKeys<Message extends ChatMessage>(earlier: readonly Message[], messages: readonly Message[]) {
  const named = new Map(earlier.filter(({ id, key }) => id > 0 && key !== String(id)).map(({ id, key }) => [id, key]))
  return messages.map(message => {
    const key = named.get(message.id)
    return key === undefined ? message : { ...message, key }
  })
}
