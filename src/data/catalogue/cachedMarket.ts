import { shareIfEqual } from '@/core/query/structuralSharing'
import { isListingClosed, type Listing } from '@/domain/listing'

import { type CatalogueAnswer } from './readCatalogueAnswer'

type Records = Map<number, Listing>

/** `mark` is the sync cursor for the next request, `latest` the records of the last complete response. */
export type CachedMarket = { mark: string; records: Records; latest: Records }

export const emptyCachedMarket = (): CachedMarket => ({ mark: '', records: new Map(), latest: new Map() })

/** Mutates the given records, which nobody else may hold: copying thousands of them for each slice would be slow. */
export function mergeCatalogueResponse(
  { records: before, latest }: CachedMarket,
  { startsAnew, gone, mark, hasMore }: CatalogueAnswer,
  read: readonly (Listing | null)[],
): CachedMarket {
  const records: Records = startsAnew ? new Map() : before
  for (const id of gone) records.delete(id)
  for (const record of read) if (record) records.set(record.id, shareIfEqual(latest.get(record.id), record))
  return { mark, records, latest: hasMore ? latest : records }
}

/** Newest first, or in the service's order if it sends whole lists. */
export function listOpen({ mark, records }: CachedMarket): readonly Listing[] {
  const now = Date.now()
  const open = [...records.values()].filter(listing => !isListingClosed(listing, now))
  return mark ? open.sort((a, b) => b.publishedAt - a.publishedAt || b.id - a.id) : open
}
