import { type Point, distanceKm } from '../listings/places'
import { roughly } from '../listings/rules'
import { type Listing } from '../listings/store'
import { type RadarPreference } from './preference'

/** Whether the radar reports the listing: near enough, and good enough for the threshold. */
export const isMatch = (listing: Listing, wanted: RadarPreference) =>
  isNear(listing, wanted) && matchScore(listing, wanted) >= wanted.minMatchThreshold

/** How well the listing fits, from 0 to 100. */
export function matchScore(listing: Listing, wanted: RadarPreference): number {
  const isRightKind =
    listing.transactionType === wanted.transactionType && (wanted.propertyType ?? kindOf(listing)) === kindOf(listing)
  if (!isRightKind) return 0
  const weighted =
    30 * locationScore(listing, wanted) +
    25 * priceScore(listing.pricePln, wanted) +
    15 * areaScore(listing.area, wanted.minArea) +
    10 * yearScore(listing.yearBuilt ?? 1900, wanted.minYear) +
    20 * featureScore(listing, wanted)
  return weighted / 100
}

const kindOf = ({ propertyType }: Listing) => (propertyType === 'PREMISES' ? 'COMMERCIAL' : propertyType)

/** "Lodz" is "Łódź". */
const plain = (name: string) =>
  name
    .trim()
    .toLowerCase()
    .normalize('NFD')
    .replace(/\p{Mark}/gu, '')
    .replaceAll('ł', 'l')
const isSame = (name: string, other: string) => plain(name) === plain(other)
const isInCity = (listing: Listing, { city }: RadarPreference) => !city || isSame(listing.city, city)
const isInDistricts = (listing: Listing, { selectedDistricts }: RadarPreference) =>
  selectedDistricts.length === 0 || selectedDistricts.some(district => isSame(district, listing.district))

function areaOf({ lat, lng, radius }: RadarPreference): { centre: Point; radius: number } | null {
  return lat !== null && lng !== null && radius ? { centre: [lat, lng], radius } : null
}

/** Where the map shows the listing: a score from the true place would give a hidden address away. */
const pointOf = ({ isExactLocation, lat, lng }: Listing): Point =>
  isExactLocation ? [lat, lng] : [roughly(lat), roughly(lng)]

/** The lower the threshold, the wider the area, up to twice the radius. */
function isNear(listing: Listing, wanted: RadarPreference): boolean {
  const area = areaOf(wanted)
  if (!area) return isInCity(listing, wanted) && isInDistricts(listing, wanted)
  const reach = area.radius * (1 + (100 - wanted.minMatchThreshold) / 50)
  return distanceKm(area.centre, pointOf(listing)) <= reach
}

function locationScore(listing: Listing, wanted: RadarPreference): number {
  const area = areaOf(wanted)
  if (!area) return !isInCity(listing, wanted) ? 0 : isInDistricts(listing, wanted) ? 100 : 50
  const radii = distanceKm(area.centre, pointOf(listing)) / area.radius
  return radii <= 1 ? 100 : radii <= 2 ? 150 - 50 * radii : 0
}

// A limit of null or 0 asks for nothing.

/** The end of the app's price range: from there up a limit asks for nothing either. */
const TOP_PRICE = { SELL: 5_000_000, RENT: 50_000 }

function priceScore(price: number, { maxPrice: most, transactionType }: RadarPreference): number {
  if (!most || most >= TOP_PRICE[transactionType] || price <= most) return 100
  return Math.max(0, 100 - ((price - most) / (0.1 * most)) * 50)
}

function areaScore(area: number, least: number | null): number {
  if (!least || area >= least) return 100
  const share = area / least
  return share <= 0.8 ? share * 60 : 60 + ((share - 0.8) / 0.2) * 40
}

function yearScore(year: number, earliest: number | null): number {
  if (!earliest || earliest <= 1900 || year >= earliest) return 100
  const missing = earliest - year
  return missing <= 15 ? 100 - (missing / 15) * 40 : Math.max(0, 60 - ((missing - 15) / 35) * 60)
}

const FEATURES = [
  ['requireBalcony', 'hasBalcony'],
  ['requireGarden', 'hasGarden'],
  ['requireElevator', 'hasElevator'],
  ['requireParking', 'hasParking'],
  ['requireFurnished', 'isFurnished'],
  ['requireTwoLevel', 'isTwoLevel'],
] as const

function featureScore(listing: Listing, wanted: RadarPreference): number {
  const required = FEATURES.filter(([wish]) => wanted[wish])
  const present = required.filter(([, feature]) => listing[feature])
  return required.length === 0 ? 100 : (present.length / required.length) * 100
}
