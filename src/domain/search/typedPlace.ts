import { memoizeWeak } from '@/core/memo'

import { type Listing } from '../listing'
import { normalizeLocationMatch, STRICT_CITIES } from '../places'

const cityKeys = new Set(STRICT_CITIES.map(normalizeLocationMatch))

const BETWEEN_WORDS = /[\s,.;()/-]+/

/** Puts a space around each word, so that whole words can be found. */
const spread = (...names: string[]) => ` ${names.join(' ').split(BETWEEN_WORDS).join(' ')} `

/** Computed on first use, because normalizing thousands of streets is slow, and only needed for a typed place. */
const wordsOf = memoizeWeak(({ cityKey, districtKey, street }: Listing) => ({
  places: spread(cityKey, districtKey),
  street: spread(normalizeLocationMatch(street)),
}))

/**
 * The test for a typed place. The name of a large city means only that city; any other words may be towns, districts or
 * streets. Towns and districts match from their first letters. Streets match only by whole words, or a town would also
 * find streets that are named after it.
 */
export function testTypedPlace(typed: string): (listing: Listing) => boolean {
  const key = normalizeLocationMatch(typed)
  if (cityKeys.has(key)) return ({ cityKey }) => cityKey === key
  const words = key.split(BETWEEN_WORDS).filter(Boolean)
  if (words.length === 0) return () => true
  const wanted = words.map(word => ({ start: ` ${word}`, whole: ` ${word} ` }))
  return listing => {
    const { places, street } = wordsOf(listing)
    return wanted.every(({ start, whole }) => places.includes(start) || street.includes(whole))
  }
}
