import { localityCountryIso, normalizeLocalityCountryLabel } from '@/domain/places'
import { eachRadarWish, RADAR_ANY_YEAR, type RadarWish } from '@/domain/radarScore'

import { hasRadarPriceLimit, type RadarFilters } from '../matching/filters'
import { areaOf, type Calibration } from '../state/calibration'

const MAX_DISTRICTS = 12

export type RadarCounts = {
  activeMatchesCount: number
  newMatchesCount: number
  unreadDealroomMessagesCount: number
}

/** Content of the summary. Null for limits that aren't set. */
export type RadarLiveActivitySnapshot = RadarCounts &
  Pick<
    RadarFilters,
    'transactionType' | 'city' | 'localityCountry' | 'localityCountryCode' | 'propertyType' | RadarWish
  > & {
    enabled: true
    districts: readonly string[]
    maxPrice: number | null
    minArea: number | null
    minYear: number | null
    areaRadiusKm: number | null
    minMatchThreshold: number
    updatedAtIso: string
  }

export function buildRadarLiveActivitySnapshot(
  calibration: Calibration,
  counts: RadarCounts,
): RadarLiveActivitySnapshot {
  const { filters } = calibration
  const { maxPrice, minArea, minYear, selectedDistricts } = filters
  const localityCountry = normalizeLocalityCountryLabel(filters.localityCountry)
  return {
    enabled: true,
    transactionType: filters.transactionType,
    city: filters.city.trim(),
    localityCountry,
    localityCountryCode: localityCountryIso(filters.localityCountryCode, localityCountry),
    districts: [...new Set(selectedDistricts.map(name => name.trim()).filter(Boolean))].slice(0, MAX_DISTRICTS),
    propertyType: filters.propertyType,
    maxPrice: hasRadarPriceLimit(filters) ? maxPrice : null,
    minArea: minArea > 0 ? minArea : null,
    minYear: minYear > RADAR_ANY_YEAR ? minYear : null,
    areaRadiusKm: areaOf(calibration)?.radiusKm ?? null,
    minMatchThreshold: filters.matchThreshold,
    ...eachRadarWish(wish => filters[wish]),
    ...counts,
    updatedAtIso: new Date().toISOString(),
  }
}
