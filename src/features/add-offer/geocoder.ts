import { inTime } from '@/core/wait'
import {
  buildGeocodeQuery,
  METRO_STRICT_CITIES,
  normalizeLocationMatch,
  type Position,
  REST_OF_COUNTRY_CITY,
  UNKNOWN_LOCALITY,
} from '@/domain/places'
import { deviceLocation, type GeocodedPlace } from '@/platform/location'

import { type OfferDraft } from './draft/draft'

const toPin = ({ latitude, longitude }: { latitude: number; longitude: number }): Position => ({
  lat: latitude,
  lng: longitude,
})

export async function findPlace({ lat, lng }: Position): Promise<GeocodedPlace | null> {
  const places = await inTime(deviceLocation.reverseGeocode({ latitude: lat, longitude: lng }))
  return places?.[0] ?? null
}

export async function findPin(address: string, country: string): Promise<Position | null> {
  const [best] = (await inTime(deviceLocation.geocode(buildGeocodeQuery(address, country)))) ?? []
  return best ? toPin(best) : null
}

/** The same street is in many towns: that of the draft comes first. */
export async function findAddress(
  street: string,
  { city, district, localityCountry }: OfferDraft,
): Promise<Position | null> {
  const town = city === REST_OF_COUNTRY_CITY ? district : city
  const near =
    namesTown(street) || town === UNKNOWN_LOCALITY ? null : await findPin(`${street}, ${town}`, localityCountry)
  return near ?? findPin(street, localityCountry)
}

/** "Długa 5, Kraków" does, "Krakowska 5" doesn't. */
function namesTown(address: string): boolean {
  const words = ` ${normalizeLocationMatch(address)} `
  return address.includes(',') || METRO_STRICT_CITIES.some(city => words.includes(` ${normalizeLocationMatch(city)} `))
}

/** In metres. Farther off, the nearest street would be a guess. */
const NEAR_ENOUGH = 300

export async function findDevice(isWanted: boolean): Promise<{ pin: Position; isExact: boolean } | null> {
  const position = await inTime(deviceLocation.getPosition({ isWanted }))
  return position && { pin: toPin(position), isExact: (position.accuracy ?? 0) <= NEAR_ENOUGH }
}
