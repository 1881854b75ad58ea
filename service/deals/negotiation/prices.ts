/*
 * Negotiates the price, up to the sale. The two sides aren't equal: an owner's acceptance ends in
 * `closeSale`, while a buyer's acceptance goes back to the owner as a new bid. Turns and states of
 * bids are handled by the helpers shared with visit dates, and the returned event becomes the chat
 * message.
 */
import { httpErrors } from '../../lib/httpErrors'
import { id, oneOf, optional, price, read } from '../../lib/validation'
import { closeSale } from '../sale'
import { type DealRow } from '../store'
import { type DealAct } from './events'
import { type Bid, addProposal, answeredProposal, proposalsOf, reject, requireTurn } from './turns'

const alreadyAgreed = () => httpErrors.conflict('Cena w tej transakcji jest uzgodniona.')

export const proposePrice: DealAct = ({ db, clock }, user, deal, body) => {
  const { amount, financing } = read(body, { amount: price, financing: optional(oneOf(['CASH', 'CREDIT'])) })
  if (deal.status === 'AGREED') throw alreadyAgreed()
  requireTurn(proposalsOf(db, 'dealBids', deal.id), user)
  const bidId = addProposal(db, 'dealBids', { dealId: deal.id, senderId: user.id, amount, createdAt: clock.now() })
  return { entity: 'BID', action: 'PROPOSED', amount, bidId, financing }
}

/** An owner's acceptance closes the sale, so it needs a price that the buyer still offers. */
export const mayAccept = (deal: DealRow, { id, state }: Bid, userId: number) =>
  userId === deal.buyerId || state === 'OPEN' || id === deal.acceptedBidId

/**
 * An owner's acceptance closes the sale. A buyer's acceptance is a new proposal at the same price, which the owner has
 * to confirm.
 */
export const answerPrice: DealAct = (service, user, deal, body) => {
  const { db, clock } = service
  const { bidId, decision } = read(body, { bidId: id, decision: oneOf(['ACCEPT', 'COUNTER', 'REJECT']) })
  const isBuyer = user.id === deal.buyerId
  const closesSale = decision === 'ACCEPT' && !isBuyer
  // Once a price is agreed, one step is left: the owner accepting the very bid in `acceptedBidId`.
  // With bid 7 agreed, accepting 7 passes, but countering it, rejecting it or accepting 6 throws.
  if (deal.status === 'AGREED' && !(closesSale && bidId === deal.acceptedBidId)) throw alreadyAgreed()

  const answered = answeredProposal(proposalsOf(db, 'dealBids', deal.id), user, bidId)
  if (closesSale) {
    // The latest bid of the buyer may have been rejected or replaced. The owner can still counter
    // it, but can't close a sale on it.
    if (!mayAccept(deal, answered, user.id))
      throw httpErrors.conflict('Ta propozycja nie jest już aktualna. Możesz zaproponować swoją cenę.')
    db.update('dealBids', bidId, { state: 'ACCEPTED' })
    db.update('deals', deal.id, { acceptedBidId: bidId })
    closeSale(service, deal)
    return { entity: 'BID', action: 'ACCEPTED', amount: answered.amount, bidId }
  }
  if (decision === 'REJECT') {
    reject(db, 'dealBids', answered)
    return { entity: 'BID', action: 'REJECTED', amount: answered.amount, bidId }
  }
  // An `ACCEPT` that gets here is the buyer's, since the owner's has returned above. If the owner
  // asks 500,000 and the buyer accepts, a new bid of 500,000 is stored, and it is the owner's
  // turn.
  const amount = decision === 'ACCEPT' ? answered.amount : read(body, { counterAmount: price }).counterAmount
  return {
    entity: 'BID',
    action: 'COUNTERED',
    amount,
    bidId: addProposal(db, 'dealBids', { dealId: deal.id, senderId: user.id, amount, createdAt: clock.now() }),
    intent: isBuyer && amount === answered.amount ? 'FINAL_ACCEPTANCE' : undefined,
  }
}
