import { type Outbox, type Push } from '../frame/outbox'

/** A push that opens the listing when it is tapped. False when nobody gets it. */
export function pushAboutListing(outbox: Outbox, listingId: number, push: Omit<Push, 'data'>): boolean {
  const data = { targetType: 'OFFER', offerId: listingId, deeplink: `brontavi://o/${listingId}` }
  return outbox.push({ ...push, data })
}
