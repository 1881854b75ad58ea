import { type Result } from '@/core/api'
import { currentSession, requestIdempotent, signedOut } from '@/core/query'
import { DEAL_REVIEW_PREFIX, type DealReview, isMessageFromUser } from '@/domain/deals'

import { postDealroomTextMessage } from './dealChat'
import { fetchDealMessages } from './dealMessages'

const GIVEN_ALREADY = /already (given|reviewed|rated|submitted)|już (wystawi|oceni|dodał)/i

/** Reviews the other side of a closed deal. Succeeds if that was done before. */
export async function sendDealReview(review: DealReview): Promise<Result> {
  const session = currentSession()
  if (!session) return signedOut
  const find = async () => {
    const chat = await fetchDealMessages(review.dealId, session)
    if (!chat.ok) return undefined
    return chat.value.messages.find(message => message.review && isMessageFromUser(message, session.userId)) ?? null
  }
  const post = (path: string) => requestIdempotent<unknown>(path, { method: 'POST', body: review, find }, session)
  const first = await post('/api/reviews')
  const answer = !first.ok && first.kind === 'unknownPath' ? await post('/api/reviews/submit') : first
  if (answer.ok) {
    // The other side's app learns of the review only from this chat message.
    void postDealroomTextMessage(review.dealId, DEAL_REVIEW_PREFIX + JSON.stringify(review), session)
    return answer
  }
  const isGiven = answer.status === 409 || answer.code === 'ALREADY_REVIEWED' || GIVEN_ALREADY.test(answer.text ?? '')
  return isGiven ? { ok: true, value: null } : answer
}
