import { kmBetween, type Listing, makeSpot } from '@/domain/listing'
import { advancedPriceBoundsToPln, plnPriceOf } from '@/domain/money'
import { normalizeLocationMatch } from '@/domain/places'

import { type AdvancedFilters } from './filters'
import { wantedPropertyType } from './propertyTypes'

/** For counts beside choices: "country" leaves the place out, "city" looks at the country alone. */
export type AdvancedSearchScope = 'country' | 'city'

type Test = (listing: Listing) => boolean

const always: Test = () => true

const isWithin = (value: number, min: number | null, max: number | null) =>
  (min === null || value >= min) && (max === null || value <= max)

/** Only houses and plots have a plot. */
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

function testPlace(filters: AdvancedFilters, scope?: AdvancedSearchScope): Test {
  if (filters.locationMode === 'MAP') return scope ? always : testArea(filters)
  const countryIso = filters.localityCountryCode.trim().toUpperCase()
  const isInCountry: Test = countryIso ? listing => listing.countryIso === countryIso : always
  if (scope) return scope === 'country' ? always : isInCountry
  const cityKey = normalizeLocationMatch(filters.city)
  const districts = new Set(filters.districts.map(normalizeLocationMatch))
  return listing =>
    isInCountry(listing) &&
    (cityKey === '' || listing.cityKey === cityKey) &&
    (districts.size === 0 || districts.has(listing.districtKey))
}

function testArea({ mapBounds }: AdvancedFilters): Test {
  if (!mapBounds) return () => false
  const center = makeSpot(mapBounds.centerLat, mapBounds.centerLng)
  return ({ spot }) => spot !== null && kmBetween(center, spot) <= mapBounds.radiusKm
}

/** The test that a search puts to each listing, prepared once. */
export function prepareSearch(filters: AdvancedFilters, eurPlnRate: number, scope?: AdvancedSearchScope): Test {
  const { transactionType, minArea, maxArea, minRooms } = filters
  const propertyType = wantedPropertyType(filters.propertyType)
  const isPlotWithin = testPlot(filters)
  const isPriceWithin = testPrice(filters, eurPlnRate)
  const isInPlace = testPlace(filters, scope)
  return listing =>
    // A listing that names no type is for sale.
    (listing.transactionType ?? 'SELL') === transactionType &&
    (propertyType === null || listing.propertyType === propertyType) &&
    isWithin(listing.area, minArea, maxArea) &&
    isWithin(listing.rooms, minRooms, null) &&
    isPlotWithin(listing) &&
    isPriceWithin(listing) &&
    isInPlace(listing)
}
