import { type UserRow } from '../../accounts/store'
import { requireNotBlocked } from '../../blocks/hasBlocked'
import { type Db } from '../../lib/database'
import { httpErrors } from '../../lib/httpErrors'
import { type Service } from '../../lib/service'
import { nullable, oneOf, read, text } from '../../lib/validation'
import { findListing } from '../../listings/store'
import { addMessage } from '../messages'
import { type DealRow, isOver, isParty, otherSide } from '../store'
import { answerDate, proposeDate } from './dates'
import { contentOf } from './events'
import { answerPrice, mayAccept, proposePrice } from './prices'
import { isWaiting, proposalsOf, proposalToAnswer } from './turns'

const ACTS = {
  BID_PROPOSE: proposePrice,
  BID_RESPOND: answerPrice,
  APPOINTMENT_PROPOSE: proposeDate,
  APPOINTMENT_RESPOND: answerDate,
}

/** Carries out a proposal or an answer to one, and posts it in the chat. */
export function applyDealAction(service: Service, user: UserRow, deal: DealRow, body: Record<string, unknown>) {
  const { type, message: note } = read(body, {
    type: oneOf(Object.keys(ACTS) as (keyof typeof ACTS)[]),
    message: nullable(text({ max: 2000 })),
  })
  if (isOver(deal)) throw httpErrors.conflict('Ta transakcja jest zamknięta.')
  requireAvailableHome(service.db, deal)
  requireNotBlocked(service.db, user, otherSide(deal, user.id))
  const event = ACTS[type](service, user, deal, body)
  return { event, message: addMessage(service, deal, user, contentOf(event, note)) }
}

/** Throws if the home is no longer available. */
export function requireAvailableHome(db: Db, deal: DealRow): void {
  if (!isHomeGone(db, deal)) return
  const isTakenDown = findListing(db, deal.listingId!)!.publishedAt === null
  throw httpErrors.conflict(
    isTakenDown ? 'Moderator zdjął tę ofertę z rynku: negocjacje są wstrzymane.' : 'Ta oferta jest zamknięta.',
  )
}

/** Sold, or taken down by a moderator. If the owner has only withdrawn the listing, proposals can still be answered. */
const isHomeGone = (db: Db, { listingId }: DealRow) =>
  db.one("SELECT 1 FROM listings WHERE id = ? AND (state = 'SOLD' OR publishedAt IS NULL)", listingId) !== undefined

/** The state of the negotiation for this user: who has to answer, and what. */
export function negotiationOf(db: Db, deal: DealRow, userId: number) {
  const isOn = isParty(deal, userId) && !isOver(deal) && !isHomeGone(db, deal)
  const bids = isOn && deal.status === 'INITIATED' ? proposalsOf(db, 'dealBids', deal.id) : []
  const dates = isOn ? proposalsOf(db, 'dealAppointments', deal.id) : []
  const bid = proposalToAnswer(bids, userId)
  return {
    dealStatus: deal.status,
    waitingOnOtherBid: isWaiting(bids, userId),
    waitingOnOtherAppointment: isWaiting(dates, userId),
    respondToBidId: bid?.id ?? null,
    respondToBidAmount: bid?.amount ?? null,
    respondToBidSenderId: bid?.senderId ?? null,
    // If false, the user can only make a counter-offer.
    mayAcceptBid: bid !== undefined && mayAccept(deal, bid, userId),
  }
}
