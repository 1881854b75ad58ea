import { useMemo } from 'react'

import { isNetworkFailure } from '@/core/api'
import { shareRecordsById, useServiceQuery } from '@/core/query'
import { useAuthStore } from '@/core/session'
import { findListing } from '@/data/listing'
import { isListingClosed, type Listing, readListing } from '@/domain/listing'

const MAX_LOOKUPS = 50
const none: readonly Listing[] = []
const noIds: readonly number[] = []

/** Loads favorites that the catalogue doesn't contain, one after the other. */
export function useExtraFavorites(favoriteIds: readonly number[], catalogue: readonly Listing[] | undefined) {
  const userId = useAuthStore(state => state.user?.id)
  const missing = useMemo(() => {
    if (!catalogue || favoriteIds.length === 0) return noIds
    const known = new Set(catalogue.map(({ id }) => id))
    return favoriteIds.filter(id => !known.has(id)).slice(0, MAX_LOOKUPS)
  }, [favoriteIds, catalogue])
  const { data, isLoading } = useServiceQuery<readonly Listing[]>({
    key: ['user', userId ?? 0, 'extraFavorites', missing],
    load: async () => {
      const found: Listing[] = []
      for (const id of missing) {
        const answer = await findListing(id)
        // Without a connection, the previous result stays.
        if (!answer.ok && isNetworkFailure(answer)) return answer
        const listing = answer.ok ? readListing(answer.value) : null
        if (listing && !isListingClosed(listing)) found.push(listing)
      }
      return { ok: true, value: found }
    },
    enabled: missing.length > 0,
    structuralSharing: shareRecordsById<Listing>,
    // Removing a favorite must not hide the others while they are loading again.
    keepPreviousData: true,
    showsListings: true,
  })
  return { listings: (missing.length > 0 && data) || none, isLooking: isLoading }
}
