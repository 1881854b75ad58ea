import { oncePerRecord } from '@/core/oncePerRecord'
import { advancedPriceBoundsToPln, resolveOfferListingPrice } from '@/domain/money'
import { type Offer } from '@/domain/listing'

import { type AdvancedFilters } from './filters'
import { listingFacts, offerTransactionTypeMatches, radarCityMatches } from './listingFacts'
import { kmFromCenter } from './mapArea'
import { type MapOffer } from './mapOffer'
import { normalizeSearchText } from './placeNames'
import { radarPropertyTypeMatchesFilter } from './propertyTypes'

/** For counts beside choices: "country" leaves the place out, "city" looks at the country alone. */
export type AdvancedSearchScope = 'country' | 'city'

const isWithin = (value: number, min: number | null, max: number | null) =>
  (min === null || value >= min) && (max === null || value <= max)

export function offerMatchesAdvancedFilters(
  offer: MapOffer,
  filters: AdvancedFilters,
  eurPlnRate: number,
  scope?: AdvancedSearchScope,
): boolean {
  const { raw } = offer
  if (!offerTransactionTypeMatches(raw, filters.transactionType)) return false
  const { bareArea, rooms } = listingFacts(raw)
  return (
    radarPropertyTypeMatchesFilter(raw.propertyType, filters.propertyType) &&
    isWithin(bareArea, filters.minArea, filters.maxArea) &&
    isWithin(rooms, filters.minRooms, null) &&
    isPlotWithin(raw, filters) &&
    isPriceWithin(raw, filters, eurPlnRate) &&
    isInSearchedPlace(offer, filters, scope)
  )
}

export const countOffersMatchingAdvancedFilters = (
  offers: readonly MapOffer[],
  filters: AdvancedFilters,
  eurPlnRate: number,
  scope?: AdvancedSearchScope,
): number => offers.filter(offer => offerMatchesAdvancedFilters(offer, filters, eurPlnRate, scope)).length

/** Only houses and plots have a plot. */
function isPlotWithin(offer: Offer, { minPlotArea, maxPlotArea }: AdvancedFilters): boolean {
  if (minPlotArea === null && maxPlotArea === null) return true
  const isPlot = radarPropertyTypeMatchesFilter(offer.propertyType, 'PLOT')
  if (!isPlot && !radarPropertyTypeMatchesFilter(offer.propertyType, 'HOUSE')) return false
  const { barePlotArea, bareArea } = listingFacts(offer)
  return isWithin(isPlot ? barePlotArea || bareArea : barePlotArea, minPlotArea, maxPlotArea)
}

function isPriceWithin(offer: Offer, filters: AdvancedFilters, eurPlnRate: number): boolean {
  const { minPrice, maxPrice, priceCurrency } = filters
  const { minPln, maxPln } = advancedPriceBoundsToPln(minPrice, maxPrice, priceCurrency, eurPlnRate)
  if (minPln === null && maxPln === null) return true
  const { amount, plnAmount } = resolveOfferListingPrice(offer, eurPlnRate)
  return isWithin(plnAmount || amount, minPln, maxPln)
}

const searchedPlace = oncePerRecord((filters: AdvancedFilters) => ({
  countryIso: filters.localityCountryCode.trim().toUpperCase(),
  districts: new Set(filters.districts.map(normalizeSearchText)),
}))

function isInSearchedPlace(offer: MapOffer, filters: AdvancedFilters, scope?: AdvancedSearchScope): boolean {
  if (filters.locationMode === 'MAP') {
    if (scope) return true
    return filters.mapBounds !== null && kmFromCenter(filters.mapBounds, offer) <= filters.mapBounds.radiusKm
  }
  if (scope === 'country') return true
  const { countryIso, districts } = searchedPlace(filters)
  const listing = listingFacts(offer.raw)
  if (countryIso && listing.countryIso !== countryIso) return false
  if (scope === 'city') return true
  return radarCityMatches(offer.raw, filters.city) && (districts.size === 0 || districts.has(listing.district))
}
