import { request, type Result } from '@/core/api'
import { keepRecordsById } from '@/core/query'
import { parseJson } from '@/core/values'
import { isListingClosed, type Listing, readListingList } from '@/domain/listing'

const ADDRESSES = [
  { path: '/api/mobile/v1/offers?catalog=1' },
  { path: '/api/mobile/v1/offers' },
  { path: '/api/offers' },
]

// Catalogues are long and seldom change: the same text isn't read twice, and what didn't change stays the same record.
let latest: { text: string; listings: readonly Listing[] } | undefined

function readCatalogue(text: string): readonly Listing[] | null {
  if (text === latest?.text) return latest.listings
  const listings = readListingList(parseJson(text))
  if (!listings) return null
  latest = { text, listings: keepRecordsById(latest?.listings, listings) }
  return latest.listings
}

/** What is on the market. Whatever is wrong with one address, the next one may know. */
export async function loadCatalogue(): Promise<Result<readonly Listing[]>> {
  const answer = await request(ADDRESSES, {
    isPatient: true,
    triesAll: true,
    // Asks whether the answer of last time still holds, where the patient way would have it sent again.
    headers: { 'Cache-Control': 'max-age=0', Pragma: '' },
    parse: readCatalogue,
    read: listings => listings as readonly Listing[] | null,
  })
  return answer.ok ? { ok: true, value: answer.value.filter(listing => !isListingClosed(listing)) } : answer
}
