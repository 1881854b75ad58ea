import { readText } from '@/core/read'
import { type Listing } from '@/domain/listing'
import { kmBetween, makeSpot } from '@/domain/places'
import {
  detectSatelliteMunicipalityFromCoordinates,
  detectStrictCityFromCoordinates,
  detectStrictCityFromGeocodeText,
  normalizeLocationMatch,
  resemblesStrictCity,
  REST_OF_COUNTRY_CITY,
} from '@/domain/places'
import { type GeocodedPlace } from '@/platform/location'
import { type MapPoint } from '@/platform/map'

/**
 * Returns the place's name as listings have it. Geocoders answer in the phone's language, and no listing is in
 * "Warsaw". Empty if the geocoder finds no name.
 */
export function placeNameAt({ latitude, longitude }: MapPoint, place: GeocodedPlace): string {
  const name = [place.city, place.district, place.subregion, place.region].map(readText).find(Boolean) ?? ''
  const city = detectStrictCityFromCoordinates(latitude, longitude)
  if (city && detectStrictCityFromGeocodeText(name) === city && !resemblesStrictCity(name)) return city
  const isInOtherLetters = name !== '' && !/[a-z]/i.test(name)
  if (!isInOtherLetters) return name
  return detectSatelliteMunicipalityFromCoordinates(latitude, longitude) ?? city ?? name
}

export function listingsWithin(listings: readonly Listing[], center: MapPoint, radiusKm: number): Listing[] {
  const middle = makeSpot(center.latitude, center.longitude)
  return listings.filter(({ spot }) => spot !== null && kmBetween(middle, spot) <= radiusKm)
}

/** Returns the most common town of the listings. The first one if several are equally common. */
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
