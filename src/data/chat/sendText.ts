import { type QueryKey } from '@tanstack/react-query'

import { isUnanswered, type Result } from '@/core/api'
import { currentSession, signedOut, userAnswer, userKey } from '@/core/query'
import { asRecord } from '@/core/read'

import { type ChatMessage } from './keepChat'
import { noteArrival, postText } from './postText'
import { sendAtOnce } from './sendAtOnce'

type Sending<Message> = {
  /** Of the chat's messages. */
  path: string
  /** Of the open chat, among the user's own queries. */
  key: QueryKey
  text: string
  read: (message: unknown) => Message | null
}

let latestId = 0

/** For a message that the service doesn't know yet: below 0, and never the same twice. */
function nextLocalId(): number {
  latestId = Math.min(latestId - 1, -Date.now())
  return latestId
}

/** The bubble is there at once. After a failure it is gone, and the caller gives the text back to its author. */
export async function sendText<Message extends ChatMessage>(
  sending: Sending<Message>,
): Promise<Result<Message | null>> {
  const { path, key, text, read } = sending
  const session = currentSession()
  if (!session) return signedOut
  const content = text.trim()
  const id = nextLocalId()
  const chat = userAnswer(...key)
  const written = { senderId: session.userId, content, createdAt: new Date().toISOString() }
  const sent = await sendAtOnce({
    key: userKey(session.userId, ...key),
    local: { ...read(written)!, id, key: String(id) },
    tell: async () => {
      const answer = await postText(path, content, id)
      if (answer.ok) return { ...answer, value: read(asRecord(answer.value).message) }
      // Only the answer may be lost: then the message is in the chat.
      if (isUnanswered(answer)) await chat.renew()
      return answer
    },
  })
  if (sent.ok) noteArrival(path, content)
  return sent
}
