import { readText } from '@/core/read'
import { kmBetween, type Listing, makeSpot } from '@/domain/listing'
import {
  detectSatelliteMunicipalityFromCoordinates,
  detectStrictCityFromCoordinates,
  detectStrictCityFromGeocodeText,
  normalizeLocationMatch,
  REST_OF_COUNTRY_CITY,
} from '@/domain/places'
import { type GeocodedPlace } from '@/platform/location'
import { type MapPoint } from '@/platform/map'

/**
 * What listings call the place: a phone's geocoder answers in the phone's language, and nothing is for sale in "Warsaw".
 * Empty when the geocoder names nothing.
 */
export function placeNameAt({ latitude, longitude }: MapPoint, place: GeocodedPlace): string {
  const name = [place.city, place.district, place.subregion, place.region].map(readText).find(Boolean) ?? ''
  const city = detectStrictCityFromCoordinates(latitude, longitude)
  if (city && detectStrictCityFromGeocodeText(name) === city) return city
  const isInOtherLetters = name !== '' && !/[a-z]/i.test(name)
  if (!isInOtherLetters) return name
  return detectSatelliteMunicipalityFromCoordinates(latitude, longitude) ?? city ?? name
}

export function listingsWithin(listings: readonly Listing[], center: MapPoint, radiusKm: number): Listing[] {
  const middle = makeSpot(center.latitude, center.longitude)
  return listings.filter(({ spot }) => spot !== null && kmBetween(middle, spot) <= radiusKm)
}

/** The town that most of the listings name; the first one where several are equal. */
export function commonPlace(listings: readonly Listing[]): string {
  const counts = new Map<string, number>()
  for (const { city, cityKey, district } of listings) {
    const place = cityKey === restOfCountry ? district : city || district
    if (place) counts.set(place, (counts.get(place) ?? 0) + 1)
  }
  const most = Math.max(...counts.values())
  return [...counts].find(([, count]) => count === most)?.[0] ?? ''
}

const restOfCountry = normalizeLocationMatch(REST_OF_COUNTRY_CITY)
