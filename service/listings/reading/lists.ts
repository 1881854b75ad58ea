import { type Service } from '../../lib/service'
import { isOpen, wasPublic } from '../rules'
import { type Viewer } from '../viewer'
import { type CachedListing } from './listingCache'

type ListOfListings = (service: Service, viewer: Viewer) => CachedListing[]

/** Open listings, except those of blocked owners. */
export const openListings: ListOfListings = ({ listingCache, clock }, { blockedUsers }) => {
  const now = clock.now()
  return listingCache.listings().filter(listing => isOpen(listing, now) && !blockedUsers.has(listing.userId))
}

/** All listings that are or were public, plus the viewer's own and those with their deals in any state. */
export const everPublicAndOwn: ListOfListings = ({ listingCache }, { userId, blockedUsers, dealtListings }) =>
  listingCache
    .listings()
    .filter(
      listing =>
        (wasPublic(listing) && !blockedUsers.has(listing.userId)) ||
        listing.userId === userId ||
        dealtListings.has(listing.id),
    )
