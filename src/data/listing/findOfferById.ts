import { request, type Result } from '@/core/api'
import { type Listing, readListing } from '@/domain/listing'

import { findInLists } from './allListings'
import { extractMobileOfferJson } from './extractMobileOfferJson'

/** Finds a listing by a typed number, also an ended one, in all endpoints at once. Null if there is none. */
export async function findOfferById(id: number): Promise<Result<Listing | null>> {
  const [listed, single] = await Promise.all([
    findInLists(id),
    request(`/api/offers/${id}`, { read: extractMobileOfferJson }),
  ])
  const offer = listed.offer ?? (single.ok ? single.value : null)
  if (offer) return { ok: true, value: readListing(offer) }
  // Only "unknownPath" means that there is no such listing: after any other failure it may exist.
  const failure = listed.failure ?? (single.ok ? null : single)
  return failure && failure.kind !== 'unknownPath' ? { ...failure, ok: false } : { ok: true, value: null }
}
