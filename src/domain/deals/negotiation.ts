import { isDealSaleFinalizedMessage, isFinalStatus } from './closedSale'
import { type Deal } from './deal'
import { type DealChat } from './dealChat'
import { dealEventEntries, type DealEventEntry, type DealMessage } from './dealMessage'
import { type AppointmentTalk, deriveAppointmentTalk } from './appointmentTalk'
import { derivePriceTalk, type PriceTalk } from './priceTalk'

/** Where both sides stand, as the viewer sees it. A finalized deal awaits nobody. */
export type Negotiation = {
  isFinalized: boolean
  /** When the sale was closed, in milliseconds; null where nobody knows. */
  finalizedAt: number | null
} & PriceTalk &
  AppointmentTalk

/** Without the deal, which may come later than its chat, nobody is known to be the owner. */
export type NegotiationFacts = { chat: DealChat | undefined; deal: Deal | undefined; viewerId: number }

const noMessages: readonly DealMessage[] = []

export function deriveNegotiation({ chat, deal, viewerId }: NegotiationFacts): Negotiation {
  const messages = chat?.messages ?? noMessages
  const isFinalized = isSaleClosed(messages, deal)
  const entries = dealEventEntries(messages)
  const facts = { snapshot: chat?.negotiation, deal, viewerId, isFinalized }
  const bidEntries = entries.filter(({ event }) => event.entity === 'BID')
  const appointmentEntries = entries.filter(({ event }) => event.entity === 'APPOINTMENT')
  return {
    isFinalized,
    finalizedAt: isFinalized ? findClosingTime(messages, bidEntries, deal) : null,
    ...derivePriceTalk(bidEntries, facts),
    ...deriveAppointmentTalk(appointmentEntries, facts),
  }
}

type Owned = Pick<Deal, 'status' | 'ownerId'>

/** By the deal's status, or by the words of the listing's owner; anybody else may write them too. */
export const isSaleClosed = (messages: readonly DealMessage[], deal: Owned | undefined): boolean =>
  isFinalStatus(deal?.status) || findClosingWords(messages, deal) !== undefined

const findClosingWords = (messages: readonly DealMessage[], deal: Owned | undefined) =>
  messages.find(
    ({ senderId, text }) => senderId !== null && senderId === deal?.ownerId && isDealSaleFinalizedMessage(text),
  )

function findClosingTime(
  messages: readonly DealMessage[],
  bids: readonly DealEventEntry[],
  deal: Owned | undefined,
): number | null {
  const accepted = bids.findLast(({ event }) => event.action === 'ACCEPTED')
  return findClosingWords(messages, deal)?.createdAt || accepted?.createdAt || null
}
