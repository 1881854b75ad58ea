export type Point = readonly [lat: number, lng: number]

/** The cities that are known by their districts, each with the circle that it lies in. */
export const CITIES = [
  { name: 'Warszawa', at: [52.2297, 21.0122], radiusKm: 22 },
  { name: 'Kraków', at: [50.0614, 19.9366], radiusKm: 14 },
  { name: 'Wrocław', at: [51.1079, 17.0385], radiusKm: 12 },
  { name: 'Poznań', at: [52.4064, 16.9252], radiusKm: 12 },
  { name: 'Łódź', at: [51.7592, 19.456], radiusKm: 12 },
  { name: 'Lublin', at: [51.2465, 22.5684], radiusKm: 10 },
  { name: 'Gdańsk', at: [54.352, 18.6466], radiusKm: 10 },
  { name: 'Gdynia', at: [54.5189, 18.5305], radiusKm: 8 },
  { name: 'Sopot', at: [54.4416, 18.5601], radiusKm: 4 },
  { name: 'Katowice', at: [50.2649, 19.0238], radiusKm: 10 },
  { name: 'Rybnik', at: [50.0971, 18.5418], radiusKm: 6 },
  { name: 'Białystok', at: [53.1325, 23.1688], radiusKm: 8 },
  { name: 'Zamość', at: [50.7231, 23.2519], radiusKm: 5.5 },
] as const satisfies { name: string; at: Point; radiusKm: number }[]

type City = (typeof CITIES)[number]
export type CityName = City['name']

/** The city that a pin lies in instead of the named one; null when the two agree or the pin is in no city. */
export function cityInstead(name: string, pin: Point): CityName | null {
  const distanceTo = ({ at }: City) => distanceKm(pin, at)
  const around = CITIES.filter(city => distanceTo(city) <= city.radiusKm)
  const isKnown = CITIES.some(city => city.name === name)
  if (!isKnown || around.some(city => city.name === name)) return null
  return around.sort((a, b) => distanceTo(a) - distanceTo(b))[0]?.name ?? null
}

const EARTH_RADIUS_KM = 6371
const radians = (degrees: number) => (degrees * Math.PI) / 180

export function distanceKm([lat, lng]: Point, [otherLat, otherLng]: Point): number {
  const north = Math.sin(radians(otherLat - lat) / 2) ** 2
  const east = Math.sin(radians(otherLng - lng) / 2) ** 2
  const chord = north + Math.cos(radians(lat)) * Math.cos(radians(otherLat)) * east
  return 2 * EARTH_RADIUS_KM * Math.asin(Math.sqrt(Math.min(1, chord)))
}
