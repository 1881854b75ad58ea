import { type Service } from '../frame/service'
import { type Auction } from './store'

export function pushAboutAuction(
  { outbox }: Service,
  auction: Auction,
  to: number,
  type:
    | 'AUCTION_OUTBID'
    | 'AUCTION_LEADING'
    | 'AUCTION_REOPENED'
    | 'AUCTION_BID_ENDED'
    | 'AUCTION_WON'
    | 'AUCTION_ENDED'
    | 'AUCTION_CANCELLED',
  body: string,
): void {
  outbox.push({ to, title: 'Licytacja', body, data: { type, eventId: auction.id, offerId: auction.listingId } })
}
