import { type Failure, request, type Result } from '@/core/api'
import { fetchSharedQuery } from '@/core/query'
import { readId } from '@/core/read'
import { useAuthStore } from '@/core/session'
import { type Offer, parseOfferList } from '@/domain/listing'

/** Listings from all lists of the service. `failure`: one list couldn't be loaded, and may have the missing ones. */
type EveryListing = { offers: readonly Offer[]; failure: Failure | null }

const FRESH_MS = 60_000

/**
 * Last resort for a listing that its own endpoint doesn't find. Loads thousands of records: lookups in a row share
 * them, and the cache drops them soon.
 */
function loadEveryListing(): Promise<Result<EveryListing>> {
  const { user, token } = useAuthStore.getState()
  return fetchSharedQuery({
    key: ['user', user?.id ?? 0, 'everyListing'],
    load: async () => {
      const answers = await Promise.all([
        request('/api/mobile/v1/offers?includeAll=true', { token, read: parseOfferList }),
        request('/api/offers', { read: parseOfferList }),
      ])
      const offers = answers.flatMap(answer => (answer.ok ? answer.value : []))
      const failures = answers.filter(answer => !answer.ok)
      // Fails only if both lists do. That isn't cached: the next lookup tries again.
      if (failures.length === answers.length) return failures[0]!
      return { ok: true, value: { offers, failure: failures[0] ?? null } }
    },
    staleTime: FRESH_MS,
    gcTime: FRESH_MS,
  })
}

/** Prefers the user's own view of a listing to the public one. */
export async function findInLists(id: number): Promise<{ offer?: Offer; failure: Failure | null }> {
  const answer = await loadEveryListing()
  if (!answer.ok) return { failure: answer }
  const { offers, failure } = answer.value
  return { offer: offers.find(offer => readId(offer.id) === id), failure }
}
