import { type Service } from '../lib/service'
import { DAY } from '../lib/time'
import { pushAboutAuction } from './push'
import { type AuctionRow, OPEN, bidsOf, findAuctions, setAuctionEnd } from './store'
import { auctionsWonBy } from './wins'

export const withdrawAllBids = (service: Service, userId: number) =>
  withdrawBids(service, userId, findAuctions(service.db, OPEN, service.clock.now()))

/** Removes a user blocked by the host from the host's open auctions, and releases them from earlier wins. */
export function withdrawBlockedBids(service: Service, hostId: number, userId: number): void {
  const { db, clock } = service
  const won = auctionsWonBy(service, userId).filter(auction => auction.hostId === hostId)
  for (const { id } of won) db.update('auctions', id, { isWinOver: true })
  const open = findAuctions(db, `${OPEN} AND hostId = ?`, clock.now(), hostId)
  for (const auction of [...won, ...withdrawBids(service, userId, open)])
    pushAboutAuction(service, auction, userId, 'AUCTION_BID_ENDED', 'Twoja oferta w tej licytacji już nie wiąże.')
}

/** Returns the auctions in which the user had bids. */
function withdrawBids(service: Service, userId: number, auctions: AuctionRow[]): AuctionRow[] {
  return auctions.filter(auction => {
    const isLeading = bidsOf(service.db, auction.id).at(-1)?.userId === userId
    const count = service.db.run('DELETE FROM auctionBids WHERE auctionId = ? AND userId = ?', auction.id, userId)
    if (isLeading) reopen(service, auction)
    return count > 0
  })
}

/** The highest bid is gone, so bidders who gave up because of it get a day to return. */
function reopen(service: Service, auction: AuctionRow): void {
  const { db, clock } = service
  setAuctionEnd(db, auction, Math.max(auction.endsAt, clock.now() + DAY))
  const bids = bidsOf(db, auction.id)
  const leader = bids.at(-1)?.userId
  const text = 'Najwyższa oferta odpadła, a licytacja trwa jeszcze co najmniej dobę.'
  for (const to of new Set([auction.hostId, ...bids.map(({ userId }) => userId)]))
    if (to === leader) pushAboutAuction(service, auction, to, 'AUCTION_LEADING', `${text} Twoja oferta znów prowadzi.`)
    else pushAboutAuction(service, auction, to, 'AUCTION_REOPENED', text)
}
