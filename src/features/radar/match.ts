import { oncePerRecord } from '@/core/oncePerRecord'
import { type Offer } from '@/domain/listing'

import { hasRadarPriceLimit, type MapBounds, RADAR_ANY_YEAR, type RadarFilters } from './filters'
import { listingFacts, radarCityMatches } from './listingFacts'
import { kmFromCenter } from './mapArea'
import { type MapOffer } from './mapOffer'
import { normalizeSearchText } from './placeNames'
import { radarPropertyTypeMatchesFilter } from './propertyTypes'

// Whole numbers: fractions would leave a listing that fits in everything just below 100.
const WEIGHTS = { location: 30, price: 25, area: 15, yearBuilt: 10, features: 20 }

const FEATURES = [
  ['requireBalcony', 'hasBalcony'],
  ['requireGarden', 'hasGarden'],
  ['requireElevator', 'hasElevator'],
  ['requireParking', 'hasParking'],
  ['requireFurnished', 'isFurnished'],
  ['requireTwoLevel', 'isTwoLevel'],
] as const

const clampThreshold = (percent: number) => Math.min(100, Math.max(50, percent))

/** A lower threshold widens the area, up to twice the radius. */
export const radarGeoRadiusLimitKm = (radiusKm: number, threshold: number): number =>
  radiusKm * (1 + (100 - clampThreshold(threshold)) / 50)

/** The parts of a calibration that need preparing; the same record is held against thousands of listings. */
const calibrationFacts = oncePerRecord((filters: RadarFilters) => ({
  districts: new Set(filters.selectedDistricts.map(normalizeSearchText)),
  maxPrice: hasRadarPriceLimit(filters) ? filters.maxPrice : Infinity,
  requiredFeatures: FEATURES.filter(([flag]) => filters[flag]).map(([, feature]) => feature),
}))

function isInSelectedDistricts(offer: Offer, filters: RadarFilters): boolean {
  const { districts } = calibrationFacts(filters)
  return districts.size === 0 || districts.has(listingFacts(offer).district)
}

export function passesRadarLocationGate(offer: MapOffer, filters: RadarFilters, bounds: MapBounds | null): boolean {
  if (filters.calibrationMode === 'CITY') {
    return radarCityMatches(offer.raw, filters.city) && isInSelectedDistricts(offer.raw, filters)
  }
  return (
    bounds !== null && kmFromCenter(bounds, offer) <= radarGeoRadiusLimitKm(bounds.radiusKm, filters.matchThreshold)
  )
}

function locationScore(offer: MapOffer, filters: RadarFilters, bounds: MapBounds | null): number {
  if (filters.calibrationMode === 'CITY') {
    if (!radarCityMatches(offer.raw, filters.city)) return 0
    return isInSelectedDistricts(offer.raw, filters) ? 100 : 50
  }
  if (!bounds) return 0
  const radii = kmFromCenter(bounds, offer) / Math.max(0.1, bounds.radiusKm)
  if (radii <= 1) return 100
  return radii <= 2 ? 100 - (radii - 1) * 50 : 0
}

/** Half is left at 10 % over the limit, nothing at 20 %. */
const priceScore = (price: number, maxPrice: number) =>
  price <= maxPrice ? 100 : Math.max(0, 100 - ((price - maxPrice) / Math.max(1, maxPrice * 0.1)) * 50)

function areaScore(area: number, minArea: number): number {
  if (!minArea || area >= minArea) return 100
  const floor = minArea * 0.8
  if (area <= floor) return Math.max(0, (area / Math.max(1, minArea)) * 60)
  return 60 + ((area - floor) / Math.max(1, minArea - floor)) * 40
}

/** Falls to 60 over the first 15 years, and to nothing over the next 35. */
function yearScore(yearBuilt: number, minYear: number): number {
  if (minYear <= RADAR_ANY_YEAR || yearBuilt >= minYear) return 100
  const gap = minYear - yearBuilt
  return gap <= 15 ? 100 - (gap / 15) * 40 : Math.max(0, 60 - ((gap - 15) / 35) * 60)
}

function featuresScore(offer: Offer, required: readonly string[]): number {
  if (required.length === 0) return 100
  return (required.filter(feature => offer[feature]).length / required.length) * 100
}

/** How well a listing fits the calibration, 0 to 100; 0 for another kind of deal or property. */
export function radarMatchScore(offer: MapOffer, filters: RadarFilters, bounds: MapBounds | null): number {
  const listing = listingFacts(offer.raw)
  if (listing.transactionType !== filters.transactionType) return 0
  if (!radarPropertyTypeMatchesFilter(offer.raw.propertyType, filters.propertyType)) return 0
  const { maxPrice, requiredFeatures } = calibrationFacts(filters)
  return (
    (WEIGHTS.location * locationScore(offer, filters, bounds) +
      WEIGHTS.price * priceScore(listing.pricePln, maxPrice) +
      WEIGHTS.area * areaScore(listing.areaAmongWords, filters.minArea) +
      WEIGHTS.yearBuilt * yearScore(listing.yearBuilt, filters.minYear) +
      WEIGHTS.features * featuresScore(offer.raw, requiredFeatures)) /
    100
  )
}

export const matchesRadarCalibration = (offer: MapOffer, filters: RadarFilters, bounds: MapBounds | null): boolean =>
  passesRadarLocationGate(offer, filters, bounds) &&
  radarMatchScore(offer, filters, bounds) >= clampThreshold(filters.matchThreshold)
