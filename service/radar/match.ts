import { normalizeLocationMatch } from '@/domain/places/text'
import {
  RADAR_ANY_YEAR,
  RADAR_FEATURES,
  RADAR_TOP_PRICE,
  RADAR_WEIGHTS,
  radarGeoRadiusLimitKm,
  scoreAge,
  scoreAreaShortfall,
  scorePriceOverrun,
} from '@/domain/radarScore'

import { type Point, distanceKm } from '../listings/places'
import { roundCoordinate } from '../listings/rules'
import { type ListingRow } from '../listings/store'
import { type RadarPreference } from './preference'

/** Columns that affect the score. */
export const RADAR_FACTS = [
  ...(['transactionType', 'propertyType', 'city', 'district', 'lat', 'lng', 'isExactLocation'] as const),
  ...(['pricePln', 'area', 'yearBuilt'] as const),
  ...RADAR_FEATURES.map(([, feature]) => feature),
]

type RadarFacts = Pick<ListingRow, (typeof RADAR_FACTS)[number]>

/** Whether the listing is in the radar's area and its score reaches the threshold. */
export const isMatch = (listing: RadarFacts, wanted: RadarPreference) =>
  isNear(listing, wanted) && matchScore(listing, wanted) >= wanted.minMatchThreshold

/** The match score, from 0 to 100. */
export function matchScore(listing: RadarFacts, wanted: RadarPreference): number {
  const isRightKind =
    listing.transactionType === wanted.transactionType && (wanted.propertyType ?? kindOf(listing)) === kindOf(listing)
  if (!isRightKind) return 0
  const weighted =
    RADAR_WEIGHTS.location * locationScore(listing, wanted) +
    RADAR_WEIGHTS.price * priceScore(listing.pricePln, wanted) +
    RADAR_WEIGHTS.area * areaScore(listing.area, wanted.minArea) +
    RADAR_WEIGHTS.yearBuilt * yearScore(listing.yearBuilt, wanted.minYear) +
    RADAR_WEIGHTS.features * featureScore(listing, wanted)
  return weighted / 100
}

const kindOf = ({ propertyType }: RadarFacts) => (propertyType === 'PREMISES' ? 'COMMERCIAL' : propertyType)

interface PlaceNames {
  city: string
  districts: ReadonlySet<string>
}

const placeNames = new WeakMap<RadarPreference, PlaceNames>()

/** Normalized names, cached because thousands of listings are compared with them. */
function namesOf(wanted: RadarPreference): PlaceNames {
  const known = placeNames.get(wanted)
  if (known) return known
  const names = {
    city: normalizeLocationMatch(wanted.city),
    districts: new Set(wanted.selectedDistricts.map(normalizeLocationMatch)),
  }
  placeNames.set(wanted, names)
  return names
}

function isInCity(listing: RadarFacts, wanted: RadarPreference): boolean {
  const { city } = namesOf(wanted)
  return !city || city === normalizeLocationMatch(listing.city)
}

function isInDistricts(listing: RadarFacts, wanted: RadarPreference): boolean {
  const { districts } = namesOf(wanted)
  return districts.size === 0 || districts.has(normalizeLocationMatch(listing.district))
}

function areaOf({ lat, lng, radius }: RadarPreference): { centre: Point; radius: number } | null {
  return lat !== null && lng !== null && radius ? { centre: [lat, lng], radius } : null
}

/** The location shown on the map. A score based on the exact one would reveal a hidden address. */
const pointOf = ({ isExactLocation, lat, lng }: RadarFacts): Point =>
  isExactLocation ? [lat, lng] : [roundCoordinate(lat), roundCoordinate(lng)]

function isNear(listing: RadarFacts, wanted: RadarPreference): boolean {
  const area = areaOf(wanted)
  if (!area) return isInCity(listing, wanted) && isInDistricts(listing, wanted)
  return distanceKm(area.centre, pointOf(listing)) <= radarGeoRadiusLimitKm(area.radius, wanted.minMatchThreshold)
}

function locationScore(listing: RadarFacts, wanted: RadarPreference): number {
  const area = areaOf(wanted)
  if (!area) return !isInCity(listing, wanted) ? 0 : isInDistricts(listing, wanted) ? 100 : 50
  const radii = distanceKm(area.centre, pointOf(listing)) / area.radius
  return radii <= 1 ? 100 : radii <= 2 ? 150 - 50 * radii : 0
}

// Limits of null or 0 mean "any".

const priceScore = (price: number, { maxPrice: most, transactionType }: RadarPreference) =>
  !most || most >= RADAR_TOP_PRICE[transactionType] || price <= most ? 100 : scorePriceOverrun(price, most)

const areaScore = (area: number, least: number | null) =>
  !least || area >= least ? 100 : scoreAreaShortfall(area, least)

const yearScore = (year: number | null, earliest: number | null) =>
  !earliest || earliest <= RADAR_ANY_YEAR || (year ?? 0) >= earliest ? 100 : scoreAge(year, earliest)

function featureScore(listing: RadarFacts, wanted: RadarPreference): number {
  const required = RADAR_FEATURES.filter(([wish]) => wanted[wish])
  const present = required.filter(([, feature]) => listing[feature])
  return required.length === 0 ? 100 : (present.length / required.length) * 100
}
