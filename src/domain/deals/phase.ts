import { makeOnce } from '@/core/makeOnce'
import { oncePerRecord } from '@/core/oncePerRecord'

import { findAcceptedAppointment } from './appointmentTalk'
import { type Deal } from './deal'
import { dealEventEntries, type DealMessage } from './dealMessage'
import { isSaleClosed } from './negotiation'
import { isProposal } from './proposals'

/** "started": nothing is agreed; "active": a price or a visit is; "finalized": the sale is closed. */
export type DealPhase = 'started' | 'active' | 'finalized'

/** Steps that the service wrote, the oldest first. */
const stepsOf = (messages: readonly DealMessage[]) => dealEventEntries(messages).filter(({ event }) => !event.isOld)

export function classifyDealPhaseFromMessages(
  messages: readonly DealMessage[],
  deal: Pick<Deal, 'status' | 'ownerId'>,
): DealPhase {
  if (isSaleClosed(messages, deal)) return 'finalized'
  return stepsOf(messages).some(({ event }) => event.action === 'ACCEPTED') ? 'active' : 'started'
}

/** When the agreed visit takes place, in UTC; null for none. */
export const getAcceptedPresentationIso = (messages: readonly DealMessage[]): string | null =>
  findAcceptedAppointment(stepsOf(messages))?.event.proposedDate ?? null

/** Whether the newest step is a proposal of the other side. A finalized deal awaits nobody. */
export function needsReactionFromMessages(
  messages: readonly DealMessage[],
  deal: Pick<Deal, 'status' | 'ownerId'>,
  viewerId: number,
): boolean {
  const newest = stepsOf(messages).at(-1)
  const isOthers = newest !== undefined && newest.senderId !== null && newest.senderId !== viewerId
  return isOthers && isProposal(newest.event) && !isSaleClosed(messages, deal)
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

const standingOf = oncePerRecord((deal: Deal) =>
  makeOnce((messages: Messages, viewerId: number): DealStanding => ({
    phase: classifyDealPhaseFromMessages(messages ?? [], deal),
    visitIso: getAcceptedPresentationIso(messages ?? []),
    needsAttention: dealNeedsAttention(deal, messages, viewerId),
  })),
)

/** Lists and counters ask for it at every poll: it is worked out once for each state of a deal. */
export const getDealStanding = (deal: Deal, messages: Messages, viewerId: number): DealStanding =>
  standingOf(deal)(messages, viewerId)
