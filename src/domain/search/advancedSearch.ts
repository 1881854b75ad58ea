import { type Listing, type OfferPropertyType } from '../listing'
import { kmBetween, makeSpot } from '../places'
import { advancedPriceBoundsToPln, plnPriceOf } from '../money'
import { normalizeLocationMatch } from '../places'
import { type AdvancedFilters } from './filters'
import { wantedPropertyType } from './propertyTypes'
import { testTypedPlace } from './typedPlace'

type Test = (listing: Listing) => boolean

const always: Test = () => true

const isWithin = (value: number, min: number | null, max: number | null) =>
  (min === null || value >= min) && (max === null || value <= max)

/** Only houses and plots have a plot area. */
function testPlot({ minPlotArea, maxPlotArea }: AdvancedFilters): Test {
  if (minPlotArea === null && maxPlotArea === null) return always
  return ({ propertyType, plotArea, area }) => {
    if (propertyType === 'HOUSE') return isWithin(plotArea, minPlotArea, maxPlotArea)
    return propertyType === 'PLOT' && isWithin(plotArea || area, minPlotArea, maxPlotArea)
  }
}

function testPrice({ minPrice, maxPrice, priceCurrency }: AdvancedFilters, eurPlnRate: number): Test {
  const { minPln, maxPln } = advancedPriceBoundsToPln(minPrice, maxPrice, priceCurrency, eurPlnRate)
  if (minPln === null && maxPln === null) return always
  return ({ price }) => isWithin(plnPriceOf(price, eurPlnRate), minPln, maxPln)
}

function testCountry({ localityCountryCode, locationMode }: AdvancedFilters): Test {
  const countryIso = localityCountryCode.trim().toUpperCase()
  return countryIso && locationMode === 'CITY' ? listing => listing.countryIso === countryIso : always
}

function testPlace(filters: AdvancedFilters): Test {
  if (filters.locationMode === 'MAP') return testArea(filters)
  const isInCountry = testCountry(filters)
  const isInTypedPlace = testTypedPlace(filters.city)
  const districts = new Set(filters.districts.map(normalizeLocationMatch))
  return listing =>
    isInCountry(listing) && (districts.size === 0 || districts.has(listing.districtKey)) && isInTypedPlace(listing)
}

function testArea({ mapBounds }: AdvancedFilters): Test {
  if (!mapBounds) return () => false
  const center = makeSpot(mapBounds.centerLat, mapBounds.centerLng)
  return ({ spot }) => spot !== null && kmBetween(center, spot) <= mapBounds.radiusKm
}

/** A listing without a transaction type is for sale. */
const isDeal = ({ transactionType }: Listing, wanted: AdvancedFilters['transactionType']) =>
  (transactionType ?? 'SELL') === wanted

/** Price, size and rooms. */
function testFigures(filters: AdvancedFilters, eurPlnRate: number): Test {
  const { minArea, maxArea, minRooms } = filters
  const isPlotWithin = testPlot(filters)
  const isPriceWithin = testPrice(filters, eurPlnRate)
  return listing =>
    isWithin(listing.area, minArea, maxArea) &&
    isWithin(listing.rooms, minRooms, null) &&
    isPlotWithin(listing) &&
    isPriceWithin(listing)
}

/** Returns the test for each listing, prepared once for a search. */
export function prepareSearch(filters: AdvancedFilters, eurPlnRate: number): Test {
  const propertyType = wantedPropertyType(filters.propertyType)
  const hasFigures = testFigures(filters, eurPlnRate)
  const isInPlace = testPlace(filters)
  return listing =>
    isDeal(listing, filters.transactionType) &&
    (propertyType === null || listing.propertyType === propertyType) &&
    hasFigures(listing) &&
    isInPlace(listing)
}

/** How many listings each choice of a search would leave. */
export type SearchCounts = {
  found: number
  /** By country code. Ignores all filters but the transaction type, and includes listings that aren't on the map. */
  countries: ReadonlyMap<string, number>
  /** Matches in the chosen country, in any city. */
  inCountry: number
  /** By `cityKey`. */
  cities: ReadonlyMap<string, number>
  /** Matches of any property type; in any place once a country is chosen. */
  ofAnyKind: number
  kinds: ReadonlyMap<OfferPropertyType | null, number>
}

/** Counts all choices in a single pass, because the search sheet needs them after each change. */
export function countSearch(listings: readonly Listing[], filters: AdvancedFilters, eurPlnRate: number): SearchCounts {
  const propertyType = wantedPropertyType(filters.propertyType)
  const hasFigures = testFigures(filters, eurPlnRate)
  const isInCountry = testCountry(filters)
  const isInPlace = testPlace(filters)
  const hasCountry = filters.localityCountryCode.trim() !== ''
  const [countries, cities, kinds] = [new Map<string, number>(), new Map<string, number>(), new Map()]
  const counts = { found: 0, inCountry: 0, ofAnyKind: 0 }

  for (const listing of listings) {
    if (!isDeal(listing, filters.transactionType)) continue
    if (listing.countryIso) countOne(countries, listing.countryIso)
    if (!listing.spot || !hasFigures(listing)) continue
    const isFound = isInPlace(listing)
    if (hasCountry || isFound) {
      counts.ofAnyKind++
      countOne(kinds, listing.propertyType)
    }
    if (propertyType !== null && listing.propertyType !== propertyType) continue
    if (isFound) counts.found++
    if (isInCountry(listing)) {
      counts.inCountry++
      countOne(cities, listing.cityKey)
    }
  }
  return { ...counts, countries, cities, kinds }
}

const countOne = <Key>(counts: Map<Key, number>, key: Key) => counts.set(key, (counts.get(key) ?? 0) + 1)
