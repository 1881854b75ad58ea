import { type Service } from '../frame/service'
import { pushAboutAuction } from './push'
import { OPEN, bidsOf, findAuctions } from './store'

/** Takes the bids of somebody who leaves out of open auctions. Whoever leads again is told: his bid binds him. */
export function withdrawBids(service: Service, userId: number): void {
  const { db, clock } = service
  for (const auction of findAuctions(db, OPEN, clock.now())) {
    const isLeading = bidsOf(db, auction.id).at(-1)?.userId === userId
    db.run('DELETE FROM auctionBids WHERE auctionId = ? AND userId = ?', auction.id, userId)
    const next = isLeading && bidsOf(db, auction.id).at(-1)
    if (next) pushAboutAuction(service, auction, next.userId, 'AUCTION_LEADING', 'Twoja oferta znów prowadzi.')
  }
}
