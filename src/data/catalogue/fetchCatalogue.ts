import { request, type Result } from '@/core/api'
import { mapInChunks } from '@/core/mapInChunks'
import { type Listing, readListing } from '@/domain/listing'

import { mergeCatalogueResponse, listOpen, emptyCachedMarket } from './cachedMarket'
import { useNewestListings } from './newestListings'
import { readCatalogueAnswer } from './readCatalogueAnswer'

let known = emptyCachedMarket()

/** A service without marks gives the whole list each time. */
function askAfter(mark: string) {
  const slice = { path: `/api/mobile/v1/offers?catalog=1&mark=${encodeURIComponent(mark)}` }
  // Whatever is wrong with one address, the next one may know; but nobody who has most of it wants all of it again.
  const addresses = mark ? [slice] : [slice, { path: '/api/mobile/v1/offers' }, { path: '/api/offers' }]
  return request(addresses, { hasRetries: true, triesAllEndpoints: true, read: readCatalogueAnswer })
}

/**
 * What is on the market. A large one comes in slices, which are read while the screen goes on moving, and later only
 * what has changed. A load that breaks off goes on there next time. What says the same stays the same record.
 */
export async function fetchCatalogue(signal?: AbortSignal): Promise<Result<readonly Listing[]>> {
  let asked = askAfter(known.mark)
  for (;;) {
    const before = known
    const answer = await asked
    if (!answer.ok) return answer
    const { offers, mark, hasMore } = answer.value
    // On its way while this slice is read.
    if (hasMore) asked = askAfter(mark)
    const read = await mapInChunks(offers, readListing)
    if (signal?.aborted) return { ok: false, kind: 'offline', status: 0 }
    if (known === before || !mark) {
      known = mergeCatalogueResponse(before, answer.value, read)
      if (!hasMore) return { ok: true, value: listOpen(known) }
      if (!useNewestListings.getState().listings) useNewestListings.setState({ listings: listOpen(known) })
    } else {
      // Another load has come further meanwhile.
      asked = askAfter(known.mark)
    }
  }
}
