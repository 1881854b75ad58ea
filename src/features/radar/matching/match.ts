import { amenityFlags, type Listing } from '@/domain/listing'
import { cosineOfKm, kmBetween, makeSpot } from '@/domain/places'
import { DEFAULT_EUR_PLN_RATE, plnPriceOf } from '@/domain/money'
import { normalizeLocationMatch } from '@/domain/places'
import {
  clampThreshold,
  RADAR_ANY_YEAR,
  RADAR_FEATURES,
  RADAR_WEIGHTS,
  radarGeoRadiusLimitKm,
  scoreAge,
  scoreAreaShortfall,
  scorePriceOverrun,
} from '@/domain/radarScore'
import { type MapBounds, wantedPropertyType } from '@/domain/search'

import { hasRadarPriceLimit, type RadarFilters } from './filters'

/** Returns 0 to 100; 0 rules a listing out. */
type Score = (listing: Listing) => number

/** 100 in the chosen city and districts, else 0. */
function inCity({ city, selectedDistricts }: RadarFilters): Score {
  const cityKey = normalizeLocationMatch(city)
  const districts = new Set(selectedDistricts.map(normalizeLocationMatch))
  return listing => {
    const isInCity = cityKey === '' || listing.cityKey === cityKey
    return isInCity && (districts.size === 0 || districts.has(listing.districtKey)) ? 100 : 0
  }
}

/** 100 within the radius, down to 50 at twice the radius; 0 beyond the distance that the threshold allows. */
function inArea({ matchThreshold }: RadarFilters, { centerLat, centerLng, radiusKm }: MapBounds): Score {
  const center = makeSpot(centerLat, centerLng)
  const farthestKm = radarGeoRadiusLimitKm(radiusKm, matchThreshold)
  const radius = Math.max(0.1, radiusKm)
  const { x, y, z } = center
  const cosineOfRadius = cosineOfKm(radius)
  return ({ spot }) => {
    if (!spot) return 0
    // Most listings need no exact distance: a larger cosine is a smaller angle.
    if (x * spot.x + y * spot.y + z * spot.z > cosineOfRadius) return 100
    const km = kmBetween(center, spot)
    if (!(km <= farthestKm)) return 0
    return km <= radius ? 100 : Math.max(50, 100 - (km / radius - 1) * 50)
  }
}

const nowhere: Score = () => 0

function withoutFeatures(missingFlags: number, count: number): number {
  let missing = 0
  // Clears the lowest set bit.
  for (let bits = missingFlags; bits !== 0; bits &= bits - 1) missing++
  return ((count - missing) / count) * 100
}

/**
 * Returns a function that scores a listing from 0 to 100; 0 for another kind of deal, property type or place. Prepared
 * once, because each slider step scores thousands of listings. Criteria that are met cost no function call: calls are
 * slow in Hermes, which has no JIT.
 */
export function prepareScore(filters: RadarFilters, bounds: MapBounds | null): Score {
  const { transactionType, minArea } = filters
  const propertyType = wantedPropertyType(filters.propertyType)
  const locationScore =
    filters.calibrationMode === 'CITY' ? inCity(filters) : bounds ? inArea(filters, bounds) : nowhere
  const maxPrice = hasRadarPriceLimit(filters) ? filters.maxPrice : Infinity
  const minYear = filters.minYear > RADAR_ANY_YEAR ? filters.minYear : 0
  const wishes = RADAR_FEATURES.filter(([wish]) => filters[wish])
  const wished = amenityFlags(wishes.map(([, amenity]) => amenity))
  const weights = RADAR_WEIGHTS

  return listing => {
    if (listing.transactionType !== transactionType) return 0
    if (propertyType !== null && listing.propertyType !== propertyType) return 0
    const location = locationScore(listing)
    if (location === 0) return 0
    const { price, area, yearBuilt } = listing
    const pln = price.servicePln || plnPriceOf(price, DEFAULT_EUR_PLN_RATE)
    const missing = wished & ~listing.amenities
    return (
      (weights.location * location +
        weights.price * (pln <= maxPrice ? 100 : scorePriceOverrun(pln, maxPrice)) +
        weights.area * (area >= minArea ? 100 : scoreAreaShortfall(area, minArea)) +
        weights.yearBuilt * (yearBuilt >= minYear ? 100 : scoreAge(yearBuilt, minYear)) +
        weights.features * (missing === 0 ? 100 : withoutFeatures(missing, wishes.length))) /
      100
    )
  }
}

/** Returns the filter for the radar's matches. */
export function prepareCalibration(filters: RadarFilters, bounds: MapBounds | null): (listing: Listing) => boolean {
  const score = prepareScore(filters, bounds)
  const threshold = clampThreshold(filters.matchThreshold)
  return listing => score(listing) >= threshold
}
