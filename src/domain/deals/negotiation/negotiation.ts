import { type Deal } from '../deal/deal'
import { type DealChat } from '../messages/dealChat'
import { type DealEventEntity } from '../messages/dealEvents'
import { dealEventEntries, type DealEventEntry, type DealMessage, hasOnlyWords } from '../messages/dealMessage'
import { type AppointmentTalk, deriveAppointmentTalk } from './appointmentTalk'
import { isDealSaleFinalizedMessage, isFinalStatus, isSoldToAnother } from './closedSale'
import { derivePriceTalk, type PriceTalk } from './priceTalk'

/** Where both sides stand, as the viewer sees it. A finalized deal awaits nobody. */
export type Negotiation = {
  isFinalized: boolean
  /** When the sale was closed, in milliseconds; null where nobody knows. */
  finalizedAt: number | null
  /** What was proposed stays to be read, and nothing of it counts any more. */
  isSoldToAnother: boolean
} & PriceTalk &
  AppointmentTalk

/** Without the deal, which may come later than its chat, nobody is known to be the owner. */
type NegotiationFacts = { chat: DealChat | undefined; deal: Deal | undefined; viewerId: number }

const noMessages: readonly DealMessage[] = []

export function deriveNegotiation({ chat, deal, viewerId }: NegotiationFacts): Negotiation {
  const { messages = noMessages, negotiation: snapshot } = chat ?? {}
  // The chat hears of the end of a deal before the list of deals does.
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

/** By the deal's status; where it has none by the words of the listing's owner, which anybody else may write too. */
export const isSaleClosed = (messages: readonly DealMessage[], deal: Owned | undefined): boolean =>
  isFinalStatus(deal?.status) || (hasOnlyWords(messages, deal) && findClosingNote(messages, deal) !== undefined)

/** What the owner wrote to close the sale. */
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
