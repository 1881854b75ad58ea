import { request, type Result } from '@/core/api'
import { inTurns } from '@/core/inTurns'
import { keepEqual } from '@/core/query/keepRecords'
import { isListingClosed, type Listing, readListing } from '@/domain/listing'

import { useNewestListings } from './newestListings'
import { type CatalogueAnswer, readCatalogueAnswer } from './readCatalogueAnswer'

type Records = Map<number, Listing>

/** What has been read so far, the mark that brings what comes next, and what the last complete answer said. */
type Known = { mark: string; records: Records; latest: Records }

let known: Known = { mark: '', records: new Map(), latest: new Map() }

/** A service without marks gives the whole list each time. */
function askAfter(mark: string) {
  const slice = { path: `/api/mobile/v1/offers?catalog=1&mark=${encodeURIComponent(mark)}` }
  // Whatever is wrong with one address, the next one may know; but nobody who has most of it wants all of it again.
  const addresses = mark ? [slice] : [slice, { path: '/api/mobile/v1/offers' }, { path: '/api/offers' }]
  return request(addresses, { isPatient: true, triesAll: true, read: readCatalogueAnswer })
}

/**
 * What is on the market. A large one comes in slices, which are read while the screen goes on moving, and later only
 * what has changed. A load that breaks off goes on there next time. What says the same stays the same record.
 */
export async function loadCatalogue(signal?: AbortSignal): Promise<Result<readonly Listing[]>> {
  let asked = askAfter(known.mark)
  for (;;) {
    const before = known
    const answer = await asked
    if (!answer.ok) return answer
    const { offers, mark, hasMore } = answer.value
    // On its way while this slice is read.
    if (hasMore) asked = askAfter(mark)
    const read = await inTurns(offers, readListing)
    if (signal?.aborted) return { ok: false, kind: 'offline', status: 0 }
    if (known === before || !mark) {
      known = join(before, answer.value, read)
      if (!hasMore) return { ok: true, value: listOpen(known) }
      if (!useNewestListings.getState().listings) useNewestListings.setState({ listings: listOpen(known) })
    } else {
      // Another load has come further meanwhile.
      asked = askAfter(known.mark)
    }
  }
}

function join({ records: before, latest }: Known, answer: CatalogueAnswer, read: readonly (Listing | null)[]): Known {
  const { startsAnew, gone, mark, hasMore } = answer
  const records: Records = startsAnew ? new Map() : before
  for (const id of gone) records.delete(id)
  for (const record of read) if (record) records.set(record.id, keepEqual(latest.get(record.id), record))
  return { mark, records, latest: hasMore ? latest : records }
}

function listOpen({ mark, records }: Known) {
  const now = Date.now()
  const open = [...records.values()].filter(listing => !isListingClosed(listing, now))
  return mark ? open.sort((a, b) => b.publishedAt - a.publishedAt || b.id - a.id) : open
}
