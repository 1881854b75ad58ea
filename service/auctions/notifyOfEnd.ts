import { processSafely } from '../lib/records'
import { type ScheduledJob } from '../lib/service'
import { pushAboutAuction } from './push'
import { winningBid } from './rules'
import { type AuctionRow, bidsOf, findAuctions } from './store'

/** Notifies the host and the highest bidder of the result. The reserve price stays secret. */
export const notifyOfAuctionEnd: ScheduledJob = (service, now) => {
  const { db } = service
  const ended = findAuctions(db, 'isEndTold = 0 AND isCancelled = 0 AND endsAt <= ?', now)
  const note = ({ id }: AuctionRow) => db.update('auctions', id, { isEndTold: true })
  processSafely(db, 'auction', ended, note, auction => {
    const bids = bidsOf(db, auction.id)
    const leading = bids.at(-1)
    const won = winningBid(auction, bids)
    const result = won ? 'zwycięzca czeka na kontakt.' : 'bez zwycięzcy.'
    pushAboutAuction(service, auction, auction.hostId, 'AUCTION_ENDED', `Twoja licytacja jest zakończona: ${result}`)
    if (won) pushAboutAuction(service, auction, won.userId, 'AUCTION_WON', 'Gratulacje, wygrywasz licytację.')
    else if (leading)
      pushAboutAuction(
        service,
        auction,
        leading.userId,
        'AUCTION_BID_ENDED',
        'Nikt nie wygrał licytacji: Twoja oferta już nie wiąże.',
      )
  })
}
