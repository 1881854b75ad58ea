import { type Failure, request, type Result } from '@/core/api'
import { keepRecordsById } from '@/core/query'
import { isListingClosed, type Listing, parseOfferList, readListings } from '@/domain/listing'

const ADDRESSES = ['/api/mobile/v1/offers?catalog=1', '/api/mobile/v1/offers', '/api/offers']

// Catalogues are long and seldom change: the same text isn't read twice, and what didn't change stays the same record.
let latest: { text: string; listings: readonly Listing[] } | undefined

function readCatalogue(text: string): readonly Listing[] | null {
  if (text === latest?.text) return latest.listings
  const offers = parseOfferList(parseJson(text))
  if (!offers) return null
  latest = { text, listings: keepRecordsById(latest?.listings, readListings(offers)) }
  return latest.listings
}

function parseJson(text: string): unknown {
  try {
    return JSON.parse(text)
  } catch {
    return null
  }
}

/** What is on the market. Whatever is wrong with one address, the next one may know. */
export async function loadCatalogue(): Promise<Result<readonly Listing[]>> {
  let failure: Failure = { kind: 'offline', status: 0 }
  for (const address of ADDRESSES) {
    const answer = await request(address, {
      isPatient: true,
      parse: readCatalogue,
      read: listings => listings as readonly Listing[] | null,
    })
    if (answer.ok) return { ok: true, value: answer.value.filter(listing => !isListingClosed(listing)) }
    failure = answer
  }
  return { ok: false, ...failure }
}
