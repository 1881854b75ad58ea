import { request, type Result } from '@/core/api'
import { type Listing, readListing } from '@/domain/listing'

import { findInLists } from './allListings'
import { extractMobileOfferJson } from './extractMobileOfferJson'

/**
 * For a number that somebody typed: looks everywhere at once, and finds ended listings, too. The value is null when there
 * is none.
 */
export async function findOfferById(id: number): Promise<Result<Listing | null>> {
  const [listed, single] = await Promise.all([
    findInLists(id),
    request(`/api/offers/${id}`, { read: extractMobileOfferJson }),
  ])
  const offer = listed.offer ?? (single.ok ? single.value : null)
  if (offer) return { ok: true, value: readListing(offer) }
  // Only the service can say that there is no such listing.
  const failure = listed.failure ?? (single.ok ? null : single)
  return failure && failure.kind !== 'unknownPath' ? { ...failure, ok: false } : { ok: true, value: null }
}
