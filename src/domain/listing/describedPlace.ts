import { stripHouseNumber } from '../places/streetAddress'
import { normalizeLocationMatch } from '../places/text'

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

const IN_WORD = '[\\p{L}\\d]'
const BLANK = '[^\\S\\n]'
/** Rest of a house number such as "7A/12" or "7 m. 12". */
const WITH_FLAT = `\\p{L}?(?:[/-]\\d+\\p{L}?)?(?:,?${BLANK}(?:m|lok)\\.?${BLANK}?\\d+\\p{L}?)?`
/** Not "m" before a number, which is a flat's. */
const UNIT = /(?:k?m|[mM]²|ar(?:y|ów)?|ha|min(?:ut[ya]?)?|zł)(?![\p{L}\p{N}]|\.?\s?\d)/u.source
/** "3 pokoje", but not "7 pokój", which is a room in house 7. */
const ROOMS = /(?:1\s+pokój|[2-4]\s+pokoje|\d+\s+pokoi|\d\s+pok)(?!\p{L}|\.?\s?\d)/u.source
/** Excludes numbers that are part of something else: "7-pokojowe", "7,5", "7 000" and "7 m²". */
const ENDS = `(?![\\p{L}\\p{N}]|[/-]${IN_WORD}|[.,:]\\d|${BLANK}{1,2}(?:\\d{3}(?!\\d)|${UNIT}))`
const LAST_WORD = /[\p{L}\d]+(?=["”»]?$)/u
/** Limited, because thousands of digits would make the regular expression below too large to compile. */
const HOUSE_NUMBER = /\d{1,9}/

/**
 * Removes the house number behind this street's name, as in "Dom przy Ogrodowej 7", so that titles and descriptions
 * don't reveal a hidden address. Other words and numbers stay.
 */
export function withoutHouseNumber(text: string, street: string): string {
  const line = street.trim()
  const name = stripHouseNumber(line)
  const digits = HOUSE_NUMBER.exec(line.slice(name.length))?.[0]
  const lastWord = LAST_WORD.exec(name)?.[0]
  if (!digits || !lastWord) return text
  const number = `${BLANK}{1,2}(?!${ROOMS})(?:nr\\.?${BLANK})?${digits}${WITH_FLAT}`
  const wordAndNumber = new RegExp(`(?<!${IN_WORD})(${IN_WORD}+)(["”»]?)(?:${number})+${ENDS}`, 'gu')
  return text.replace(wordAndNumber, (found, word: string, quote: string) =>
    isFormOf(word, lastWord) ? word + quote : found,
  )
}

/** Endings of declined street names: "Przy Ogrodowej", "na Rynku", "w Nowym Świecie", "w Alejach Jerozolimskich". */
const DECLINED = /(?:ej|u|[csz]ie|ze|ach|[iy]m|[iy]ch)$/

/**
 * Ignores accents, which many owners don't type. The capital letter distinguishes the street "Nowa" from a new kitchen.
 */
function isFormOf(word: string, name: string): boolean {
  if (/^\p{Ll}/u.test(word)) return false
  const [written, known] = [normalizeLocationMatch(word), normalizeLocationMatch(name)]
  const beginning = known.slice(0, Math.max(3, known.length - 3))
  return written === known || (written.startsWith(beginning) && DECLINED.test(written))
}
