import { useAuthStore } from '@/core/session'
import { hasAmenity, type Listing } from '@/domain/listing'
import { plnPriceOf } from '@/domain/money'
import { RADAR_ANY_YEAR, RADAR_FEATURES } from '@/domain/radarScore'
import { wantedPropertyType } from '@/domain/search'

import { DEFAULT_RADAR_FILTERS, isSameWish, type RadarFilters } from '../matching/filters'
import { postPreference } from '../state/savedPreference'
import { logRadarCalibrationSearch } from '../state/searchLog'

/** The old radar searches cities and districts, not map areas. */
export const LEGACY_DEFAULTS: Readonly<RadarFilters> = { ...DEFAULT_RADAR_FILTERS, calibrationMode: 'CITY' }

export const isCalibrated = (filters: RadarFilters): boolean =>
  filters.pushNotifications || !isSameWish(filters, LEGACY_DEFAULTS)

/** Plain filter without a score. Listings without a city or district pass those two criteria. */
export function matchesFilters(listing: Listing, filters: RadarFilters, rate: number): boolean {
  const { city, selectedDistricts, maxPrice, minArea, minYear } = filters
  const wantedType = wantedPropertyType(filters.propertyType)
  return (
    listing.transactionType === filters.transactionType &&
    (wantedType === null || listing.propertyType === wantedType) &&
    (!city || !listing.city || listing.city.toLowerCase() === city.toLowerCase()) &&
    (selectedDistricts.length === 0 || !listing.district || selectedDistricts.includes(listing.district)) &&
    plnPriceOf(listing.price, rate) <= maxPrice &&
    listing.area >= minArea &&
    (listing.yearBuilt || RADAR_ANY_YEAR) >= minYear &&
    RADAR_FEATURES.every(([wish, amenity]) => !filters[wish] || hasAmenity(listing, amenity))
  )
}

/** Short enough for a bubble on the map; empty without a price. */
export function formatPriceMarker(price: number): string {
  if (price >= 1_000_000) return `${(Math.round(price / 100_000) / 10).toFixed(1)}M`
  if (price >= 1000) return `${Math.floor(price / 1000)}k`
  return price > 0 ? String(price) : ''
}

/** Switches the radar and sends the calibration to the service, without waiting for a response. */
export function sendCalibration(filters: RadarFilters) {
  const { user, token, setRadarActive } = useAuthStore.getState()
  const calibration = { filters, mapBounds: null }
  void setRadarActive(filters.pushNotifications)
  if (user && token) postPreference({ userId: user.id, token }, calibration)
  logRadarCalibrationSearch(calibration)
}
