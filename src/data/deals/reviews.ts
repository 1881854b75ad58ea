import { type Result } from '@/core/api'
import { currentSession, requestAsUser } from '@/core/query'
import { DEAL_REVIEW_PREFIX, type DealReview } from '@/domain/deals'

import { postDealroomTextMessage } from './dealChat'

const PATHS = ['/api/reviews', '/api/reviews/submit']

const GIVEN_ALREADY = /already (given|reviewed|rated|submitted)|już (wystawi|oceni|dodał)/i

/** What the user thinks of the other side of a closed deal. One that was given before counts as given, too. */
export async function sendDealReview(review: DealReview): Promise<Result> {
  const addresses = PATHS.map(path => ({ path, method: 'POST' as const, body: review }))
  const session = currentSession()
  const answer = await requestAsUser(addresses)
  if (answer.ok) {
    // Only its echo in the chat tells the other side's app.
    void postDealroomTextMessage(review.dealId, DEAL_REVIEW_PREFIX + JSON.stringify(review), session)
    return answer
  }
  const isGiven = answer.status === 409 || answer.code === 'ALREADY_REVIEWED' || GIVEN_ALREADY.test(answer.text ?? '')
  return isGiven ? { ok: true, value: null } : answer
}
