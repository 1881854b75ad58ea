import { readText } from '@/core/read'
import { type GeocodedPlace } from '@/platform/location'
import {
  countryFieldsFromGeocodedPlace,
  DEFAULT_LOCALITY_COUNTRY,
  DEFAULT_LOCALITY_COUNTRY_CODE,
  detectStrictCityFromCoordinates,
  extractVillageLocalityFromStreet,
  isIndependentTownName,
  type LocationPatch,
  normalizeLocationMatch,
  type Position,
  resemblesStrictCity,
  resolvePinLocationFromGeocodedPlace,
  REST_OF_COUNTRY_CITY,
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
  const town = ownTown(place, pin)
  if (town) return { city: REST_OF_COUNTRY_CITY, district: town, ...countryFieldsFromGeocodedPlace(place) }

  const found = resolvePinLocationFromGeocodedPlace(
    { ...place, subregion: withoutNamesake(place.subregion), region: withoutNamesake(place.region) },
    { streetHint: mayNameVillage(street, place) ? street : '', ...pin, anchorStrictCity: city },
  )
  const strictCity = found.mode === 'strict' ? found.strictCity : found.district
  if (found.mode === 'strict' || STRICT_CITY_DISTRICTS[strictCity]) {
    return strictPlace(strictCity, closestDistrict(strictCity, pin, place.district))
  }
  const { district, localityCountry, localityCountryCode } = found
  return { city: found.city, district, localityCountry, localityCountryCode }
}

/** The geocoder's town; empty if it may be a big city, or a part or street of one. */
function ownTown({ city, street }: GeocodedPlace, { lat, lng }: Position): string {
  const town = readText(city)
  const isOutside = detectStrictCityFromCoordinates(lat, lng) === null
  const isTown = resemblesStrictCity(town) || (isOutside && isIndependentTownName(town))
  return isTown && (isOutside || town !== street) ? town : ''
}

/** Counties and provinces such as "poznański" and "Łódzkie" would count as the city. */
const withoutNamesake = (text?: string | null) => (resemblesStrictCity(text) ? null : text)

/** "Polna 4" isn't in a village called Polna if the geocoder knows the surroundings by other names. */
function mayNameVillage(address: string, { district, street }: GeocodedPlace): boolean {
  const names = [district, street].map(normalizeLocationMatch).filter(Boolean)
  return names.length === 0 || names.includes(normalizeLocationMatch(extractVillageLocalityFromStreet(address)))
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
