import { isUnanswered, type Result } from '@/core/api'
import { currentSession, requestAsUser, signedOut } from '@/core/query'
import { tellListingChanged } from '@/data/listing'
import { type DealAction, isLastWord } from '@/domain/deals'

import { reloadDeal } from './dealChat'
import { loadDealMessages } from './dealMessages'
import { knownDeals } from './deals'
import { DEALS_PATH } from './keys'

/** Deals with a step whose answer got lost: it may have arrived all the same. */
const doubtful = new Set<number>()

/**
 * One step of the negotiation. The chat shows what the service made of it after a `reloadDeal`. Where an answer got
 * lost, the chat is looked at before the step is sent again: a second one would be refused, or count twice.
 */
export async function sendDealAction(dealId: number, action: DealAction): Promise<Result> {
  if (doubtful.has(dealId)) {
    const arrived = await hasArrived(dealId, action)
    if (!arrived.ok || arrived.value) return arrived
  }
  // A bid has its comment under both names.
  const note = action.type.startsWith('BID') ? { note: action.message } : {}
  const answer = await requestAsUser(`${DEALS_PATH}/${dealId}/actions`, {
    method: 'POST',
    // Networks send a call again by themselves: by its name the service doesn't take it for a second step.
    headers: { 'Idempotency-Key': `${dealId}-${Date.now()}` },
    body: { ...action, ...note },
  })
  if (answer.ok || !isUnanswered(answer)) {
    doubtful.delete(dealId)
    if (!answer.ok) lookAgain(dealId)
    return answer
  }
  doubtful.add(dealId)
  const arrived = await hasArrived(dealId, action)
  return arrived.ok && arrived.value ? arrived : answer
}

/** Whoever is refused mostly sees an older state: the other side has answered, or the home is sold. */
function lookAgain(dealId: number) {
  void reloadDeal(dealId)
  const offerId = knownDeals().find(({ id }) => id === dealId)?.offerId
  if (offerId) tellListingChanged(offerId)
}

async function hasArrived(dealId: number, action: DealAction): Promise<Result<boolean>> {
  const session = currentSession()
  if (!session) return signedOut
  const chat = await loadDealMessages(dealId, session)
  return chat.ok ? { ok: true, value: isLastWord(action, chat.value.messages, session.userId) } : chat
}
