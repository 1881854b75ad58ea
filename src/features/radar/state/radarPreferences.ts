/*
 * Builds the body that the service expects from the filters of a calibration and an optional
 * circle on the map. Every field is present in the result: what is missing becomes null, false or
 * an empty list, so the service can't mistake a gap for an unchanged value.
 */
import { toUpperText } from '@/core/values'
import { eachRadarWish, type RadarWish } from '@/domain/radarScore'

/** The fields of a calibration that the service stores. */
export type RadarPreferencesFilters = Partial<Record<RadarWish, boolean>> & {
  calibrationMode: string
  transactionType: string
  /** "ALL" for any. */
  propertyType: string
  city: string
  selectedDistricts?: readonly string[] | null
  maxPrice?: number | null
  minArea?: number | null
  minYear?: number | null
  pushNotifications?: boolean
  matchThreshold: number
}

type Coordinate = number | string | null

/** The circle on the map that the calibration searches in. */
type RadarMapContext = { lat?: Coordinate; lng?: Coordinate; radius?: Coordinate }

export type RadarPreferencesDto = Record<RadarWish, boolean> & {
  userId: number
  transactionType: string
  propertyType: string | null
  city: string
  selectedDistricts: readonly string[]
  maxPrice: number | null
  minArea: number | null
  minYear: number | null
  pushNotifications: boolean
  minMatchThreshold: number
  lat: number | null
  lng: number | null
  radius: number | null
}

/**
 * Two defaults differ from the rest: a missing `pushNotifications` counts as true, while a missing
 * wish counts as false. "ALL" is sent as null.
 */
export function buildCanonicalRadarPreferencesDto({
  userId,
  filters,
  mapContext,
}: {
  userId: number
  filters: RadarPreferencesFilters
  mapContext?: RadarMapContext | null
}): RadarPreferencesDto {
  // Outside the map mode the circle is ignored, even if one is passed.
  const area = toUpperText(filters.calibrationMode) === 'MAP' ? mapContext : null
  return {
    userId,
    transactionType: filters.transactionType,
    propertyType: filters.propertyType === 'ALL' ? null : filters.propertyType,
    city: filters.city,
    selectedDistricts: filters.selectedDistricts ?? [],
    maxPrice: filters.maxPrice ?? null,
    minArea: filters.minArea ?? null,
    minYear: filters.minYear ?? null,
    ...eachRadarWish(wish => Boolean(filters[wish])),
    pushNotifications: filters.pushNotifications !== false,
    minMatchThreshold: filters.matchThreshold,
    lat: toNumber(area?.lat),
    lng: toNumber(area?.lng),
    radius: toNumber(area?.radius),
  }
}

/** Null if missing or not a number. */
export function toNumber(value: unknown): number | null {
  // Blank text and null need this check, because `Number` turns both into 0, which would pass for
  // a real coordinate.
  const isMissing = value === undefined || value === null || String(value).trim() === ''
  const number = isMissing ? NaN : Number(value)
  return Number.isFinite(number) ? number : null
}
