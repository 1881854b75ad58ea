import { type DueWork } from '../frame/service'
import { pushAboutAuction } from './push'
import { isSoldFor } from './rules'
import { bidsOf, findAuctions } from './store'

/** Tells the host how it ended, and whoever leads whether that is enough; the reserve itself stays secret. */
export const tellOfAuctionEnd: DueWork = (service, now) => {
  const { db } = service
  for (const auction of findAuctions(db, 'isEndTold = 0 AND isCancelled = 0 AND endsAt <= ?', now)) {
    db.update('auctions', auction.id, { isEndTold: true })
    const leading = bidsOf(db, auction.id).at(-1)
    const isSold = leading !== undefined && isSoldFor(leading, auction)
    const result = isSold ? 'zwycięzca czeka na kontakt.' : 'bez zwycięzcy.'
    pushAboutAuction(service, auction, auction.hostId, 'AUCTION_ENDED', `Twoja licytacja jest zakończona: ${result}`)
    if (isSold) pushAboutAuction(service, auction, leading.userId, 'AUCTION_WON', 'Gratulacje, wygrywasz licytację.')
    else if (leading)
      pushAboutAuction(
        service,
        auction,
        leading.userId,
        'AUCTION_BID_ENDED',
        'Nikt nie wygrał: Twoja oferta już nie wiąże.',
      )
  }
}
