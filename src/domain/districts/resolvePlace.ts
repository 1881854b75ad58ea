import { type GeocodedPlace } from '@/platform/location'
import {
  DEFAULT_LOCALITY_COUNTRY,
  DEFAULT_LOCALITY_COUNTRY_CODE,
  type LocationPatch,
  type Position,
  resolvePinLocationFromGeocodedPlace,
  STRICT_CITY_DISTRICTS,
} from '../places'

import { closestDistrict } from './closestDistrict'

type Hints = {
  /** The street line that the owner typed. */
  street: string
  /** The draft's city; a pin near its border stays there. */
  city: string
}

/** City, district and country of a pin, as the draft holds them. */
export function resolvePlace(place: GeocodedPlace, pin: Position, { street, city }: Hints): LocationPatch {
  const found = resolvePinLocationFromGeocodedPlace(place, { streetHint: street, ...pin, anchorStrictCity: city })
  if (found.mode === 'strict') {
    return strictPlace(found.strictCity, closestDistrict(found.strictCity, pin, place.district))
  }
  const { district, localityCountry, localityCountryCode } = found
  return { city: found.city, district, localityCountry, localityCountryCode }
}

/** Without a valid `district`, the first one of the city. */
export function strictPlace(city: string, district?: string): LocationPatch {
  const districts = STRICT_CITY_DISTRICTS[city] ?? []
  return {
    city,
    district: districts.find(name => name === district) ?? districts[0] ?? '',
    localityCountry: DEFAULT_LOCALITY_COUNTRY,
    localityCountryCode: DEFAULT_LOCALITY_COUNTRY_CODE,
  }
}
