import { type User } from '../accounts/store'
import { type Db } from '../frame/database'
import { refuse } from '../frame/refusal'
import { type Listing, findListing } from './store'

/** The caller's own listing; administrators may be let in too. */
export function ownListing(db: Db, user: User, id: number, { adminsToo = false } = {}): Listing {
  const listing = findListing(db, id)
  if (!listing) throw refuse.notFound()
  if (listing.userId !== user.id && !(adminsToo && user.role === 'ADMIN')) throw refuse.forbidden()
  return listing
}
