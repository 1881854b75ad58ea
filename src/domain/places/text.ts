import { readDecimal, readText } from '@/core/read'

const COMBINING_MARKS = /[\u0300-\u036f]/g
const FOLDED_NAMES_LIMIT = 5000

// Cached, because thousands of listings share a few names, and Unicode normalization is slow on phones.
const foldedNames = new Map<string, string>()

/** Normalizes place names for comparisons: lower case, without accents. */
export function normalizeLocationMatch(text: unknown): string {
  const name = readText(text)
  const known = foldedNames.get(name)
  if (known !== undefined) return known
  const folded = withoutAccents(name.toLowerCase()).replace(/ł/g, 'l').trim()
  if (foldedNames.size >= FOLDED_NAMES_LIMIT) foldedNames.clear()
  foldedNames.set(name, folded)
  return folded
}

const wholeWords = (text: string) =>
  ` ${normalizeLocationMatch(text)
    .replace(/[^\p{L}\p{N}]+/gu, ' ')
    .trim()} `

/** Whether a text contains a place's name as whole words; "Krakowska 5" doesn't contain "Kraków". */
export const namesPlace = (text: string, name: string): boolean =>
  name !== '' && wholeWords(text).includes(wholeWords(name))

/** Letters without a Unicode decomposition, such as "ł", stay. */
export const withoutAccents = (text: string): string => text.normalize('NFD').replace(COMBINING_MARKS, '')

export type Position = { lat: number; lng: number }

/** Null unless both values are valid. */
export function readPosition(latitude: unknown, longitude: unknown): Position | null {
  const lat = readCoordinate(latitude)
  const lng = readCoordinate(longitude)
  return lat === null || lng === null ? null : { lat, lng }
}

function readCoordinate(value: unknown): number | null {
  const coordinate = typeof value === 'string' ? readDecimal(value) : value
  return typeof coordinate === 'number' && Number.isFinite(coordinate) ? coordinate : null
}
