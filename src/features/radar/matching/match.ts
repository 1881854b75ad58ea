import { amenityFlags, cosineOfKm, kmBetween, type Listing, makeSpot } from '@/domain/listing'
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

export const clampThreshold = (percent: number): number => Math.min(100, Math.max(50, percent))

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
  const { x, y, z } = center
  const cosineOfRadius = cosineOfKm(radius)
  return ({ spot }) => {
    if (!spot) return 0
    // Most need no distance: a larger cosine is a smaller angle.
    if (x * spot.x + y * spot.y + z * spot.z > cosineOfRadius) return 100
    const km = kmBetween(center, spot)
    if (!(km <= farthestKm)) return 0
    return km <= radius ? 100 : Math.max(50, 100 - (km / radius - 1) * 50)
  }
}

const nowhere: Score = () => 0

// What is left of a listing that falls short.

/** Half at 10 % over the limit, nothing at 20 %. */
const overPrice = (price: number, maxPrice: number) =>
  Math.max(0, 100 - ((price - maxPrice) / Math.max(1, maxPrice * 0.1)) * 50)

function underArea(area: number, minArea: number): number {
  const floor = minArea * 0.8
  if (area <= floor) return Math.max(0, (area / Math.max(1, minArea)) * 60)
  return 60 + ((area - floor) / Math.max(1, minArea - floor)) * 40
}

/** Falls to 60 over the first 15 years, and to nothing over the next 35. */
function tooOld(yearBuilt: number, minYear: number): number {
  const gap = minYear - (yearBuilt || RADAR_ANY_YEAR)
  return gap <= 15 ? 100 - (gap / 15) * 40 : Math.max(0, 60 - ((gap - 15) / 35) * 60)
}

function withoutFeatures(missingFlags: number, count: number): number {
  let missing = 0
  // Takes away one bit after the other.
  for (let bits = missingFlags; bits !== 0; bits &= bits - 1) missing++
  return ((count - missing) / count) * 100
}

/**
 * How well a listing fits a calibration, 0 to 100; 0 for another kind of deal or property and for another place. The
 * calibration is prepared once, since it is held against thousands of listings at each step of a slider. What fits is
 * passed over without a call: phones only interpret, and there calls cost the most.
 */
export function prepareScore(filters: RadarFilters, bounds: MapBounds | null): Score {
  const { transactionType, minArea } = filters
  const propertyType = wantedPropertyType(filters.propertyType)
  const locationScore =
    filters.calibrationMode === 'CITY' ? inCity(filters) : bounds ? inArea(filters, bounds) : nowhere
  const maxPrice = hasRadarPriceLimit(filters) ? filters.maxPrice : Infinity
  const minYear = filters.minYear > RADAR_ANY_YEAR ? filters.minYear : 0
  const wishes = FEATURES.filter(([wish]) => filters[wish])
  const wished = amenityFlags(wishes.map(([, amenity]) => amenity))

  return listing => {
    if (listing.transactionType !== transactionType) return 0
    if (propertyType !== null && listing.propertyType !== propertyType) return 0
    const location = locationScore(listing)
    if (location === 0) return 0
    const { price, area, yearBuilt } = listing
    const pln = price.servicePln || plnPriceOf(price, DEFAULT_EUR_PLN_RATE)
    const missing = wished & ~listing.amenities
    return (
      (WEIGHTS.location * location +
        WEIGHTS.price * (pln <= maxPrice ? 100 : overPrice(pln, maxPrice)) +
        WEIGHTS.area * (area >= minArea ? 100 : underArea(area, minArea)) +
        WEIGHTS.yearBuilt * (yearBuilt >= minYear ? 100 : tooOld(yearBuilt, minYear)) +
        WEIGHTS.features * (missing === 0 ? 100 : withoutFeatures(missing, wishes.length))) /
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
