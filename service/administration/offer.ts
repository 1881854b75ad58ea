import { type Offer, toOffer } from '../listings/offer'
import { statusOf } from '../listings/rules'
import { type ListingRow } from '../listings/store'
import { type Viewer } from '../listings/viewer'

/** In the console, "PENDING" means waiting for review, and reserved listings count as active. */
export function toAdminOffer(listing: ListingRow, viewer: Viewer, now: number): Offer & { user: { email: string } } {
  const offer = toOffer(listing, viewer, now)
  const status = listing.state === 'RESERVED' ? 'ACTIVE' : statusOf(listing, false, now)
  return { ...offer, status, user: { ...offer.user, email: listing.ownerEmail } }
}

/** The short form for long lists. The listing's own page loads the rest. */
export function toQueueOffer(listing: ListingRow, viewer: Viewer, now: number) {
  const { description: _description, images, ...offer } = toAdminOffer(listing, viewer, now)
  return { ...offer, images: images.slice(0, 1) }
}
