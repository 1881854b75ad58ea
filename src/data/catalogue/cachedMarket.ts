import { shareIfEqual } from '@/core/query/structuralSharing'
import { isListingClosed, type Listing } from '@/domain/listing'

import { type CatalogueAnswer } from './readCatalogueAnswer'

type Records = Map<number, Listing>

/** What has been read of the market, the mark that brings what comes next, and what the last complete answer said. */
export type CachedMarket = { mark: string; records: Records; latest: Records }

export const emptyCachedMarket = (): CachedMarket => ({ mark: '', records: new Map(), latest: new Map() })

/** Takes the known records over, which nobody else may hold: thousands of them aren't copied for each slice. */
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

/** Newest first, or in the order of a service that gives whole lists. */
export function listOpen({ mark, records }: CachedMarket): readonly Listing[] {
  const now = Date.now()
  const open = [...records.values()].filter(listing => !isListingClosed(listing, now))
  return mark ? open.sort((a, b) => b.publishedAt - a.publishedAt || b.id - a.id) : open
}
