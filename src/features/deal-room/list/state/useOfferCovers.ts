import { type Result } from '@/core/api'
import { type UserSession, useUserQueries } from '@/core/query'
import { knownListing } from '@/data/catalogue'
import { findOfferById } from '@/data/listing'
import { type Deal } from '@/domain/deals'

type Cover = { address: string | null }

const keyOf = (offerId: number) => ['offerCover', offerId]

/** By the id of the listing, for deals that bring no picture of it. Each listing is looked up once. */
export const useOfferCovers = (deals: readonly Deal[]) =>
  useUserQueries<Cover>({
    ids: [...new Set(deals.flatMap(({ cover, offerId }) => (cover === null && offerId !== null ? offerId : [])))],
    ...{ keyOf, load, isLasting: true },
  })

async function load(offerId: number, { token }: UserSession): Promise<Result<Cover>> {
  const known = knownListing(offerId)?.cover
  if (known) return { ok: true, value: { address: known } }
  const found = await findOfferById(offerId, token)
  return found.ok ? { ok: true, value: { address: found.value?.cover ?? null } } : found
}
