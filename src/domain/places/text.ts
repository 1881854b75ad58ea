import { readDecimal, readText } from '@/core/read'

const COMBINING_MARKS = /[\u0300-\u036f]/g
const FOLDED_NAMES_LIMIT = 5000

// Thousands of listings share a few names, and decomposing a text is slow on phones.
const foldedNames = new Map<string, string>()

/** The form in which place names are compared: small letters without accents. */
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

/** Whether a text holds a place's name; "Krakowska 5" doesn't hold "Kraków". */
export const namesPlace = (text: string, name: string): boolean =>
  name !== '' && wholeWords(text).includes(wholeWords(name))

/** Letters that are no plain one with a mark, such as "ł", stay. */
export const withoutAccents = (text: string): string => text.normalize('NFD').replace(COMBINING_MARKS, '')

export type Position = { lat: number; lng: number }

/** The position that both values give together, or null. */
export function readPosition(latitude: unknown, longitude: unknown): Position | null {
  const lat = readCoordinate(latitude)
  const lng = readCoordinate(longitude)
  return lat === null || lng === null ? null : { lat, lng }
}

function readCoordinate(value: unknown): number | null {
  const coordinate = typeof value === 'string' ? readDecimal(value) : value
  return typeof coordinate === 'number' && Number.isFinite(coordinate) ? coordinate : null
}
