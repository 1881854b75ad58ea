import { asRecord, readEach, readId, readText } from '@/core/read'
import { type Offer, parseOfferList } from '@/domain/listing'

export type CatalogueAnswer = {
  offers: readonly Offer[]
  /** Listings that are no longer on the market. */
  gone: readonly number[]
  /** Sync cursor for the next request; empty if the service only sends whole lists. */
  mark: string
  hasMore: boolean
  /** Replaces everything that was read before. */
  startsAnew: boolean
}

export function readCatalogueAnswer(json: unknown): CatalogueAnswer | null {
  const offers = parseOfferList(json)
  const { gone, mark, hasMore, startsAnew } = asRecord(json)
  return (
    offers && {
      offers,
      gone: readEach(gone, readId) ?? [],
      mark: readText(mark),
      hasMore: hasMore === true,
      startsAnew: startsAnew !== false,
    }
  )
}
