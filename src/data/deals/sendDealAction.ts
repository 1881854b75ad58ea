import { isUnanswered, type Result } from '@/core/api'
import { currentSession, requestOnce, signedOut } from '@/core/query'
import { tellListingChanged } from '@/data/listing'
import { type DealAction, isLastWord } from '@/domain/deals'

import { reloadDeal } from './dealChat'
import { loadDealMessages } from './dealMessages'
import { knownDeals } from './deals'
import { DEALS_PATH } from './keys'

/** One step of the negotiation. The chat shows what the service made of it after a `reloadDeal`. */
export async function sendDealAction(dealId: number, action: DealAction): Promise<Result> {
  const session = currentSession()
  if (!session) return signedOut
  // A bid has its comment under both names.
  const note = action.type.startsWith('BID') ? { note: action.message } : {}
  const find = async () => {
    const chat = await loadDealMessages(dealId, session)
    if (!chat.ok) return undefined
    return isLastWord(action, chat.value.messages, session.userId) ? chat.value : null
  }
  const call = { method: 'POST', body: { ...action, ...note }, find } as const
  const answer = await requestOnce<unknown>(`${DEALS_PATH}/${dealId}/actions`, call, session)
  if (!answer.ok && !isUnanswered(answer)) lookAgain(dealId)
  return answer
}

/** Whoever is refused mostly sees an older state: the other side has answered, or the home is sold. */
function lookAgain(dealId: number) {
  void reloadDeal(dealId)
  const offerId = knownDeals().find(({ id }) => id === dealId)?.offerId
  if (offerId) tellListingChanged(offerId)
}
