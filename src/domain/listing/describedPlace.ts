import { step5Ai as english } from '@/i18n/en/addOffer/step5Ai'
import { step5Ai as polish } from '@/i18n/pl/addOffer/step5Ai'

import { stripHouseNumber } from '../places/streetAddress'

/** The languages in which the app writes descriptions. */
export const writtenTexts = [polish, english]

export type DescribedPlace = { street: string; isExactLocation: boolean }

const FLAT_NUMBER = /(\d\s*\p{L}?)(?:\s*\/\s*|[\s,]+(?:m|lok|mieszkanie|lokal)\.?\s*)\d+\s*\p{L}?$/iu

/**
 * The street as anybody may know it: without the flat's number, and without that of the house while the address is
 * hidden. Empty in a village where the number is all there is.
 */
export function publicStreet({ street, isExactLocation }: DescribedPlace): string {
  if (isExactLocation) return street.trim().replace(FLAT_NUMBER, '$1')
  const name = stripHouseNumber(street)
  return /\p{L}{2}/u.test(name) ? name : ''
}

/** What a description says of the place is what the listing says. All other words stay. */
export function describePlaceAs(place: DescribedPlace, description: string): string {
  const street = publicStreet(place)
  let text = place.isExactLocation ? description : withoutHouseNumbers(description, street)
  for (const { exact, approximate } of writtenTexts.map(({ locationMode }) => locationMode)) {
    text = place.isExactLocation ? text.replace(approximate, exact) : text.replace(exact, approximate)
  }
  return text.replace(ADDRESS_LINE, (line: string, label: string, written: string, added: string) => {
    const address = written.trimEnd()
    const isTrue = `${written}${added}`.startsWith(street) && !/[\p{L}\d]/u.test(written.charAt(street.length))
    return isTrue ? line : `${label} ${street || '—'}${written.slice(address.length)}${added}`
  })
}

/** The label, the address, and what somebody has added behind it. */
const ADDRESS_LINE = new RegExp(
  `^(${writtenTexts.map(({ bullets }) => bullets.address).join('|')}) ([^,(\\n]*)(.*)$`,
  'gm',
)

const STREET_WORD = /(?:\d+\s+)?\p{L}{3,}/gu
const WORD_ENDING = /[aeiouyąęó]{1,2}$/iu

/** What may follow a street as well, and is no house: "5 minut", "3-pokojowe", "54 m²", "2027". */
const AMOUNT =
  /(?:(?:19|20)\d\d(?!\d)|\d+(?:[.,]\d+)?[\s-]{0,2}(?:%|€|[mм]²|m2|(?:m\s?kw|m(?!\.|\s?\d)|km|metr(?:y|ów|ach)|min|minut[ęy]?|pok|pokoi|pokoje|pokojow\p{L}+|rooms?|beds?|zł|pln|eur|lata?|os[oó]by?|комн|мин)(?!\p{L})))/u
/** "7", "7A/3", "nr 7 m. 4", "10-12". */
const HOUSE =
  /(?:(?:nr|numer|no)\.?\s{1,2})?\d{1,4}\p{L}?(?![\p{L}\d:])(?:\s?[/-]\s?\d+\p{L}?)?(?:,?\s(?:m|lok|lokal|mieszkani\p{L})\.?\s?\d+\p{L}?)?/u

/** However the street is declined: "Ogrodowa 7", "przy Ogrodowej 7". */
function withoutHouseNumbers(text: string, street: string): string {
  const last = [...street.matchAll(STREET_WORD)].at(-1)
  if (!last) return text
  const [word] = last
  const behind = street.slice(last.index + word.length).replace(/[^\p{L}\d\s]/gu, '\\$&')
  const name = `(?<!\\p{L})${word.replace(WORD_ENDING, '')}\\p{L}{0,4}${behind}`
  return text.replace(new RegExp(`(${name})\\s{1,2}(?!${AMOUNT.source})${HOUSE.source}`, 'giu'), '$1')
}
