import { hashKey, type QueryKey } from '@tanstack/react-query'

import { mayHaveSucceeded, type Result } from '@/core/api'
import {
  currentSession,
  forgetIdempotencyKeys,
  queryClient,
  requestIdempotent,
  signedOut,
  userKey,
  type UserSession,
} from '@/core/query'
import { asRecord } from '@/core/read'

import { sendOptimistically } from './sendOptimistically'
import { type ChatMessage } from './shareChatRows'

type Sending<Message> = {
  /** Endpoint of the chat's messages. */
  path: string
  /** Query key of the open chat, without the user. */
  key: QueryKey
  text: string
  read: (message: unknown) => Message | null
  /** The author's. */
  session?: UserSession | null
}

let latestId = 0

/** Unique and negative, so that it can't be an id of the service. */
function nextLocalId(): number {
  latestId = Math.min(latestId - 1, -Date.now())
  return latestId
}

/** `arrival` resolves if a message without a response shows up in its chat after all. */
export type Sent<Message = unknown> = Result<Message | null> & { arrival?: Promise<void> }

/**
 * Optimistic: the message shows at once, and is removed after a failure. Then the caller gives the text back to the
 * author.
 */
export async function sendText<Message extends ChatMessage>(sending: Sending<Message>): Promise<Sent<Message>> {
  const { path, key, text, read, session = currentSession() } = sending
  if (!session) return signedOut
  const content = text.trim()
  const id = nextLocalId()
  const queryKey = userKey(session.userId, ...key)
  const written = { senderId: session.userId, content, createdAt: new Date().toISOString() }
  let hasArrived = () => false
  const sent = await sendOptimistically({
    key: queryKey,
    local: { ...read(written)!, id, key: String(id) },
    tell: async findArrived => {
      hasArrived = () => findArrived() !== undefined
      const find = async () => {
        await queryClient.invalidateQueries({ queryKey })
        const message = findArrived()
        // Undefined if not found, because the message may still arrive.
        return message && { message }
      }
      const readSent = (answer: unknown) => ({ message: read(asRecord(answer).message) })
      const call = { method: 'POST', body: { content }, read: readSent, find } as const
      const answer = await requestIdempotent<{ message: Message | null }>(path, call, session)
      return answer.ok ? { ok: true, value: answer.value.message } : answer
    },
  })
  if (sent.ok || !mayHaveSucceeded(sent)) return sent
  // From then on the same text is a new message, not a retry.
  return { ...sent, arrival: until(queryKey, hasArrived).then(() => forgetIdempotencyKeys(path)) }
}

/** Resolves when a response to the query makes `isTrue` true; never, if the query leaves the cache before. */
const until = (key: QueryKey, isTrue: () => boolean) =>
  new Promise<void>(resolve => {
    const stop = queryClient.getQueryCache().subscribe(({ query, type }) => {
      if (query.queryHash !== hashKey(key)) return
      if (type === 'removed') return stop()
      if (!isTrue()) return
      stop()
      resolve()
    })
  })
