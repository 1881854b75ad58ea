import { readText } from '@/core/read'

import { STREET_TYPE_PREFIX } from './streetAddress'
import { isLikelyStandaloneVillage, isStrictCityDistrictName } from './strictCities'
import { normalizeLocationMatch } from './text'

// Villages without streets have addresses such as "Sitaniec 12": the village's name and a house number.

const WORD_AND_NUMBER = /^(\S+)\s+\d/
const WORD_AND_HOUSE_NUMBER = /^(\S+)\s+\d+[a-ząćęłńóśźż]?(?:\/\d+[a-ząćęłńóśźż]?)?$/i

export const hasStreetTypePrefix = (text: string): boolean => STREET_TYPE_PREFIX.test(text)

export const withoutStreetType = (street: string): string => street.replace(STREET_TYPE_PREFIX, '')

/** The village in an address such as "Sitaniec 12"; empty for any other address, and for a place in the given city. */
export function extractVillageLocalityFromStreet(street: unknown, strictCity?: string | null): string {
  const line = readText(street)
  const word = hasStreetTypePrefix(line) ? undefined : WORD_AND_HOUSE_NUMBER.exec(line)?.[1]
  if (!word) return ''
  const isOfCity =
    strictCity &&
    (normalizeLocationMatch(word) === normalizeLocationMatch(strictCity) || isStrictCityDistrictName(strictCity, word))
  return isOfCity ? '' : word
}

/** Whether a line begins like a village address, of the given village when there is one; more text may follow. */
export function isVillageStyleAddress(street: unknown, village?: string): boolean {
  const line = readText(street)
  const word = hasStreetTypePrefix(line) ? undefined : WORD_AND_NUMBER.exec(line)?.[1]
  if (!word) return false
  return !village || normalizeLocationMatch(word) === normalizeLocationMatch(village)
}

export const isStandaloneVillageAddress = (street: unknown, village: string): boolean =>
  village.trim() !== '' && isVillageStyleAddress(street, village) && isLikelyStandaloneVillage(village)

/** Keeps a typed village address if the geocoder knows only the village's name. */
export function preserveVillageStreetHint(typedStreet: unknown, geocodedStreet: unknown): string {
  const typed = readText(typedStreet)
  const geocoded = readText(geocodedStreet)
  if (!typed || !geocoded) return typed || geocoded

  const village = extractVillageLocalityFromStreet(typed)
  const keepsTyped =
    isStandaloneVillageAddress(typed, village) &&
    !extractVillageLocalityFromStreet(geocoded) &&
    normalizeLocationMatch(geocoded.split(/\s/, 1)[0]) === normalizeLocationMatch(village)
  return keepsTyped ? typed : geocoded
}
