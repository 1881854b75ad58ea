import { shareRecordsById } from '@/core/query/structuralSharing'
import { isRecord, type JsonRecord } from '@/core/read'

type LooseMessage = JsonRecord & { id: unknown }

export type ChatAnswer = JsonRecord & { messages?: readonly LooseMessage[] }

/**
 * Merges a chat response with the one before: unchanged messages keep their object identity, so that each is parsed
 * once. The service sends no messages if the chat's `state` is the same.
 */
export function mergeMessages(before: ChatAnswer | undefined, answer: JsonRecord): ChatAnswer {
  const isUnchanged = before?.state !== undefined && before.state === answer.state
  if (isUnchanged) return { ...answer, messages: before.messages }
  if (!Array.isArray(answer.messages)) return { ...answer, messages: undefined }
  const messages = answer.messages.filter(isRecord) as LooseMessage[]
  return { ...answer, messages: shareRecordsById(before?.messages, messages) }
}
