import { isUnanswered, type Result } from '@/core/api'
import { currentSession, requestIdempotent, signedOut } from '@/core/query'
import { invalidateListing } from '@/data/listing'
import { type DealAction, isLatestAction } from '@/domain/deals'

import { refetchDeal } from './dealChat'
import { fetchDealMessages } from './dealMessages'
import { getCachedDeals } from './deals'
import { DEALS_PATH } from './keys'

/** One step of the negotiation. The chat shows the result after a `refetchDeal`. */
export async function sendDealAction(dealId: number, action: DealAction): Promise<Result> {
  const session = currentSession()
  if (!session) return signedOut
  // Services read a bid's comment from either field.
  const note = action.type.startsWith('BID') ? { note: action.message } : {}
  const find = async () => {
    const chat = await fetchDealMessages(dealId, session)
    if (!chat.ok) return undefined
    return isLatestAction(action, chat.value.messages, session.userId) ? chat.value : null
  }
  const call = { method: 'POST', body: { ...action, ...note }, find } as const
  const answer = await requestIdempotent<unknown>(`${DEALS_PATH}/${dealId}/actions`, call, session)
  if (!answer.ok && !isUnanswered(answer)) refetchAfterRefusal(dealId)
  return answer
}

/** A refusal mostly means that the screen is stale: the other side has answered, or the home is sold. */
function refetchAfterRefusal(dealId: number) {
  void refetchDeal(dealId)
  const offerId = getCachedDeals().find(({ id }) => id === dealId)?.offerId
  if (offerId) invalidateListing(offerId)
}
