import { amenityFlags, kmBetween, type Listing, makeSpot } from '@/domain/listing'
import { DEFAULT_EUR_PLN_RATE, plnPriceOf } from '@/domain/money'
import { normalizeLocationMatch } from '@/domain/places'

import { hasRadarPriceLimit, type MapBounds, RADAR_ANY_YEAR, type RadarFilters } from './filters'
import { wantedPropertyType } from './propertyTypes'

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

/** 0 rules a listing out. */
type Score = (listing: Listing) => number

/** In a city: all or nothing. */
function inCity({ city, selectedDistricts }: RadarFilters): Score {
  const cityKey = normalizeLocationMatch(city)
  const districts = new Set(selectedDistricts.map(normalizeLocationMatch))
  return listing => {
    const isInCity = cityKey === '' || listing.cityKey === cityKey
    return isInCity && (districts.size === 0 || districts.has(listing.districtKey)) ? 100 : 0
  }
}

/** On the map: half is left at twice the radius, as far as the threshold lets a listing lie. */
function inArea({ matchThreshold }: RadarFilters, { centerLat, centerLng, radiusKm }: MapBounds): Score {
  const center = makeSpot(centerLat, centerLng)
  const farthestKm = radarGeoRadiusLimitKm(radiusKm, matchThreshold)
  const radius = Math.max(0.1, radiusKm)
  return ({ spot }) => {
    if (!spot) return 0
    const km = kmBetween(center, spot)
    if (!(km <= farthestKm)) return 0
    return km <= radius ? 100 : Math.max(50, 100 - (km / radius - 1) * 50)
  }
}

const nowhere: Score = () => 0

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
  const gap = minYear - (yearBuilt || RADAR_ANY_YEAR)
  return gap <= 15 ? 100 - (gap / 15) * 40 : Math.max(0, 60 - ((gap - 15) / 35) * 60)
}

function featuresScore(amenities: number, wished: number, count: number): number {
  let missing = 0
  // Takes away one bit after the other.
  for (let bits = wished & ~amenities; bits !== 0; bits &= bits - 1) missing++
  return missing === 0 ? 100 : ((count - missing) / count) * 100
}

/**
 * How well a listing fits a calibration, 0 to 100; 0 for another kind of deal or property and for another place. The
 * calibration is prepared once, since it is held against thousands of listings at each step of a slider.
 */
export function prepareScore(filters: RadarFilters, bounds: MapBounds | null): Score {
  const { transactionType, minArea, minYear } = filters
  const propertyType = wantedPropertyType(filters.propertyType)
  const locationScore =
    filters.calibrationMode === 'CITY' ? inCity(filters) : bounds ? inArea(filters, bounds) : nowhere
  const maxPrice = hasRadarPriceLimit(filters) ? filters.maxPrice : Infinity
  const wishes = FEATURES.filter(([wish]) => filters[wish])
  const wished = amenityFlags(wishes.map(([, amenity]) => amenity))

  return listing => {
    if (listing.transactionType !== transactionType) return 0
    if (propertyType !== null && listing.propertyType !== propertyType) return 0
    const location = locationScore(listing)
    if (location === 0) return 0
    return (
      (WEIGHTS.location * location +
        WEIGHTS.price * priceScore(plnPriceOf(listing.price, DEFAULT_EUR_PLN_RATE), maxPrice) +
        WEIGHTS.area * areaScore(listing.area, minArea) +
        WEIGHTS.yearBuilt * yearScore(listing.yearBuilt, minYear) +
        WEIGHTS.features * featuresScore(listing.amenities, wished, wishes.length)) /
      100
    )
  }
}

/** The test that the radar's matches pass. */
export function prepareCalibration(filters: RadarFilters, bounds: MapBounds | null): (listing: Listing) => boolean {
  const score = prepareScore(filters, bounds)
  const threshold = clampThreshold(filters.matchThreshold)
  return listing => score(listing) >= threshold
}
