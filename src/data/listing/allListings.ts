import { type Failure, request, type Result } from '@/core/api'
import { fetchSharedQuery } from '@/core/query'
import { readId } from '@/core/read'
import { useAuthStore } from '@/core/session'
import { type Offer, parseOfferList } from '@/domain/listing'

/** What the lists of the service hold, and why one of them couldn't be had: it may hold what the others lack. */
type EveryListing = { offers: readonly Offer[]; failure: Failure | null }

const FRESH_MS = 60_000

/**
 * The last resort for a listing whose own address doesn't know it. Thousands of records come for one: look-ups in a row
 * share them, and nobody keeps them for long.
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
      // Where nothing came there is nothing to keep: whoever asks next tries again.
      if (failures.length === answers.length) return failures[0]!
      return { ok: true, value: { offers, failure: failures[0] ?? null } }
    },
    staleTime: FRESH_MS,
    gcTime: FRESH_MS,
  })
}

/** The user's own view goes before what everybody sees. */
export async function findInLists(id: number): Promise<{ offer?: Offer; failure: Failure | null }> {
  const answer = await loadEveryListing()
  if (!answer.ok) return { failure: answer }
  const { offers, failure } = answer.value
  return { offer: offers.find(offer => readId(offer.id) === id), failure }
}
