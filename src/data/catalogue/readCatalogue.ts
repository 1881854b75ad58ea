import { keepRecordsById } from '@/core/query/keepRecords'
import { parseJson } from '@/core/values'
import { type Listing, parseOfferList, readListing, readListingList } from '@/domain/listing'

/** How a list begins, and what lies between two of its listings. Within a text the quotes would be masked. */
const START = '"offers":[{"id":'
const SEAM = '},{"id":'

/** The record of each listing by its part of the answer. */
type Parts = ReadonlyMap<string, Listing>

const none: Parts = new Map()
let latest: { parts: Parts; listings?: readonly Listing[] } = { parts: none }

/** Reads only the listings whose text isn't known. Null for an answer that can't be cut into its listings. */
function readParts(answer: string, known: Parts): Parts | null {
  const start = answer.indexOf(START)
  if (start < 0) return null
  const texts = answer.slice(start + START.length, answer.lastIndexOf('}]')).split(SEAM)
  const news = texts.filter(text => !known.has(text))
  const areAllNew = news.length === texts.length
  const read = parseOfferList(parseJson(areAllNew ? answer : `[${news.map(text => `{"id":${text}}`).join()}]`))
  // Else a cut went through the middle of a listing.
  if (read?.length !== news.length) return null
  const parts = new Map<string, Listing>()
  let next = 0
  for (const text of texts) {
    const listing = known.get(text) ?? readListing(read[next++])
    if (listing) parts.set(text, listing)
  }
  return parts
}

/**
 * The listings of a catalogue's answer. Catalogues are long, and between two polls little changes: what was read once
 * isn't read again, and what says the same stays the same record.
 */
export function readCatalogue(answer: string): readonly Listing[] | null {
  const parts = readParts(answer, latest.parts)
  const listings = parts ? [...parts.values()] : readListingList(parseJson(answer))
  if (!listings) return null
  latest = { parts: parts ?? none, listings: keepRecordsById(latest.listings, listings) }
  return latest.listings!
}
