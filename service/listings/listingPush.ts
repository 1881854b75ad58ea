import { type Outbox, type Push, type Tie } from '../lib/outbox'

interface ListingPush extends Omit<Push, 'data' | 'about'> {
  /** For news of what becomes of the listing. */
  tie?: Tie
}

/** A push that opens the listing when it is tapped. False when nobody gets it. */
export function pushAboutListing(outbox: Outbox, listingId: number, { tie, ...push }: ListingPush): boolean {
  const data = { targetType: 'OFFER', offerId: listingId, deeplink: `brontavi://o/${listingId}` }
  return outbox.push({ ...push, data, about: tie && { listingId, tie } })
}
