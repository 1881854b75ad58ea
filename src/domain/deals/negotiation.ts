import { isDealSaleFinalizedMessage, isFinalStatus } from './closedSale'
import { type Deal } from './deal'
import { type DealChat } from './dealChat'
import { dealEventEntries, type DealMessage } from './dealMessage'
import { type AppointmentTalk, deriveAppointmentTalk } from './appointmentTalk'
import { derivePriceTalk, type PriceTalk } from './priceTalk'

/** Where both sides stand, as the viewer sees it. A finalized deal awaits nobody. */
export type Negotiation = { isFinalized: boolean } & PriceTalk & AppointmentTalk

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
    ...derivePriceTalk(bidEntries, facts),
    ...deriveAppointmentTalk(appointmentEntries, facts),
  }
}

/** By the deal's status, or by the words of the listing's owner; anybody else may write them too. */
export const isSaleClosed = (
  messages: readonly DealMessage[],
  deal: Pick<Deal, 'status' | 'ownerId'> | undefined,
): boolean =>
  isFinalStatus(deal?.status) ||
  messages.some(
    ({ senderId, text }) => senderId !== null && senderId === deal?.ownerId && isDealSaleFinalizedMessage(text),
  )
