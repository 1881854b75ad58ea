import { releaseWinners } from '../auctions/wins'
import { type ListingHook, type Service } from '../lib/service'
import { closeListing, isClosed, salesOf } from '../listings/lifecycle'
import { type Listing, findListing } from '../listings/store'
import { pushAboutDeal } from './dealPush'
import { type Deal, cancelledSales, openDealsOn } from './store'

/** Sells the home to the deal's buyer: it leaves the market, and nobody else deals on it or has won it any more. */
export function closeSale(service: Service, deal: Deal): void {
  const { db, clock } = service
  db.update('deals', deal.id, { status: 'FINALIZED', updatedAt: clock.now() })
  const listing = findListing(db, deal.listingId!)!
  endOtherDeals(service, listing, 'Właściciel wybrał kogoś innego')
  if (!isClosed(listing)) closeListing(service, listing, 'ARCHIVED')
}

/** The owner who closes a listing closes its agreed sale; of several the last one, since a home is sold once. */
export const closeAgreedSale: ListingHook = (service, listing) => {
  const agreed = openDealsOn(service.db, listing.id).findLast(({ status }) => status === 'AGREED')
  if (agreed) {
    closeSale(service, agreed)
    const body = 'Cena przyjęta, transakcja zamknięta.'
    return pushAboutDeal(service.outbox, agreed, { from: agreed.sellerId, isOurs: true, kind: 'DEAL_EVENT', body })
  }
  // To whom, nobody has said: it may be whoever reads this.
  const sold = listing.transactionType === 'RENT' ? 'wynajęta' : 'sprzedana'
  if (listing.state === 'SOLD') endOtherDeals(service, listing, `Nieruchomość jest już ${sold}`)
}

/** With a status of their own, which tells both sides why. */
function endOtherDeals(service: Service, listing: Listing, reason: string): void {
  const { db, clock, outbox } = service
  releaseWinners(service, listing, reason)
  const buyers = salesOf(db, listing.id).map(({ buyerId }) => buyerId)
  const deals = [...cancelledSales(db, listing.id), ...openDealsOn(db, listing.id)]
  for (const deal of deals.filter(({ buyerId }) => !buyers.includes(buyerId))) {
    db.update('deals', deal.id, { status: 'SOLD_TO_ANOTHER', updatedAt: clock.now() })
    pushAboutDeal(outbox, deal, {
      from: deal.sellerId,
      isOurs: true,
      kind: 'DEAL_EVENT',
      body: `${reason}: ta transakcja jest zakończona.`,
    })
  }
}
