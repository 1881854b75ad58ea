import { memoizeOne, memoizeWeak } from '@/core/memo'

import { type Deal } from '../deal/deal'
import { dealEventEntries, type DealMessage } from '../messages/dealMessage'
import { findAcceptedAppointment } from './appointmentTalk'
import { isSoldToAnother } from './closedSale'
import { isSaleClosed } from './negotiation'
import { isProposal } from './proposals'

/** "started": nothing is agreed; "active": a price or a visit is; "finalized": the home is sold, to this buyer or to another. */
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

/** Whether the newest step is a proposal of the other side. A deal that is over awaits nobody. */
export function needsReactionFromMessages(
  messages: readonly DealMessage[],
  deal: Pick<Deal, 'status' | 'ownerId'>,
  viewerId: number,
): boolean {
  const newest = dealEventEntries(messages).at(-1)
  const isOthers = newest !== undefined && newest.senderId !== null && newest.senderId !== viewerId
  return isOthers && isProposal(newest.event) && classifyDealPhaseFromMessages(messages, deal) !== 'finalized'
}

/** `messages` are missing while nobody has read them. */
export const dealNeedsAttention = (
  deal: Deal,
  messages: readonly DealMessage[] | undefined,
  viewerId: number,
): boolean => deal.unread > 0 || (messages !== undefined && needsReactionFromMessages(messages, deal, viewerId))

/** Where a deal stands for its viewer. */
export type DealStanding = {
  phase: DealPhase
  /** When the agreed visit takes place, in UTC; null for none. Whether it lies ahead, the clock tells. */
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

/** Lists and counters ask for it at every poll: it is worked out once for each state of a deal. */
export const getDealStanding = (deal: Deal, messages: Messages, viewerId: number): DealStanding =>
  standingOf(deal)(messages, viewerId)
