/*
 * Finds cover photos for deals that lack one, from the cached listing if that has a cover,
 * otherwise by a request.
 */
import { type Result } from '@/core/api'
import { useUserQueries } from '@/core/query'
import { getCachedListing } from '@/data/catalogue'
import { findListing } from '@/data/listing'
import { type Deal } from '@/domain/deals'
import { offerCover } from '@/domain/listing'

/**
 * An object, so that a listing without a photo differs from one that hasn't loaded.
 */
type Cover = { address: string | null }

const keyOf = (offerId: number) => ['offerCover', offerId]

/** Photos by listing id, for deals that contain none. Each listing is fetched once. */
export const useOfferCovers = (deals: readonly Deal[]) =>
  useUserQueries<Cover>({
    ids: [...new Set(deals.flatMap(({ cover, offerId }) => (cover === null && offerId !== null ? offerId : [])))],
    keyOf,
    load,
    isLasting: true,
    showsListings: true,
  }).known

async function load(offerId: number): Promise<Result<Cover>> {
  const known = getCachedListing(offerId)?.cover
  if (known) return { ok: true, value: { address: known } }
  const found = await findListing(offerId)
  if (found.ok) return { ok: true, value: { address: offerCover(found.value) } }
  // An unknown listing counts as an answer, "no photo". Other failures are passed on as failures.
  return found.kind === 'unknownPath' ? { ok: true, value: { address: null } } : found
}
