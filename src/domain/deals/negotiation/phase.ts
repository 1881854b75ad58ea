import { memoizeOne, memoizeWeak } from '@/core/memo'

import { type Deal } from '../deal/deal'
import { dealEventEntries, type DealMessage } from '../messages/dealMessage'
import { findAcceptedAppointment } from './appointmentTalk'
import { isSoldToAnother } from './closedSale'
import { isSaleClosed } from './negotiation'
import { isProposal } from './proposals'

/** "active": a price or a visit is agreed; "finalized": the home is sold, to this buyer or to another. */
export type DealPhase = 'started' | 'active' | 'finalized'

export function classifyDealPhaseFromMessages(
  messages: readonly DealMessage[],
  deal: Pick<Deal, 'status' | 'ownerId'>,
): DealPhase {
  if (isSoldToAnother(deal.status) || isSaleClosed(messages, deal)) return 'finalized'
  return dealEventEntries(messages).some(({ event }) => event.action === 'ACCEPTED') ? 'active' : 'started'
}

/** When the agreed visit takes place, in UTC; null for none. */
export const getAcceptedPresentationIso = (messages: readonly DealMessage[]): string | null =>
  findAcceptedAppointment(dealEventEntries(messages))?.event.proposedDate ?? null

/** Whether the newest step is a proposal by the other side. False once the deal is over. */
export function needsReactionFromMessages(
  messages: readonly DealMessage[],
  deal: Pick<Deal, 'status' | 'ownerId'>,
  viewerId: number,
): boolean {
  const newest = dealEventEntries(messages).at(-1)
  const isOthers = newest !== undefined && newest.senderId !== null && newest.senderId !== viewerId
  return isOthers && isProposal(newest.event) && classifyDealPhaseFromMessages(messages, deal) !== 'finalized'
}

/** `messages` is undefined until they are loaded. */
export const dealNeedsAttention = (
  deal: Deal,
  messages: readonly DealMessage[] | undefined,
  viewerId: number,
): boolean => deal.unread > 0 || (messages !== undefined && needsReactionFromMessages(messages, deal, viewerId))

/** State of a deal for its viewer. */
export type DealStanding = {
  phase: DealPhase
  /** Time of the agreed visit in UTC, which may be in the past; null for none. */
  visitIso: string | null
  needsAttention: boolean
}

type Messages = readonly DealMessage[] | undefined

const standingOf = memoizeWeak((deal: Deal) =>
  memoizeOne((messages: Messages, viewerId: number): DealStanding => ({
    phase: classifyDealPhaseFromMessages(messages ?? [], deal),
    visitIso: isSoldToAnother(deal.status) ? null : getAcceptedPresentationIso(messages ?? []),
    needsAttention: dealNeedsAttention(deal, messages, viewerId),
  })),
)

/** Memoized for each deal, because lists and counters call it at every poll. */
export const getDealStanding = (deal: Deal, messages: Messages, viewerId: number): DealStanding =>
  standingOf(deal)(messages, viewerId)
