import { limitActions } from '../accounts/rateLimits'
import { type UserRow, requireVerified } from '../accounts/store'
import { requireNotBlocked } from '../blocks/hasBlocked'
import { HttpError, httpErrors } from '../lib/httpErrors'
import { type Service } from '../lib/service'
import { price, read } from '../lib/validation'
import { priceText } from '../listings/rules'
import { findListing } from '../listings/store'
import { pushAboutAuction } from './push'
import { endAfterBid, maxPlausibleBid, nextMinBid, statusOf } from './rules'
import { type AuctionRow, bidsOf, setAuctionEnd } from './store'

export function placeBid(service: Service, user: UserRow, auction: AuctionRow, body: Record<string, unknown>): void {
  const { db, clock } = service
  const now = clock.now()
  const { amount } = read(body, { amount: price })
  if (auction.hostId === user.id) throw httpErrors.forbidden('Organizator nie licytuje u siebie.')
  requireVerified(user, { email: false })
  requireNotBlocked(db, user, auction.hostId)
  if (statusOf(auction, now) !== 'LIVE') throw httpErrors.conflict('Ta licytacja nie przyjmuje teraz ofert.')
  const bids = bidsOf(db, auction.id)
  const leading = bids.at(-1)
  const least = nextMinBid(auction, leading)
  if (amount < least)
    throw new HttpError(422, `Minimalna oferta to ${priceText(least, auction.currency)}.`, {
      error_code: 'BID_TOO_LOW',
    })
  const most = maxPlausibleBid(auction, findListing(db, auction.listingId)!, bids, user.id)
  if (amount > most)
    throw new HttpError(
      422,
      `Ta kwota wygląda na pomyłkę: teraz możesz dać najwyżej ${priceText(most, auction.currency)}.`,
      { error_code: 'BID_TOO_HIGH' },
    )

  limitActions(db, user.id, now)
  db.insert('auctionBids', { auctionId: auction.id, userId: user.id, amount, createdAt: now })
  setAuctionEnd(db, auction, endAfterBid(auction, now))
  if (leading && leading.userId !== user.id)
    pushAboutAuction(service, auction, leading.userId, 'AUCTION_OUTBID', 'Ktoś przebił Twoją ofertę w licytacji.')
}
