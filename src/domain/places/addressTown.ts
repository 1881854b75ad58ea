import { placeBehindHouse, stripHouseNumber } from './streetAddress'
import { isKnownStandaloneLocality, isStrictCityDistrictName } from './strictCities'
import { normalizeLocationMatch } from './text'
import { extractVillageLocalityFromStreet, withoutStreetType } from './villageAddress'

/**
 * Whether an address contains its town. A district of `city` doesn't count, and `known`, the town found in the text,
 * may be the street's name, as in "Leszno 12".
 */
export function namesItsTown(address: string, city: string, known: string | undefined): boolean {
  const street = stripHouseNumber(address)
  const name = normalizeLocationMatch(withoutStreetType(street))
  if (isKnownStandaloneLocality(name) || street.includes(',')) return true
  if (known !== undefined && normalizeLocationMatch(known) !== name) return true
  const place = placeBehindHouse(address)
  return place !== '' && !isStrictCityDistrictName(city, place)
}

/** The place that an address names: "Wetlina" for "Wetlina 30" and "Polna 4, Wetlina". */
export const placeNamedIn = (address: string): string =>
  placeBehindHouse(address).split(',', 1)[0]!.trim() || extractVillageLocalityFromStreet(address)

/** "Krupówki 10" for "Krupówki 10, 34-500 Zakopane". */
function withoutPlace(address: string): string {
  const place = placeBehindHouse(address)
  return place === '' ? address : address.slice(0, -place.length).replace(/[\s,]+(?:\d\d-\d{3}\s+)?$/, '')
}

/** The address without its town, which is shown beside it. */
export function withoutTown(address: string, ...town: string[]): string {
  const names = town.map(normalizeLocationMatch)
  const parts = placeBehindHouse(address).split(/,\s*/)
  return parts.every(part => names.includes(normalizeLocationMatch(part))) ? withoutPlace(address) : address
}

/** The place behind the house number. If the address has lost it, the place in an `earlier` version. */
export function villageBehind(address: string, earlier: readonly string[]): string {
  const line = withoutPlace(address)
  const full = [address, ...earlier].find(text => placeBehindHouse(text) !== '' && withoutPlace(text) === line)
  return full ? placeNamedIn(full) : ''
}
