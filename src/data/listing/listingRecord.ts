import { type Failure, request, type Result } from '@/core/api'
import { fetchSharedQuery, queryClient, userKey } from '@/core/query'
import { useAuthStore } from '@/core/session'
import { type Offer } from '@/domain/listing'

import { findInLists } from './allListings'
import { extractMobileOfferJson } from './extractMobileOfferJson'

/** Separate per user, because a user's view has more fields than a guest's. */
export function listingKey(id: number | null, userId = useAuthStore.getState().user?.id) {
  return userId ? userKey(userId, 'listing', id) : (['listing', id] as const)
}

type Viewing = {
  /** The viewer's, if the caller has awaited something before. */
  token?: string | null
  signal?: AbortSignal
}

/**
 * The record as the signed-in user may see it. Needed to send a whole listing back: the public record of a hidden
 * address has only a rough position.
 */
export const fetchOwnListingRecord = (
  id: number,
  { token = useAuthStore.getState().token, signal }: Viewing = {},
): Promise<Result<Offer>> => request(`/api/mobile/v1/offers/${id}`, { token, signal, read: extractMobileOfferJson })

const loadPublicRecord = (id: number, signal?: AbortSignal): Promise<Result<Offer>> =>
  request(`/api/offers/${id}`, { signal, read: extractMobileOfferJson })

/** Merges the user's view of a listing with the public record, which wins. One of the two is enough. */
async function loadRecord(id: number, signal?: AbortSignal): Promise<Result<Offer>> {
  const answers = await Promise.all([fetchOwnListingRecord(id, { signal }), loadPublicRecord(id, signal)])
  const records = answers.flatMap(answer => (answer.ok ? answer.value : []))
  if (records.length > 0) return { ok: true, value: Object.assign({}, ...records) }
  const { offer, failure } = await findInLists(id)
  if (offer) return { ok: true, value: offer }
  // "Not found" counts only if every source says so: after any other failure the listing may exist.
  const failures = [...answers.filter(answer => !answer.ok), ...(failure ? [failure] : [])]
  return { ok: false, ...(failures.find(({ kind }) => kind !== 'unknownPath') ?? failures[0]!) }
}

/** The first load merges the user's view with the public record, later ones only fetch the user's view. */
export async function fetchListing(id: number, signal?: AbortSignal): Promise<Result<Offer>> {
  const known = queryClient.getQueryData<Offer>(listingKey(id))
  const answer = known && (await fetchOwnListingRecord(id, { signal }))
  if (answer?.ok) return { ok: true, value: { ...known, ...answer.value } }
  // The listing may be gone, or known only to other endpoints.
  return !answer || answer.kind === 'unknownPath' ? loadRecord(id, signal) : answer
}

/**
 * Loads a listing in any state, for code outside of its page. A missing one isn't requested again until its page opens
 * or it changes.
 */
export async function findListing(id: number): Promise<Result<Offer>> {
  const key = listingKey(id)
  const gone = queryClient.getQueryState<Offer, Failure>(key)?.error
  return gone?.kind === 'unknownPath'
    ? { ok: false, ...gone }
    : fetchSharedQuery({ key, load: signal => fetchListing(id, signal) })
}
