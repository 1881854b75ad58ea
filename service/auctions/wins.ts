import { type Value } from '../lib/database'
import { type Service } from '../lib/service'
import { salesOf } from '../listings/lifecycle'
import { type ListingRow } from '../listings/store'
import { pushAboutAuction } from './push'
import { winningBid } from './rules'
import { bidsOf, findAuctions } from './store'

/** Releases the winners from their bids, because they can no longer get the home. */
export function releaseWinners(service: Service, { id }: ListingRow, reason: string): void {
  for (const { auction, winnerId } of openWins(service, 'listingId = ?', id)) {
    service.db.update('auctions', auction.id, { isWinOver: true })
    const body = `${reason}: Twoja oferta z wygranej licytacji już nie wiąże.`
    pushAboutAuction(service, auction, winnerId, 'AUCTION_BID_ENDED', body, 'win')
  }
}

/** Notifies the winners whose bid still binds them. */
export function notifyWinners(
  service: Service,
  { id }: ListingRow,
  body: string,
  isConcerned: (winnerId: number) => boolean = () => true,
): void {
  for (const { auction, winnerId } of openWins(service, 'listingId = ?', id))
    if (isConcerned(winnerId)) pushAboutAuction(service, auction, winnerId, 'AUCTION_HOME', body, 'win')
}

/** Notifies the hosts of auctions whose winner deletes their account. */
export function notifyOfLostWinner(service: Service, userId: number): void {
  for (const auction of auctionsWonBy(service, userId))
    pushAboutAuction(service, auction, auction.hostId, 'AUCTION_ENDED', 'Konto zwycięzcy licytacji zostało usunięte.')
}

/** Auctions whose winning bid still binds this user. */
export const auctionsWonBy = (service: Service, userId: number) =>
  openWins(service, 'id IN (SELECT auctionId FROM auctionBids WHERE userId = ?)', userId)
    .filter(({ winnerId }) => winnerId === userId)
    .map(({ auction }) => auction)

/** Wins that are still valid, and whose home the winner hasn't bought yet. `condition` is SQL from the code. */
const openWins = ({ db, clock }: Service, condition: string, value: Value) =>
  findAuctions(db, `${condition} AND isCancelled = 0 AND isWinOver = 0 AND endsAt <= ?`, value, clock.now()).flatMap(
    auction => {
      const won = winningBid(auction, bidsOf(db, auction.id))
      const isBought = salesOf(db, auction.listingId).some(({ buyerId }) => buyerId === won?.userId)
      return won && !isBought ? [{ auction, winnerId: won.userId }] : []
    },
  )
