import { type Outbox, type Push } from '../frame/outbox'

/** A push that opens the listing when it is tapped. */
export function pushAboutListing(outbox: Outbox, listingId: number, push: Omit<Push, 'data'>): void {
  const data = { targetType: 'OFFER', offerId: listingId, deeplink: `brontavi://o/${listingId}` }
  outbox.push({ ...push, data })
}
