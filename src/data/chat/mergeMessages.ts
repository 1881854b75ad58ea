import { shareRecordsById } from '@/core/query/structuralSharing'
import { isRecord, type JsonRecord } from '@/core/read'

type LooseMessage = JsonRecord & { id: unknown }

export type ChatAnswer = JsonRecord & { messages?: readonly LooseMessage[] }

/**
 * An answer about a chat with the messages of the one before wherever they say the same: each is read once. The service
 * leaves out all of them when the chat is still in the state that the app has.
 */
export function mergeMessages(before: ChatAnswer | undefined, answer: JsonRecord): ChatAnswer {
  const isUnchanged = before?.state !== undefined && before.state === answer.state
  if (isUnchanged) return { ...answer, messages: before.messages }
  if (!Array.isArray(answer.messages)) return { ...answer, messages: undefined }
  const messages = answer.messages.filter(isRecord) as LooseMessage[]
  return { ...answer, messages: shareRecordsById(before?.messages, messages) }
}
