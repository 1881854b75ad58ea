import { placeBehindHouse, stripHouseNumber } from './streetAddress'
import { isKnownStandaloneLocality, isStrictCityDistrictName } from './strictCities'
import { normalizeLocationMatch } from './text'
import { withoutStreetType } from './villageAddress'

/**
 * Whether an address says itself in which town it lies. A district of the `city` around is none, and the `known` town
 * that the text names may be its street: "Leszno 12".
 */
export function namesItsTown(address: string, city: string, known: string | undefined): boolean {
  const street = stripHouseNumber(address)
  const name = normalizeLocationMatch(withoutStreetType(street))
  if (isKnownStandaloneLocality(name) || street.includes(',')) return true
  if (known !== undefined && normalizeLocationMatch(known) !== name) return true
  const place = placeBehindHouse(address)
  return place !== '' && !isStrictCityDistrictName(city, place)
}
