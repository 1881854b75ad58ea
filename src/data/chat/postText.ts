import { isUnanswered } from '@/core/api'
import { requestAsUser } from '@/core/query'

/** For so long the same text to the same chat is a second try, not a second message. */
const SECOND_TRY_MS = 2 * 60_000

/** The last text that got no answer. The service may have taken it. */
let doubtful = { path: '', content: '', callId: '', at: 0 }

const isDoubtful = (path: string, content: string) => doubtful.path === path && doubtful.content === content

/** Sends a text. By the id of the call the service knows one that comes again, from here or from the network's own retry. */
export async function postText(path: string, content: string, id: number) {
  const isSecondTry = isDoubtful(path, content) && Date.now() - doubtful.at < SECOND_TRY_MS
  const callId = isSecondTry ? doubtful.callId : String(id)
  const headers = { 'Idempotency-Key': callId }
  const answer = await requestAsUser(path, { method: 'POST', headers, body: { content } })
  if (!answer.ok && isUnanswered(answer)) doubtful = { path, content, callId, at: Date.now() }
  return answer
}

/** It is in the chat: from now on the same text is another message. */
export function noteArrival(path: string, content: string) {
  if (isDoubtful(path, content)) doubtful.at = 0
}
