import { type ListingReaction, type Service } from '../frame/service'
import { closeListing, isClosed } from '../listings/lifecycle'
import { type Listing, findListing } from '../listings/store'
import { pushAboutDeal } from './dealPush'
import { type Deal, fallenSales, openDealsOn } from './store'

/** Sells the home to the deal's buyer: it leaves the market, and everybody else's deal on it ends. */
export function closeSale(service: Service, deal: Deal): void {
  const { db, clock } = service
  db.update('deals', deal.id, { status: 'FINALIZED', updatedAt: clock.now() })
  const listing = findListing(db, deal.listingId!)!
  endOtherDeals(service, listing, deal.buyerId)
  if (!isClosed(listing)) closeListing(service, listing, 'ARCHIVED')
}

/** The owner who closes a listing closes its agreed sale; of several the last one, since a home is sold once. */
export const closeAgreedSale: ListingReaction = (service, listing) => {
  const agreed = openDealsOn(service.db, listing.id).findLast(({ status }) => status === 'AGREED')
  if (agreed) closeSale(service, agreed)
  else if (listing.state === 'SOLD') endOtherDeals(service, listing)
}

/** With a status of their own, which tells both sides why. */
function endOtherDeals({ db, clock, outbox }: Service, { id }: Listing, buyerId?: number): void {
  const deals = [...openDealsOn(db, id), ...fallenSales(db, id)]
  for (const deal of deals.filter(deal => deal.buyerId !== buyerId)) {
    db.update('deals', deal.id, { status: 'SOLD_TO_ANOTHER', updatedAt: clock.now() })
    pushAboutDeal(outbox, deal, {
      from: deal.sellerId,
      kind: 'DEAL_EVENT',
      body: 'Właściciel wybrał kogoś innego: ta oferta jest zakończona.',
    })
  }
}
