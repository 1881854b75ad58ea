import { type ListingHook, type Service } from '../lib/service'
import { pushAboutAuction } from './push'
import { type AuctionRow, OPEN, bidsOf, findAuctions } from './store'

export function cancelAuction(service: Service, auction: AuctionRow): void {
  const { db } = service
  db.update('auctions', auction.id, { isCancelled: true })
  for (const bidder of new Set(bidsOf(db, auction.id).map(({ userId }) => userId)))
    pushAboutAuction(service, auction, bidder, 'AUCTION_CANCELLED', 'Licytacja odwołana: Twoja oferta już nie wiąże.')
}

export const cancelAuctions: ListingHook = (service, listing) => {
  const { db, clock } = service
  const auctions = findAuctions(db, `listingId = ? AND ${OPEN}`, listing.id, clock.now())
  auctions.forEach(auction => cancelAuction(service, auction))
}
