import { comparePolish, normalizeLocationMatch as normalizeSearchText, STRICT_CITY_DISTRICTS } from '@/domain/places'

export { normalizeSearchText }

/** In alphabetical order; empty for a place that isn't one of the cities with known districts. */
export function getStrictDistrictsForCity(city: string): string[] {
  const wanted = normalizeSearchText(city)
  const known = Object.entries(STRICT_CITY_DISTRICTS).find(([name]) => normalizeSearchText(name) === wanted)
  return [...(known?.[1] ?? [])].sort(comparePolish)
}
