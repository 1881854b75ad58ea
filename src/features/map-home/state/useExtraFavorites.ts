import { keepRecordsById, useServiceQuery } from '@/core/query'
import { useAuthStore } from '@/core/session'
import { findOfferById } from '@/data/listing'
import { isListingClosed, type Listing } from '@/domain/listing'

const MAX_LOOKUPS = 50
const none: readonly Listing[] = []

/** The favourites that the catalogue doesn't hold, looked up one after the other. */
export function useExtraFavorites(isWanted: boolean, favoriteIds: readonly number[], catalogue: readonly Listing[]) {
  const token = useAuthStore(state => state.token)
  const userId = useAuthStore(state => state.user?.id)
  const known = new Set(isWanted ? catalogue.map(({ id }) => id) : [])
  const missing = isWanted ? favoriteIds.filter(id => !known.has(id)).slice(0, MAX_LOOKUPS) : []
  const { data, isLoading } = useServiceQuery<readonly Listing[]>({
    key: ['user', userId ?? 0, 'extraFavorites', missing],
    load: async () => {
      const found: Listing[] = []
      for (const id of missing) {
        const answer = await findOfferById(id, token)
        if (answer.ok && answer.value && !isListingClosed(answer.value)) found.push(answer.value)
      }
      return { ok: true, value: found }
    },
    enabled: missing.length > 0,
    keepEqual: keepRecordsById<Listing>,
  })
  return { listings: (missing.length > 0 && data) || none, isLooking: isLoading }
}
