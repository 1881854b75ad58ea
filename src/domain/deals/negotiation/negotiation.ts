import { type Deal } from '../deal/deal'
import { type DealChat } from '../messages/dealChat'
import { type DealEventEntity } from '../messages/dealEvents'
import { dealEventEntries, type DealEventEntry, type DealMessage, hasOnlyWords } from '../messages/dealMessage'
import { type AppointmentTalk, deriveAppointmentTalk } from './appointmentTalk'
import { isDealSaleFinalizedMessage, isFinalStatus, isSoldToAnother } from './closedSale'
import { derivePriceTalk, type PriceTalk } from './priceTalk'

/** Where both sides stand, as the viewer sees it. In a finalized deal it is nobody's turn. */
export type Negotiation = {
  isFinalized: boolean
  /** When the sale was closed, in ms; null if unknown. */
  finalizedAt: number | null
  /** Proposals can still be read, but no longer count. */
  isSoldToAnother: boolean
} & PriceTalk &
  AppointmentTalk

/** `deal` may load after its chat; until then the owner is unknown. */
type NegotiationFacts = { chat: DealChat | undefined; deal: Deal | undefined; viewerId: number }

const noMessages: readonly DealMessage[] = []

export function deriveNegotiation({ chat, deal, viewerId }: NegotiationFacts): Negotiation {
  const { messages = noMessages, negotiation: snapshot } = chat ?? {}
  // The chat may have a newer status than the list of deals.
  const statuses = [deal?.status, snapshot?.dealStatus]
  const hasOtherBuyer = statuses.some(isSoldToAnother)
  const isFinalized = !hasOtherBuyer && (statuses.some(isFinalStatus) || (!snapshot && isSaleClosed(messages, deal)))

  const entries = dealEventEntries(messages, snapshot ? undefined : deal)
  const [bidEntries, appointmentEntries] = [entriesOf('BID', entries), entriesOf('APPOINTMENT', entries)]
  const facts = { snapshot, deal, viewerId, isOver: isFinalized || hasOtherBuyer }
  return {
    isFinalized,
    finalizedAt: isFinalized ? findClosingTime(messages, bidEntries, deal) : null,
    isSoldToAnother: hasOtherBuyer,
    ...derivePriceTalk(hasOtherBuyer ? [] : bidEntries, facts),
    ...deriveAppointmentTalk(hasOtherBuyer ? [] : appointmentEntries, facts),
    bidEntries,
    appointmentEntries,
  }
}

const entriesOf = (entity: DealEventEntity, entries: readonly DealEventEntry[]) =>
  entries.filter(({ event }) => event.entity === entity)

type Owned = Pick<Deal, 'status' | 'ownerId'>

/**
 * Decided by the deal's status. Without one, only messages by the listing's owner count, because anybody can write the
 * same.
 */
export const isSaleClosed = (messages: readonly DealMessage[], deal: Owned | undefined): boolean =>
  isFinalStatus(deal?.status) || (hasOnlyWords(messages, deal) && findClosingNote(messages, deal) !== undefined)

/** The message with which the owner closed the sale. */
export const findClosingNote = (messages: readonly DealMessage[], deal: Pick<Deal, 'ownerId'> | undefined) =>
  messages.findLast(
    ({ senderId, text }) => senderId !== null && senderId === deal?.ownerId && isDealSaleFinalizedMessage(text),
  )

function findClosingTime(
  messages: readonly DealMessage[],
  bids: readonly DealEventEntry[],
  deal: Owned | undefined,
): number | null {
  const accepted = bids.findLast(({ event }) => event.action === 'ACCEPTED')
  return Math.max(findClosingNote(messages, deal)?.createdAt ?? 0, accepted?.createdAt ?? 0) || null
}
