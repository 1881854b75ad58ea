import {
  centreOfStrictCity,
  detectStrictCityFromCoordinates,
  haversineKm,
  isPinWithinStrictCityEnvelope,
  STRICT_CITY_CIRCLES,
} from '@/domain/places/circles'

export type Point = readonly [lat: number, lng: number]

/** The cities that are known by their districts, each with the circle that it lies in. */
export const CITIES = STRICT_CITY_CIRCLES.map(({ name, lat, lng, radiusKm }) => ({
  name,
  at: [lat, lng] as Point,
  radiusKm,
}))

export type CityName = (typeof CITIES)[number]['name']

/** The city that a pin lies in instead of the named one; null when the two agree or the pin is in no city. */
export function findActualCity(name: string, [lat, lng]: Point): string | null {
  const isElsewhere = centreOfStrictCity(name) !== null && !isPinWithinStrictCityEnvelope(name, lat, lng)
  return isElsewhere ? detectStrictCityFromCoordinates(lat, lng) : null
}

export const distanceKm = ([lat, lng]: Point, [otherLat, otherLng]: Point): number =>
  haversineKm(lat, lng, otherLat, otherLng)
