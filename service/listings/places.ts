import {
  STRICT_CITY_CIRCLES,
  centreOfStrictCity,
  detectStrictCityFromCoordinates,
  isPinWithinStrictCityEnvelope,
} from '@/domain/places/circles'
import { haversineKm } from '@/domain/places/spot'

export type Point = readonly [lat: number, lng: number]

/** Cities with known districts, each with its centre and radius. */
export const CITIES = STRICT_CITY_CIRCLES.map(({ name, lat, lng, radiusKm }) => ({
  name,
  at: [lat, lng] as Point,
  radiusKm,
}))

export type CityName = (typeof CITIES)[number]['name']

/** Returns the city that the pin is really in. Null if it matches the name, or is in none of the cities. */
export function findActualCity(name: string, [lat, lng]: Point): string | null {
  const isElsewhere = centreOfStrictCity(name) !== null && !isPinWithinStrictCityEnvelope(name, lat, lng)
  return isElsewhere ? detectStrictCityFromCoordinates(lat, lng) : null
}

export const distanceKm = ([lat, lng]: Point, [otherLat, otherLng]: Point): number =>
  haversineKm(lat, lng, otherLat, otherLng)
