import { request, type Result } from '@/core/api'
import { currentSession, queryClient, userKey, valueOf } from '@/core/query'
import { type Listing, readListing, readListingList } from '@/domain/listing'

import { extractMobileOfferJson } from './offerUpdates'
import { findWebOfferById } from './publicOffers'

const LOOKUP_FRESH_MS = 15_000

/** Every listing that the viewer may know of, ended ones too. Several look-ups in a row share one answer. */
const fetchEveryListing = (token: string | null) =>
  queryClient
    .fetchQuery({
      queryKey: userKey(currentSession()?.userId ?? 0, 'everyListing'),
      queryFn: async () =>
        valueOf(await request('/api/mobile/v1/offers?includeAll=true', { token, read: readListingList })),
      staleTime: LOOKUP_FRESH_MS,
    })
    .catch(() => [])

/** Finds a listing by its number, an ended one too; its value is null when there is none. */
export async function findOfferById(id: number, token: string | null): Promise<Result<Listing | null>> {
  const [listings, single] = await Promise.all([
    fetchEveryListing(token),
    request(`/api/offers/${id}`, { read: data => readListing(extractMobileOfferJson(data)) }),
  ])
  const listed = listings.find(listing => listing.id === id)
  if (listed) return { ok: true, value: listed }
  if (single.ok) return single
  const found = await findWebOfferById(id)
  if (found) return { ok: true, value: found }
  // Only the service can say that there is no such listing.
  return single.kind === 'unknownPath' ? { ok: true, value: null } : single
}
