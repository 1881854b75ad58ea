import { type Tie } from '../lib/outbox'
import { type Service } from '../lib/service'
import { findListing } from '../listings/store'
import { type AuctionRow } from './store'

export function pushAboutAuction(
  { db, outbox }: Service,
  auction: AuctionRow,
  to: number,
  type:
    | 'AUCTION_OUTBID'
    | 'AUCTION_LEADING'
    | 'AUCTION_REOPENED'
    | 'AUCTION_BID_ENDED'
    | 'AUCTION_WON'
    | 'AUCTION_ENDED'
    | 'AUCTION_CANCELLED'
    | 'AUCTION_HOME',
  body: string,
  tie: Tie = 'bid',
): void {
  const { title } = findListing(db, auction.listingId)!
  const data = { type, eventId: auction.id, offerId: auction.listingId }
  outbox.push({ to, title, body, data, about: { listingId: auction.listingId, tie } })
}
