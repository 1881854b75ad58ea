import { type MapBounds } from '@/domain/search'

import { isSameWish, type RadarFilters } from '../matching/filters'
import { prepareCalibration } from '../matching/match'

/** The radar's filters, and the circle to search in `MAP` mode. */
export type Calibration = { filters: RadarFilters; mapBounds: MapBounds | null }

export const switched = ({ filters, mapBounds }: Calibration, isOn: boolean): Calibration => ({
  filters: { ...filters, pushNotifications: isOn },
  mapBounds,
})

/** The circle in use: in `CITY` mode, `mapBounds` may be left over from before. */
export const areaOf = ({ filters, mapBounds }: Calibration): MapBounds | null =>
  filters.calibrationMode === 'MAP' ? mapBounds : null

/** Keeps the circle that was picked before, unless it belongs to another city. */
export const withArea = (filters: RadarFilters, { filters: before, mapBounds }: Calibration): Calibration => ({
  filters,
  mapBounds: filters.city === before.city ? mapBounds : null,
})

export function isSameCalibration(a: Calibration, b: Calibration): boolean {
  const [areaA, areaB] = [areaOf(a), areaOf(b)]
  const isSameArea =
    areaA?.centerLat === areaB?.centerLat &&
    areaA?.centerLng === areaB?.centerLng &&
    areaA?.radiusKm === areaB?.radiusKm
  return isSameArea && isSameWish(a.filters, b.filters)
}

/** Returns the filter for the matches shown to the user. Until an area is picked, the whole city counts. */
export function prepareMatch({ filters, mapBounds }: Calibration) {
  const isWholeCity = filters.calibrationMode === 'MAP' && !mapBounds
  return prepareCalibration(isWholeCity ? { ...filters, calibrationMode: 'CITY' } : filters, mapBounds)
}
