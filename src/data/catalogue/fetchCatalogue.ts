import { request, type Result } from '@/core/api'
import { mapInChunks } from '@/core/mapInChunks'
import { type Listing, readListing } from '@/domain/listing'

import { emptyCachedMarket, listOpen, mergeCatalogueResponse } from './cachedMarket'
import { useNewestListings } from './newestListings'
import { readCatalogueAnswer } from './readCatalogueAnswer'

let known = emptyCachedMarket()

/** `mark` is the sync cursor. Services without it return the whole list each time. */
function requestChangesSince(mark: string) {
  const slice = { path: `/api/mobile/v1/offers?catalog=1&mark=${encodeURIComponent(mark)}` }
  // The other endpoints return the whole list: a fallback for the first load only, later ones just need the changes.
  const addresses = mark ? [slice] : [slice, { path: '/api/mobile/v1/offers' }, { path: '/api/offers' }]
  return request(addresses, { hasRetries: true, triesAllEndpoints: true, read: readCatalogueAnswer })
}

/**
 * Loads all open listings. A large catalogue comes in slices, parsed in chunks to keep the UI responsive; later calls
 * only load changes. An interrupted load resumes where it stopped. Unchanged listings keep their object identity.
 */
export async function fetchCatalogue(signal?: AbortSignal): Promise<Result<readonly Listing[]>> {
  let asked = requestChangesSince(known.mark)
  for (;;) {
    const before = known
    const answer = await asked
    if (!answer.ok) return answer
    const { offers, mark, hasMore } = answer.value
    // Requests the next slice while this one is parsed.
    if (hasMore) asked = requestChangesSince(mark)
    const read = await mapInChunks(offers, readListing)
    if (signal?.aborted) return { ok: false, kind: 'offline', status: 0 }
    if (known === before || !mark) {
      known = mergeCatalogueResponse(before, answer.value, read)
      if (!hasMore) return { ok: true, value: listOpen(known) }
      if (!useNewestListings.getState().listings) useNewestListings.setState({ listings: listOpen(known) })
    } else {
      // A concurrent load has come further meanwhile: continue from its mark.
      asked = requestChangesSince(known.mark)
    }
  }
}
