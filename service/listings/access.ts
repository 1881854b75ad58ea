import { PUBLICATION_DAYS, PUBLICATION_MS } from '@/domain/listing/publication'

import { type UserRow } from '../accounts/store'
import { type Db } from '../lib/database'
import { httpErrors } from '../lib/httpErrors'
import { extendPublication } from './lifecycle'
import { isOpen, wasPublic } from './rules'
import { type ListingRow, findListing } from './store'
import { type Viewer } from './viewer'

export function existingListing(db: Db, id: number): ListingRow {
  const listing = findListing(db, id)
  if (!listing) throw httpErrors.notFound('Tej oferty już nie ma.')
  return listing
}

/** Throws unless the listing is the caller's own. With `adminsToo`, administrators may access it too. */
export function ownListing(db: Db, user: UserRow, id: number, { adminsToo = false } = {}): ListingRow {
  const listing = existingListing(db, id)
  if (listing.userId !== user.id && !(adminsToo && user.role === 'ADMIN')) throw httpErrors.forbidden()
  return listing
}

/** For creating an event: the listing has to be on the market, and stays published until the event is over. */
export function ownListingForEvent(
  db: Db,
  user: UserRow,
  id: number,
  { now, end }: { now: number; end: number },
): ListingRow {
  const listing = ownListing(db, user, id)
  if (!isOpen(listing, now)) throw httpErrors.conflict('Wydarzenie może dotyczyć tylko aktywnej oferty.')
  if (end > now + PUBLICATION_MS)
    throw httpErrors.invalid(`Wydarzenie musi się skończyć w ciągu ${PUBLICATION_DAYS} dni.`)
  extendPublication(db, listing.id, end)
  return listing
}

/** A listing that is or was public. Its owner, administrators and the parties of its deals see it in any state. */
export function visibleListing(db: Db, viewer: Viewer, id: number): ListingRow {
  const listing = findListing(db, id)
  const mayRead =
    listing &&
    (wasPublic(listing) || viewer.isAdmin || listing.userId === viewer.userId || viewer.dealtListings.has(id))
  if (!mayRead) throw httpErrors.notFound()
  return listing
}
