import { request, type Request } from '@/core/api'
import { asRecord, readText } from '@/core/read'
import { onUserChange } from '@/core/session'

import { type ChatAnswer, mergeMessages } from './mergeMessages'

export const CHAT_POLL_MS = 2500

/** A poll that hangs would hold up those after it. */
const TIMEOUT_MS = 15_000

type Asking<Chat> = Pick<Request<never>, 'token' | 'signal' | 'headers'> & {
  /** Null for what is no chat. */
  read: (answer: ChatAnswer) => Chat | null
  /** The user has it before them: a moment in the address tells the service, and leads past every cache. */
  isOpen?: boolean
}

/** By their paths. */
const latest = new Map<string, ChatAnswer>()
onUserChange(() => latest.clear())

/** Names the state in which the app has the chat: as long as it doesn't change, its messages aren't sent again. */
export function fetchChat<Chat>(path: string, { read, isOpen, ...asking }: Asking<Chat>) {
  const before = latest.get(path)
  const moment = isOpen ? `t=${Date.now()}&` : ''
  return request(`${path}?${moment}state=${readText(before?.state)}`, {
    ...asking,
    timeoutMs: TIMEOUT_MS,
    read: data => {
      const answer = mergeMessages(before, asRecord(data))
      const chat = read(answer)
      if (chat) latest.set(path, answer)
      return chat
    },
  })
}
