import { type Outbox, type Push, type Tie } from '../lib/outbox'

interface ListingPush extends Omit<Push, 'data' | 'about'> {
  /** How the recipient is connected to the listing. Set for pushes about what happens to it. */
  tie?: Tie
}

/** A push that opens the listing. Returns false if nobody gets it. */
export function pushAboutListing(outbox: Outbox, listingId: number, { tie, ...push }: ListingPush): boolean {
  const data = { targetType: 'OFFER', offerId: listingId, deeplink: `brontavi://o/${listingId}` }
  return outbox.push({ ...push, data, about: tie && { listingId, tie } })
}
