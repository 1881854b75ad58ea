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

import { type ChatMessage } from './shareChatRows'
import { sendOptimistically } from './sendOptimistically'

type Sending<Message> = {
  /** Of the chat's messages. */
  path: string
  /** Of the open chat, among the user's own queries. */
  key: QueryKey
  text: string
  read: (message: unknown) => Message | null
  /** Of its author. */
  session?: UserSession | null
}

let latestId = 0

/** For a message that the service doesn't know yet: below 0, and never the same twice. */
function nextLocalId(): number {
  latestId = Math.min(latestId - 1, -Date.now())
  return latestId
}

/** `arrival` ends when a message without an answer shows up in its chat after all. */
export type Sent<Message = unknown> = Result<Message | null> & { arrival?: Promise<void> }

/** The bubble is there at once. After a failure it is gone, and the caller gives the text back to its author. */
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
        // It may still come.
        return message && { message }
      }
      const readSent = (answer: unknown) => ({ message: read(asRecord(answer).message) })
      const call = { method: 'POST', body: { content }, read: readSent, find } as const
      const answer = await requestIdempotent<{ message: Message | null }>(path, call, session)
      return answer.ok ? { ok: true, value: answer.value.message } : answer
    },
  })
  if (sent.ok || !mayHaveSucceeded(sent)) return sent
  // The same words are another message then.
  return { ...sent, arrival: until(queryKey, hasArrived).then(() => forgetIdempotencyKeys(path)) }
}

/** Looks at each answer of the query, for as long as somebody keeps it. */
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
