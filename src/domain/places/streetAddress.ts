import { readText } from '@/core/read'

const KIND_OF_STREET = '(?:ul|ulica|al|aleja|aleje|pl|plac|os|osiedle|rondo|skwer)\\.?\\s+'
/** "ul. ", "aleje " and the like at the start of an address. */
export const STREET_TYPE_PREFIX = new RegExp(`^${KIND_OF_STREET}`, 'iu')
const BEFORE_NUMBER = '(?<!\\p{L})(?:nr|numer|budynek|bud|blok|bl|lokal|lok|mieszkanie|m)(?!\\p{L})\\.?'
/** Words behind a number that belongs to the street's name: "Aleja 29 Listopada", "Żołnierzy 1 Armii". */
const COUNTED =
  'stycznia|lutego|marca|kwietnia|maja|czerwca|lipca|sierpnia|września|października|listopada|grudnia|roku|' +
  'lecia|pułku|dywizji|armii|brygady|batalionu|korpusu|eskadry'

/** A number that ends the name: "Dywizjonu 303". */
const NUMBERED = 'dywizjonu\\s{1,3}'

/** A number that opens the name belongs to it: "3 Maja", "ul. 1 Praskiego Pułku". */
const NAME_OPENING = new RegExp(
  `^(?:${KIND_OF_STREET}(?=\\d+\\S*\\s+(?!${BEFORE_NUMBER})[^\\s\\d]{3}))?(?:\\d[^\\s,;(]*|${NUMBERED}\\d+|\\p{L}+)`,
  'iu',
)

/** The house number and all behind it: "5A/3", "nr 5", "5, lok. U3", "10-12 (parter)" or "51, 00-838 Warszawa". */
const FROM_HOUSE_NUMBER_ON = new RegExp(
  `[^\\p{L}\\d]{0,9}(?:${BEFORE_NUMBER}\\s?)?(?!\\d+[\\s-](?:${COUNTED})(?![^\\s,]))(?<!\\d|${NUMBERED})\\d.*$`,
  'isu',
)

/** The street line for people who may not see the exact address. */
export function stripHouseNumber(street: unknown): string {
  const line = readText(street)
  const opening = NAME_OPENING.exec(line)?.[0] ?? ''
  return opening + line.slice(opening.length).replace(FROM_HOUSE_NUMBER_ON, '')
}

export const hasHouseNumber = (street: string): boolean => stripHouseNumber(street) !== street

const OF_A_HOUSE = 'numer|budynek|bud|blok|lokal|lok|mieszkanie|klatka|piętro|parter|oficyna|wejście|brama|segment'
const PLACE = new RegExp(`(?<!\\p{L})(?!(?:${OF_A_HOUSE})(?!\\p{L}))\\p{L}{3}.*$`, 'isu')

/** The place behind the house number: a town in "Krupówki 10 Zakopane", nothing in "Długa 5 m. 4 klatka B". */
export function placeBehindHouse(street: unknown): string {
  const line = readText(street)
  return PLACE.exec(line.slice(stripHouseNumber(line).length))?.[0] ?? ''
}

/** Whether the exact address is public. */
export const resolveIsExactLocation = (value: unknown): boolean =>
  value !== false && value !== 0 && value !== '0' && value !== 'false'
