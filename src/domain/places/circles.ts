import { haversineKm } from './spot'
import { detectStrictCityFromGeocodeText, isStrictCityDistrictName } from './strictCities'
import { normalizeLocationMatch, type Position } from './text'

type Circle = { name: string; lat: number; lng: number; radiusKm: number }

// The gazetteer in `platform/location` has these towns, too, but is too large for the first screen, where these few
// decide on the city of every listing.
export const STRICT_CITY_CIRCLES = [
  { name: 'Warszawa', lat: 52.2297, lng: 21.0122, radiusKm: 22 },
  { name: 'Kraków', lat: 50.0614, lng: 19.9366, radiusKm: 14 },
  { name: 'Wrocław', lat: 51.1079, lng: 17.0385, radiusKm: 12 },
  { name: 'Poznań', lat: 52.4064, lng: 16.9252, radiusKm: 12 },
  { name: 'Łódź', lat: 51.7592, lng: 19.456, radiusKm: 12 },
  { name: 'Lublin', lat: 51.2465, lng: 22.5684, radiusKm: 10 },
  { name: 'Gdańsk', lat: 54.352, lng: 18.6466, radiusKm: 10 },
  { name: 'Gdynia', lat: 54.5189, lng: 18.5305, radiusKm: 8 },
  { name: 'Sopot', lat: 54.4416, lng: 18.5601, radiusKm: 4 },
  { name: 'Katowice', lat: 50.2649, lng: 19.0238, radiusKm: 10 },
  { name: 'Rybnik', lat: 50.0971, lng: 18.5418, radiusKm: 6 },
  { name: 'Białystok', lat: 53.1325, lng: 23.1688, radiusKm: 8 },
  { name: 'Zamość', lat: 50.7231, lng: 23.2519, radiusKm: 5.5 },
] as const satisfies readonly Circle[]

/** Towns next to Warszawa and Kraków, whose circles would otherwise claim their listings. */
const SATELLITE_MUNICIPALITIES: readonly Circle[] = [
  { name: 'Pruszków', lat: 52.161, lng: 20.812, radiusKm: 7 },
  { name: 'Piaseczno', lat: 52.081, lng: 21.024, radiusKm: 7 },
  { name: 'Legionowo', lat: 52.401, lng: 20.926, radiusKm: 6 },
  { name: 'Otwock', lat: 52.105, lng: 21.261, radiusKm: 7 },
  { name: 'Marki', lat: 52.321, lng: 21.106, radiusKm: 5 },
  { name: 'Ząbki', lat: 52.292, lng: 21.111, radiusKm: 4 },
  { name: 'Piastów', lat: 52.184, lng: 20.839, radiusKm: 4 },
  { name: 'Raszyn', lat: 52.156, lng: 20.882, radiusKm: 5 },
  { name: 'Konstancin-Jeziorna', lat: 52.091, lng: 21.117, radiusKm: 6 },
  { name: 'Józefów', lat: 52.137, lng: 21.236, radiusKm: 5 },
  { name: 'Sulejówek', lat: 52.244, lng: 21.269, radiusKm: 4 },
  { name: 'Wołomin', lat: 52.348, lng: 21.242, radiusKm: 6 },
  { name: 'Łomianki', lat: 52.335, lng: 20.896, radiusKm: 4 },
  { name: 'Milanówek', lat: 52.118, lng: 20.671, radiusKm: 4 },
  { name: 'Brwinów', lat: 52.142, lng: 20.699, radiusKm: 4 },
  { name: 'Nadarzyn', lat: 52.095, lng: 20.817, radiusKm: 5 },
  { name: 'Wieliczka', lat: 49.987, lng: 20.065, radiusKm: 7 },
  { name: 'Skawina', lat: 49.976, lng: 19.828, radiusKm: 6 },
  { name: 'Zielonki', lat: 50.115, lng: 19.932, radiusKm: 5 },
  { name: 'Mogilany', lat: 49.938, lng: 19.889, radiusKm: 5 },
]

const KM_PER_DEGREE_OF_LATITUDE = 111
const TOWN_CENTRE_KM = 0.5

const strictCityCircles = new Map<string, Circle>(STRICT_CITY_CIRCLES.map(circle => [circle.name, circle]))
const satelliteNames = new Set(SATELLITE_MUNICIPALITIES.map(town => normalizeLocationMatch(town.name)))

type Hit = { name: string; km: number }

/** The nearest circle that holds the point; the earlier one on a tie. */
function nearestCircle(circles: readonly Circle[], lat: number, lng: number): Hit | null {
  let nearest: Hit | null = null
  for (const circle of circles) {
    const { name, radiusKm } = circle
    // A cheap test that excludes most circles, because catalogues are long.
    if (Math.abs(lat - circle.lat) * KM_PER_DEGREE_OF_LATITUDE > radiusKm) continue
    const km = haversineKm(lat, lng, circle.lat, circle.lng)
    if (km <= radiusKm && (!nearest || km < nearest.km)) nearest = { name, km }
  }
  return nearest
}

/** Null if `city` is no strict city. */
export function centreOfStrictCity(city: string): Position | null {
  const circle = strictCityCircles.get(city)
  return circle ? { lat: circle.lat, lng: circle.lng } : null
}

export function isPinWithinStrictCityEnvelope(city: string, lat: number, lng: number): boolean {
  const circle = strictCityCircles.get(city)
  return circle !== undefined && haversineKm(lat, lng, circle.lat, circle.lng) <= circle.radiusKm
}

export const detectStrictCityFromCoordinates = (lat: number, lng: number): string | null =>
  nearestCircle(STRICT_CITY_CIRCLES, lat, lng)?.name ?? null

export const detectSatelliteMunicipalityFromCoordinates = (lat: number, lng: number): string | null =>
  nearestCircle(SATELLITE_MUNICIPALITIES, lat, lng)?.name ?? null

export const isSatelliteMunicipality = (name: unknown): boolean => satelliteNames.has(normalizeLocationMatch(name))

/**
 * The satellite town of a pin with a known city and district. The towns' circles reach far into the big city: an
 * address in one of its districts stays there, unless the pin is in the very centre of a town.
 */
export function satelliteTownOfAddress(lat: number, lng: number, city: unknown, district: unknown): string | null {
  const town = nearestCircle(SATELLITE_MUNICIPALITIES, lat, lng)
  const around = detectStrictCityFromCoordinates(lat, lng)
  if (!town || !around || town.km < TOWN_CENTRE_KM) return town?.name ?? null
  const isOwnDistrict = detectStrictCityFromGeocodeText(city) === around && isStrictCityDistrictName(around, district)
  return isOwnDistrict ? null : town.name
}
