import { type Value } from '../frame/database'
import { type Service } from '../frame/service'
import { isSold } from '../listings/lifecycle'
import { type Listing, findListing } from '../listings/store'
import { pushAboutAuction } from './push'
import { winningBid } from './rules'
import { bidsOf, findAuctions } from './store'

/** For a listing that is about to be removed: who has won it would wait in vain. */
export function tellWinners(service: Service, { id }: Listing): void {
  for (const { auction, winnerId } of openWins(service, 'listingId = ?', id))
    pushAboutAuction(
      service,
      auction,
      winnerId,
      'AUCTION_CANCELLED',
      'Oferta, której licytację wygrywasz, została usunięta.',
    )
}

/** For a winner who leaves: the hosts of those auctions would wait in vain. */
export function tellOfLostWinner(service: Service, userId: number): void {
  const wins = openWins(service, 'id IN (SELECT auctionId FROM auctionBids WHERE userId = ?)', userId)
  for (const { auction, winnerId } of wins)
    if (winnerId === userId)
      pushAboutAuction(service, auction, auction.hostId, 'AUCTION_ENDED', 'Konto zwycięzcy zostało usunięte.')
}

/** What has been won, while the home has yet to be sold. The condition is SQL from the code. */
const openWins = ({ db, clock }: Service, condition: string, value: Value) =>
  findAuctions(db, `${condition} AND isCancelled = 0 AND endsAt <= ?`, value, clock.now()).flatMap(auction => {
    const won = winningBid(auction, bidsOf(db, auction.id))
    return won && !isSold(db, findListing(db, auction.listingId)!) ? [{ auction, winnerId: won.userId }] : []
  })
