import { memoizeWeak } from '@/core/memo'

import { type Listing } from '../listing'
import { normalizeLocationMatch, STRICT_CITIES } from '../places'

const cityKeys = new Set(STRICT_CITIES.map(normalizeLocationMatch))

const BETWEEN_WORDS = /[\s,.;()/-]+/

/** Each word stands between two blanks. */
const spread = (...names: string[]) => ` ${names.join(' ').split(BETWEEN_WORDS).join(' ')} `

/** Folding thousands of streets takes a moment, and only who types a place has to wait for it. */
const wordsOf = memoizeWeak(({ cityKey, districtKey, street }: Listing) => ({
  places: spread(cityKey, districtKey),
  street: spread(normalizeLocationMatch(street)),
}))

/**
 * The test for a place as somebody types it: the name of a large city means that city, anything else may be a town, a
 * district, a street, or several of them. Places are found from their first letters on; of a street the whole word
 * counts, or every town would bring the streets that are named after it.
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
