import { type Failure, isUnanswered } from '@/core/api'
import { formatDate } from '@/core/dates'
import { t } from '@/core/i18n'
import { currentSession } from '@/core/query'
import { findOfferDeal, openDeal } from '@/data/deals'
import { type NegotiationHistoryEntry, readUncheckedHistory } from '@/domain/deals'
import { formatNumber } from '@/domain/polishNumber'

import { nextStep } from './nextStep'

export type Entity = 'BID' | 'APPOINTMENT'

/** What the dialog for a price or a date begins with. */
export type Talk = {
  dealId: number
  history: readonly NegotiationHistoryEntry[]
  /** The proposal of the other side that is to be answered. */
  answered: { id: number; amount: number } | null
}

/** Why there is nothing to propose now, or why it can't be done. */
type Notice = { title: string; text: string }

/** Has the deal room ready in which the buyer proposes something. */
export async function startTalk(offerId: number, entity: Entity, ownerName: string): Promise<Talk | Notice> {
  // What was said before decides: an answer to the owner must not go out as a new proposal.
  const found = await findOfferDeal(offerId)
  if (!found.ok) return explainFailure(found)
  const opened = found.value ? { ok: true as const, value: found.value.deal.id } : await openDeal(offerId)
  if (!opened.ok) return explainFailure(opened)

  const history = readUncheckedHistory(found.value?.chat.messages ?? [], entity)
  const isBid = entity === 'BID'
  const viewerId = currentSession()?.userId ?? 0
  const step = nextStep({ history, idName: isBid ? 'bidId' : 'appointmentId', viewerId })
  const talk: Talk = { dealId: opened.value, history, answered: null }
  if (step.kind === 'propose') return talk
  if (step.kind === 'answer') return { ...talk, answered: { id: step.id, amount: step.entry.amount } }
  if (step.kind === 'agreed') {
    const { amount, proposedDate } = step.entry
    const facts = { amount: formatNumber(amount), date: formatDate(proposedDate, 'dayAndTime') ?? '-' }
    return explain(isBid ? 'bidAccepted' : 'appointmentAccepted', facts)
  }
  return explain(isBid ? 'bidPending' : 'appointmentPending', { owner: ownerName })
}

type Reason = 'bidPending' | 'bidAccepted' | 'appointmentPending' | 'appointmentAccepted'

const explain = (reason: Reason, params: Record<string, string>): Notice => ({
  title: t(`offer.detail.alerts.${reason}Title`),
  text: t(`offer.detail.alerts.${reason}Body`, params),
})

function explainFailure(failure: Failure): Notice {
  const { kind, text } = failure
  const isLost = isUnanswered(failure)
  const reason = isLost ? 'connectionError' : kind === 'signedOut' ? 'loginToNegotiate' : 'dealroomOpenFailed'
  return { title: t('common.appName'), text: (!isLost && text) || t(`offer.detail.alerts.${reason}`) }
}
