import { comparePolish, normalizeLocationMatch, STRICT_CITY_DISTRICTS } from '@/domain/places'

/** In alphabetical order; empty for a place that isn't one of the cities with known districts. */
export function getStrictDistrictsForCity(city: string): string[] {
  const wanted = normalizeLocationMatch(city)
  const known = Object.entries(STRICT_CITY_DISTRICTS).find(([name]) => normalizeLocationMatch(name) === wanted)
  return [...(known?.[1] ?? [])].sort(comparePolish)
}
