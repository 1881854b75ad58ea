import { type Failure, request, type Result } from '@/core/api'
import { fetchSharedQuery, queryClient, userKey } from '@/core/query'
import { useAuthStore } from '@/core/session'
import { type Offer } from '@/domain/listing'

import { findInLists } from './allListings'
import { extractMobileOfferJson } from './extractMobileOfferJson'

/** The user's own view holds more than a guest's. */
export function listingKey(id: number | null, userId = useAuthStore.getState().user?.id) {
  return userId ? userKey(userId, 'listing', id) : (['listing', id] as const)
}

type Viewing = {
  /** Of the viewer, where something had to be waited for. */
  token?: string | null
  signal?: AbortSignal
}

/**
 * The record as the signed-in user may see it. Whoever sends a whole listing back needs this one: the public record has
 * a rough place where the address is hidden.
 */
export const fetchOwnListingRecord = (
  id: number,
  { token = useAuthStore.getState().token, signal }: Viewing = {},
): Promise<Result<Offer>> => request(`/api/mobile/v1/offers/${id}`, { token, signal, read: extractMobileOfferJson })

const loadPublicRecord = (id: number, signal?: AbortSignal): Promise<Result<Offer>> =>
  request(`/api/offers/${id}`, { signal, read: extractMobileOfferJson })

/** The user's view of a listing with the public record laid over it. One of the two is enough. */
async function loadRecord(id: number, signal?: AbortSignal): Promise<Result<Offer>> {
  const answers = await Promise.all([fetchOwnListingRecord(id, { signal }), loadPublicRecord(id, signal)])
  const records = answers.flatMap(answer => (answer.ok ? answer.value : []))
  if (records.length > 0) return { ok: true, value: Object.assign({}, ...records) }
  const { offer, failure } = await findInLists(id)
  if (offer) return { ok: true, value: offer }
  // It is gone only when nobody knows it: any other failure may hide it.
  const failures = [...answers.filter(answer => !answer.ok), ...(failure ? [failure] : [])]
  return { ok: false, ...(failures.find(({ kind }) => kind !== 'unknownPath') ?? failures[0]!) }
}

/** The first record has public words; from then on the user's own view is read, and laid over what is known. */
export async function fetchListing(id: number, signal?: AbortSignal): Promise<Result<Offer>> {
  const known = queryClient.getQueryData<Offer>(listingKey(id))
  const answer = known && (await fetchOwnListingRecord(id, { signal }))
  if (answer?.ok) return { ok: true, value: { ...known, ...answer.value } }
  // It may have gone since, or be found in other ways alone.
  return !answer || answer.kind === 'unknownPath' ? loadRecord(id, signal) : answer
}

/**
 * A listing by its number, in whatever state it is, for code outside of its page. One that doesn't exist isn't asked for
 * again until its page opens or somebody changes it.
 */
export async function findListing(id: number): Promise<Result<Offer>> {
  const key = listingKey(id)
  const gone = queryClient.getQueryState<Offer, Failure>(key)?.error
  return gone?.kind === 'unknownPath'
    ? { ok: false, ...gone }
    : fetchSharedQuery({ key, load: signal => fetchListing(id, signal) })
}
