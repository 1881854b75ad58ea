import { stripHouseNumber } from '../places/streetAddress'
import { normalizeLocationMatch } from '../places/text'
import { changesBetween, updateLines, writtenTexts } from './generatedLines'

export type DescribedPlace = {
  street: string
  isExactLocation: boolean
  /** Poland if missing. */
  localityCountryCode?: string
}

const FLAT_NUMBER = /(\d\s*\p{L}?)(?:\s*\/\s*|[\s,]+(?:m|lok|mieszkanie|lokal)\.?\s*)\d+\s*\p{L}?$/iu
/** Abroad the house number may come first, as in "12 Rue de Rivoli", but not in "5th Avenue". */
const NUMBER_IN_FRONT = /^\d+\p{L}?(?:[/-]\d+\p{L}?)?,?\s(?=\D)/u

/**
 * The street as anybody may see it: without the flat number, and without the house number if the address is hidden.
 * Empty in a village whose addresses are only numbers.
 */
export function publicStreet({ street, isExactLocation, localityCountryCode }: DescribedPlace): string {
  if (isExactLocation) return street.trim().replace(FLAT_NUMBER, '$1')
  const line = stripHouseNumber(street)
  const isAbroad = (localityCountryCode || 'PL') !== 'PL'
  const name = isAbroad ? line.replace(NUMBER_IN_FRONT, '') : line
  return /\p{L}{2}/u.test(name) ? name : ''
}

/** Same order for every place, because lines are compared by index. */
const placeLines = (place: DescribedPlace): string[] =>
  writtenTexts.flatMap(({ bullets, locationMode }) => [
    `${bullets.address} ${publicStreet(place) || '—'}`,
    `${bullets.locationMode} ${place.isExactLocation ? locationMode.exact : locationMode.approximate}`,
  ])

/**
 * Updates the generated lines about the place. Those of a hidden address lose the house number even if it was hidden
 * before, because another device may have saved an older text.
 */
export function updatePlaceLines(description: string, before: DescribedPlace, now: DescribedPlace): string {
  const outdated = [before, now].flatMap(place => [place, { ...place, isExactLocation: true }])
  return updateLines(
    description,
    outdated.flatMap(place => changesBetween(placeLines(place), placeLines(now))),
  )
}

/** Follows a number that counts or measures: "3 pokoje", "54,5 m²", "450 000 zł". "7 m. 3" is a house and its flat. */
const AMOUNT =
  /\d|[.,]\d|\s\d{3}(?!\d)|-\p{L}|\.?\s?pi[eę]t|\s?(?:pok|syp|room|комн|[mм](?:²|2|in|etr[oóy]|kw|(?!\p{L}|\.\s?\d))|km|zł|tys|ar|ha)/u
    .source

/** Matches the street with its house number. If `street` has no number, any number behind the name counts. */
function addressPattern(street: string): string | null {
  const line = stripHouseNumber(street)
  const known = /\d{1,9}/.exec(street.trim().slice(line.length))?.[0]
  // Without a number, nothing tells the street from a town that the owner has typed, too: "Karmelicka, Kraków".
  const names = (known ? [line] : line.split(',', 3)).flatMap(part => part.match(/[\p{L}\d]+/gu)?.at(-1) ?? [])
  if (names.length === 0) return null
  // "20 m 3" is the flat behind a known number, and otherwise an area.
  const number = known ? `${known}(?:\\sm\\s\\d+)?` : '\\d{1,3}'
  // Polish names are declined, and many people type no accents: "Długa", "przy Dlugiej".
  const stems = names.map(name => name.slice(0, Math.max(3, name.length - 2)).slice(0, 30))
  const letters = stems.join('|').replace(/[^|]/gu, letter => `[${letter}${normalizeLocationMatch(letter)}]`)
  return `(?<![\\p{L}\\d])(?:${letters})\\p{L}{0,4}["”»]?[^\\S\\n]{1,2}(?:nr\\.?\\s?)?${number}(?!${AMOUNT})`
}

/**
 * The owner's lines that seem to reveal the house number of a hidden address, such as "Dom przy Ogrodowej 7". Only a
 * guess: the owner decides. Of long lines, returns the words around the address.
 */
export function linesWithHouseNumber(text: string, place: DescribedPlace): string {
  const address = place.isExactLocation ? null : addressPattern(place.street)
  // Runs at every key press, and most texts have no address.
  if (!address || !new RegExp(address, 'iu').test(text)) return ''
  const own = updatePlaceLines(text, place, place)
  const lines = own.matchAll(new RegExp(`(?<!\\S).{0,60}${address}.{0,60}(?!\\S)`, 'giu'))
  const cut = (next = '\n') => (next === '\n' ? '' : '…')
  const shown = Array.from(lines, ({ index, 0: line }) => cut(own[index - 1]) + line + cut(own[index + line.length]))
  return shown.join('\n')
}
