import { releaseWinners } from '../auctions/wins'
import { type Service } from '../lib/service'
import { closeListing, salesOf } from '../listings/lifecycle'
import { type ListingRow, findListing } from '../listings/store'
import { pushAboutDeal } from './dealPush'
import { type DealRow, cancelledSales, openDealsOn } from './store'

/** Sells the home to the deal's buyer. Closes the listing and ends all other deals and auction wins. */
export function closeSale(service: Service, deal: DealRow): void {
  const { db, clock } = service
  db.update('deals', deal.id, { status: 'FINALIZED', updatedAt: clock.now() })
  const listing = findListing(db, deal.listingId!)!
  endOtherDeals(service, listing, 'Właściciel wybrał kogoś innego')
  closeListing(service, listing, 'SOLD')
}

/**
 * Closes a listing for its owner, and with it its agreed deal. Of several, the last one, because a home is sold only
 * once.
 */
export function closeForOwner(
  service: Service,
  listing: ListingRow,
  state: 'ARCHIVED' | 'SOLD' | 'CLOSED',
): ListingRow {
  const agreed = openDealsOn(service.db, listing.id).findLast(({ status }) => status === 'AGREED')
  if (agreed) {
    closeSale(service, agreed)
    const body = 'Cena przyjęta, transakcja zamknięta.'
    pushAboutDeal(service.outbox, agreed, { from: agreed.sellerId, isFromService: true, kind: 'DEAL_EVENT', body })
  } else if (state === 'SOLD') {
    // The buyer is unknown and may be one of the recipients, so the text names nobody.
    const sold = listing.transactionType === 'RENT' ? 'wynajęta' : 'sprzedana'
    endOtherDeals(service, listing, `Nieruchomość jest już ${sold}`)
  }
  const current = findListing(service.db, listing.id)!
  // After a sale, apps also archive the listing.
  return current.state === 'SOLD' ? current : closeListing(service, current, state)
}

/** The status `SOLD_TO_ANOTHER` tells both sides why their deal has ended. */
function endOtherDeals(service: Service, listing: ListingRow, reason: string): void {
  const { db, clock, outbox } = service
  releaseWinners(service, listing, reason)
  const buyers = salesOf(db, listing.id).map(({ buyerId }) => buyerId)
  const deals = [...cancelledSales(db, listing.id), ...openDealsOn(db, listing.id)]
  for (const deal of deals.filter(({ buyerId }) => !buyers.includes(buyerId))) {
    db.update('deals', deal.id, { status: 'SOLD_TO_ANOTHER', updatedAt: clock.now() })
    pushAboutDeal(outbox, deal, {
      from: deal.sellerId,
      isFromService: true,
      kind: 'DEAL_EVENT',
      body: `${reason}: ta transakcja jest zakończona.`,
    })
  }
}
