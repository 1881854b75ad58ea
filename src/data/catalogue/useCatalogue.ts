import { memoizeOne } from '@/core/memo'
import { type QueryTiming, shareRecordsById, useServiceQuery } from '@/core/query'
import { useAuthStore } from '@/core/session'
import { useBlockedIds } from '@/data/blocks'
import { isOnMap, type Listing, type MapListing } from '@/domain/listing'

import { fetchCatalogue } from './fetchCatalogue'
import { catalogueKey } from './keys'

/** All open listings, by default refetched each time the screen gains focus. */
export const useCatalogue = (timing?: QueryTiming) =>
  useServiceQuery({
    key: catalogueKey,
    load: fetchCatalogue,
    structuralSharing: shareRecordsById<Listing>,
    showsListings: true,
    ...timing,
  })

type Listings = readonly Listing[]

const none: Listings = []

// Memoized, because the map's tabs and the radar use the same lists.
const listForUser = memoizeOne((listings: Listings, userId: number | undefined, blockedIds: ReadonlySet<number>) => {
  /** Without listings of blocked owners. */
  const all =
    blockedIds.size > 0 ? listings.filter(({ ownerIds }) => !ownerIds.some(id => blockedIds.has(id))) : listings
  const own: Listing[] = []
  const others: Listing[] = []
  const othersOnMap: MapListing[] = []
  for (const listing of all) {
    const isOwn = userId !== undefined && listing.ownerIds.includes(userId)
    ;(isOwn ? own : others).push(listing)
    if (!isOwn && isOnMap(listing)) othersOnMap.push(listing)
  }
  return { all, own, others, othersOnMap }
})

/** The catalogue without blocked owners, split into the user's own listings and those of others. */
export function useMarket(listings: Listings | undefined) {
  const userId = useAuthStore(state => state.user?.id)
  const blockedIds = useBlockedIds()
  return listForUser(listings ?? none, userId, blockedIds)
}
