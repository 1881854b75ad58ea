import { request, type Result } from '@/core/api'
import { keepRecordsById, queryClient, useUserQuery, valueOf } from '@/core/query'
import { asRecord } from '@/core/read'
import { isListingClosed, type Listing, parseOfferList, readListing, readListings } from '@/domain/listing'

const readList = (data: unknown) => {
  const offers = parseOfferList(data)
  return offers && readListings(offers)
}

/** The signed-in user's listings in every state, also those that the catalogue leaves out. */
export const useOwnListings = ({ enabled = true } = {}) =>
  useUserQuery({
    key: ['ownListings'],
    load: ({ userId, token }, signal) =>
      request(`/api/mobile/v1/offers?includeAll=true&userId=${userId}`, { token, signal, read: readList }),
    keepEqual: keepRecordsById<Listing>,
    enabled,
  })

/** What stands on the market: neither ended nor waiting for it. */
export const isOnMarket = (listing: Listing): boolean => !listing.isPending && !isListingClosed(listing)

const LOOKUP_FRESH_MS = 15_000

/** Every listing that the viewer may know of, ended ones too. Several look-ups in a row share one answer. */
const fetchEveryListing = (token: string | null) =>
  queryClient
    .fetchQuery({
      queryKey: ['user', token, 'everyListing'],
      queryFn: async () =>
        valueOf(await request('/api/mobile/v1/offers?includeAll=true', { token, read: readList })),
      staleTime: LOOKUP_FRESH_MS,
    })
    .catch(() => [])

const readSingle = (data: unknown) => {
  const answer = asRecord(data)
  return readListing(answer.offer ?? answer.data ?? answer)
}

/** Finds a listing by its number, an ended one too; its value is null when there is none. */
export async function findOfferById(id: number, token: string | null): Promise<Result<Listing | null>> {
  const [listings, single] = await Promise.all([
    fetchEveryListing(token),
    request(`/api/offers/${id}`, { read: readSingle }),
  ])
  const listed = listings.find(listing => listing.id === id)
  if (listed) return { ok: true, value: listed }
  if (single.ok) return single
  const everybodys = await request('/api/offers', { read: readList })
  const found = everybodys.ok && everybodys.value.find(listing => listing.id === id)
  if (found) return { ok: true, value: found }
  // Only the service can say that there is no such listing.
  return single.kind === 'unknownPath' ? { ok: true, value: null } : single
}
