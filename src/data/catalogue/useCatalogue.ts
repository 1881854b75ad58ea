import { makeOnce } from '@/core/once'
import { keepRecordsById, useServiceQuery } from '@/core/query'
import { useAuthStore } from '@/core/session'
import { useBlockedUsersStore } from '@/data/blocks'
import { isOnMap, type Listing, type MapListing } from '@/domain/listing'

import { catalogueKey } from './keys'
import { loadCatalogue } from './loadCatalogue'

type Asking = {
  during?: 'focused' | 'mounted'
  everyMs?: number | false
  /** False: what is known is enough. */
  enabled?: boolean
}

/** Every open listing. By itself it is loaded each time the screen gains the focus. */
export const useCatalogue = (asking: Asking = {}) =>
  useServiceQuery({
    key: catalogueKey,
    load: loadCatalogue,
    keepEqual: keepRecordsById<Listing>,
    showsListings: true,
    ...asking,
  })

type Listings = readonly Listing[]

const none: Listings = []

const isOfBlocked = ({ ownerIds }: Listing, blockedIds: ReadonlySet<number>) =>
  blockedIds.size > 0 && ownerIds.some(id => blockedIds.has(id))

// Both tabs of the map and the radar ask for the same lists.
const listForUser = makeOnce((listings: Listings, userId: number | undefined, blockedIds: ReadonlySet<number>) => {
  const shown = listings.filter(listing => !isOfBlocked(listing, blockedIds))
  const isOwn = ({ ownerIds }: Listing) => userId !== undefined && ownerIds.includes(userId)
  const others = shown.filter(listing => !isOwn(listing))
  return {
    /** Without those of blocked owners. */
    all: shown,
    /** What the market offers to the user: no own listings. */
    others,
    othersOnMap: others.filter(isOnMap) as readonly MapListing[],
    own: shown.filter(isOwn),
  }
})

/** The catalogue as the user may see it. */
export function useMarket(listings: Listings | undefined) {
  const userId = useAuthStore(state => state.user?.id)
  const blockedIds = useBlockedUsersStore(state => state.blockedIds)
  return listForUser(listings ?? none, userId, blockedIds)
}
