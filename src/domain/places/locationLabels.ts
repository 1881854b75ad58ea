import { readText } from '@/core/read'

import { DEFAULT_LOCALITY_COUNTRY, normalizeLocalityCountryLabel } from './countries'
import { resolveIsExactLocation, stripHouseNumber } from './streetAddress'
import { REST_OF_COUNTRY_CITY, SERVICE_DISTRICT } from './strictCities'

const joinFilled = (separator: string, ...texts: string[]) => texts.filter(Boolean).join(separator)

/** Empty for the placeholder that the service stores. */
export function readDistrict(district: unknown): string {
  const name = readText(district)
  return name === SERVICE_DISTRICT ? '' : name
}

export function formatLocationLabel(
  city: unknown,
  district: unknown,
  fallback: string = DEFAULT_LOCALITY_COUNTRY,
  country?: unknown,
): string {
  const cityName = readText(city)
  const districtName = readDistrict(district)
  if (cityName === REST_OF_COUNTRY_CITY) return joinFilled(', ', districtName, normalizeLocalityCountryLabel(country))
  return joinFilled(', ', cityName, districtName) || fallback
}

/** The location with its street, without the house number unless the exact address is public. */
export function formatPublicAddress(
  city: unknown,
  district: unknown,
  street: unknown,
  isExactLocation: unknown,
  country?: unknown,
): string {
  const label = normalizeLocalityCountryLabel(country)
  const shownStreet = resolveIsExactLocation(isExactLocation) ? readText(street) : stripHouseNumber(street)
  return joinFilled(' • ', formatLocationLabel(city, district, label, label), shownStreet)
}

/** The geocoder query for an address in a country. */
export const buildGeocodeQuery = (text: unknown, country: unknown): string =>
  joinFilled(', ', readText(text), normalizeLocalityCountryLabel(country))
