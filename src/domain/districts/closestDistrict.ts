import { haversineKm, normalizeLocationMatch, type Position, STRICT_CITY_DISTRICTS } from '../places'

import { pointsOfDistrict } from './districtPoints'

/** The district in which a pin lies, by the geocoder's name for it, else by the nearest known point. */
export function closestDistrict(city: string, pin: Position, geocodedDistrict: unknown): string {
  const side = city === 'Warszawa' ? sideOfS8(pin) : null
  if (side === 'north') return 'Białołęka'
  const isPossible = (district: string) => side !== 'south' || district !== 'Białołęka'
  const named = matchDistrictByName(geocodedDistrict, city)
  if (named && isPossible(named)) return named

  const districts = STRICT_CITY_DISTRICTS[city] ?? []
  let closest = { district: districts[0] ?? '', km: Infinity }
  for (const district of districts.filter(isPossible)) {
    for (const { latitude, longitude } of pointsOfDistrict(city, district)) {
      const km = haversineKm(pin.lat, pin.lng, latitude, longitude)
      if (km < closest.km) closest = { district, km }
    }
  }
  return closest.district
}

/**
 * The side of the S8 expressway on which a pin lies. S8 separates Białołęka from the districts south of it, which
 * geocoders confuse. Null on the road, and east and west of this stretch.
 */
function sideOfS8({ lat, lng }: Position): 'north' | 'south' | null {
  if (lng < 20.975 || lng > 21.095) return null
  const away = lat - (52.306 - 0.0217 * (lng - 20.975))
  if (Math.abs(away) < 0.0009) return null
  return away > 0 ? 'north' : 'south'
}

/** Null if the name fits no district, or several. */
export function matchDistrictByName(name: unknown, city: string): string | null {
  const wanted = fold(name)
  if (!wanted) return null
  if (city === 'Warszawa' && /\bpraga\b/.test(wanted)) {
    if (/\b(polnoc|pn)\b/.test(wanted)) return 'Praga-Północ'
    if (/\b(poludnie|poludniowa|pd)\b/.test(wanted)) return 'Praga-Południe'
  }
  const districts = STRICT_CITY_DISTRICTS[city] ?? []
  for (const isLike of likenesses) {
    const found = districts.filter(district => isLike(fold(district), wanted))
    if (found.length > 0) return found.length === 1 ? found[0]! : null
  }
  return null
}

const fold = (name: unknown) =>
  normalizeLocationMatch(name)
    .replace(/[-–—_/.,;:()\s]+/g, ' ')
    .trim()

/** The most certain first. */
const likenesses: ((a: string, b: string) => boolean)[] = [
  (a, b) => a === b,
  (a, b) => a.startsWith(b) || b.startsWith(a),
  (a, b) => a.includes(b) || b.includes(a),
]
