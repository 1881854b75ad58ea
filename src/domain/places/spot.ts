/** A position, also as a unit vector from the centre of the earth, which makes comparing distances cheap. */
export type Spot = { lat: number; lng: number; x: number; y: number; z: number }

const EARTH_RADIUS_KM = 6371

const RADIANS = Math.PI / 180

export function makeSpot(lat: number, lng: number): Spot {
  const [latitude, longitude] = [lat * RADIANS, lng * RADIANS]
  const across = Math.cos(latitude)
  return { lat, lng, x: across * Math.cos(longitude), y: across * Math.sin(longitude), z: Math.sin(latitude) }
}

/** Great-circle distance. */
export const kmBetween = (a: Spot, b: Spot): number => EARTH_RADIUS_KM * Math.acos(Math.min(1, cosineBetween(a, b)))

/** Larger means nearer: enough to compare distances, and cheap for thousands of them. */
export const cosineBetween = (a: Spot, b: Spot): number => a.x * b.x + a.y * b.y + a.z * b.z

/** For comparisons with `cosineBetween`. */
export const cosineOfKm = (km: number): number => Math.cos(km / EARTH_RADIUS_KM)

/** Great-circle distance, also exact for metres. */
export function haversineKm(lat1: number, lng1: number, lat2: number, lng2: number): number {
  const a =
    Math.sin(((lat2 - lat1) * RADIANS) / 2) ** 2 +
    Math.cos(lat1 * RADIANS) * Math.cos(lat2 * RADIANS) * Math.sin(((lng2 - lng1) * RADIANS) / 2) ** 2
  return 2 * EARTH_RADIUS_KM * Math.asin(Math.min(1, Math.sqrt(a)))
}
