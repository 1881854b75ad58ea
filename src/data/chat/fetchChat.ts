import { request, type Request } from '@/core/api'
import { asRecord, readText } from '@/core/read'
import { onUserChange } from '@/core/session'

import { type ChatAnswer, mergeMessages } from './mergeMessages'

export const CHAT_POLL_MS = 2500

/** A hanging poll would delay those after it. */
const TIMEOUT_MS = 15_000

type ChatRequest<Chat> = Pick<Request<never>, 'token' | 'signal' | 'headers'> & {
  /** Null if the response is no chat. */
  read: (answer: ChatAnswer) => Chat | null
  /** The user sees the chat: `t=` in the URL lets the service mark messages as read, and bypasses caches. */
  isOpen?: boolean
}

/** Latest responses by path. */
const latest = new Map<string, ChatAnswer>()
onUserChange(() => latest.clear())

/** Sends the `state` of the cached chat. As long as it is the same, the service leaves out all messages. */
export function fetchChat<Chat>(path: string, { read, isOpen, ...call }: ChatRequest<Chat>) {
  const before = latest.get(path)
  const moment = isOpen ? `t=${Date.now()}&` : ''
  return request(`${path}?${moment}state=${readText(before?.state)}`, {
    ...call,
    timeoutMs: TIMEOUT_MS,
    read: data => {
      const answer = mergeMessages(before, asRecord(data))
      const chat = read(answer)
      if (chat) latest.set(path, answer)
      return chat
    },
  })
}
