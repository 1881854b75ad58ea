import { type MapBounds } from '@/domain/search'

import { isSameWish, type RadarFilters } from '../matching/filters'
import { prepareCalibration } from '../matching/match'

/** What the radar looks for, and the circle that it looks at when it watches a part of the map. */
export type Calibration = { filters: RadarFilters; mapBounds: MapBounds | null }

export const switched = ({ filters, mapBounds }: Calibration, isOn: boolean): Calibration => ({
  filters: { ...filters, pushNotifications: isOn },
  mapBounds,
})

/** The circle that counts: a radar that watches a city may still have one from before. */
export const areaOf = ({ filters, mapBounds }: Calibration): MapBounds | null =>
  filters.calibrationMode === 'MAP' ? mapBounds : null

/** With the circle that was picked before; one of another city is left behind. */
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

/** The test for the matches that the user gets to see. As long as no area was picked, the whole city counts. */
export function prepareMatch({ filters, mapBounds }: Calibration) {
  const isWholeCity = filters.calibrationMode === 'MAP' && !mapBounds
  return prepareCalibration(isWholeCity ? { ...filters, calibrationMode: 'CITY' } : filters, mapBounds)
}
