import { type DealEventEntry } from '../messages/dealMessage'

/** Whether the step waits for an answer. */
export const isProposal = ({ action }: { action: string }): boolean => action === 'PROPOSED' || action === 'COUNTERED'

export const isMessageFromUser = ({ senderId }: { senderId: number | null }, userId: number): boolean =>
  senderId !== null && senderId === userId

type Entries = readonly DealEventEntry[]

const isOpenBid = ({ event }: DealEventEntry) => isProposal(event) && event.amount > 0 && event.bidId !== null

const isOpenDate = ({ event }: DealEventEntry) => isProposal(event) && event.proposedDate !== null

/** The newest proposal of its kind; null if there is none, or if it is the viewer's own. */
function findToAnswer(entries: Entries, isOpen: (entry: DealEventEntry) => boolean, viewerId: number) {
  const newest = entries.findLast(isOpen)
  return newest && !isMessageFromUser(newest, viewerId) ? newest : null
}

/** The price that the viewer can answer. All lists here begin with the oldest. */
export const findLatestActionableBidEvent = (bids: Entries, viewerId: number): DealEventEntry | null =>
  findToAnswer(bids, isOpenBid, viewerId)

/** The date that the viewer can answer. */
export const findLatestActionableAppointmentEvent = (dates: Entries, viewerId: number): DealEventEntry | null =>
  findToAnswer(dates, isOpenDate, viewerId)

/** The newest proposed date, by either side. */
export const findLatestPendingAppointmentEntry = (dates: Entries): DealEventEntry | null =>
  dates.findLast(isOpenDate) ?? null

const ACCEPTING_NOTE = /akceptuję twoją cenę|akceptuje twoja cene|ostateczne potw/i

export type FinalAcceptance = { amount: number; buyerId: number | null; bidId: number | null }

/** The buyer has accepted the owner's price, and the owner still has to close the sale. Null otherwise. */
export function detectBuyerFinalPriceAcceptance(bids: Entries): FinalAcceptance | null {
  const [offered, taken] = bids.slice(-2)
  if (!offered || !taken || offered.senderId === taken.senderId) return null
  const { event } = taken
  const isSamePrice = event.amount > 0 && Math.round(event.amount) === Math.round(offered.event.amount)
  const isTaken = event.action === 'COUNTERED' && isSamePrice && ACCEPTING_NOTE.test(event.note)
  if (!event.isFinalAcceptance && !isTaken) return null
  return { amount: Math.round(event.amount), buyerId: taken.senderId, bidId: event.bidId }
}
