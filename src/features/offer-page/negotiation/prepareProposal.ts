import { type Failure, isUnanswered } from '@/core/api'
import { formatDate } from '@/core/dates'
import { t } from '@/core/i18n'
import { currentSession } from '@/core/query'
import { findOfferDeal, openDeal } from '@/data/deals'
import { type NegotiationHistoryEntry, readUncheckedHistory } from '@/domain/deals'
import { formatNumber } from '@/domain/polishNumber'

import { nextStep } from './nextStep'

export type Entity = 'BID' | 'APPOINTMENT'

/** The initial data of the dialog for a price or a date. */
export type Talk = {
  dealId: number
  history: readonly NegotiationHistoryEntry[]
  /** The owner's proposal that is to be answered. */
  answered: { id: number; amount: number } | null
}

/** Explains why nothing can be proposed now, or what has failed. */
type Notice = { title: string; text: string }

/** Finds or opens the deal room for the buyer's proposal. */
export async function prepareProposal(offerId: number, entity: Entity, ownerName: string): Promise<Talk | Notice> {
  // Looks at the history first, because an answer to the owner mustn't be sent as a new proposal.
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
