/*
 * Checks the filter without a score and the price labels of the map markers. Each filter case lays
 * a few fields over one flat in Mokotów and a few wishes over the legacy defaults, so what differs
 * in a row decides its result.
 */
import { type JsonRecord } from '@/core/read'
import { makeListing } from '@/testing/fixtures'

import { type RadarFilters } from '../matching/filters'
import { formatPriceMarker, LEGACY_DEFAULTS, matchesFilters } from './legacyFilters'

const flat = { city: 'Warszawa', district: 'Mokotów', price: 600_000, priceAmount: 600_000, pricePln: null, area: 40 }

test.each<[string, JsonRecord, Partial<RadarFilters>, boolean]>([
  ['another transaction type', { transactionType: 'RENT' }, {}, false],
  ['the other name for premises', { propertyType: 'PREMISES' }, { propertyType: 'COMMERCIAL' }, true],
  ['the city in upper case', { city: 'WARSZAWA' }, {}, true],
  ['no city', { city: null }, {}, true],
  ['another district', { district: 'Wola' }, { selectedDistricts: ['Mokotów'] }, false],
  ['no district', { district: null }, { selectedDistricts: ['Mokotów'] }, true],
  ['exactly the maximum price', {}, { maxPrice: 600_000 }, true],
  ['a price above the maximum', {}, { maxPrice: 599_999 }, false],
  ['a price in euro', { priceCurrency: 'EUR' }, { maxPrice: 700_000 }, false],
  ['no area', { area: null }, { minArea: 40 }, false],
  ['no year', { yearBuilt: null }, { minYear: 2000 }, false],
  ['no garden', { hasGarden: false }, { requireGarden: true }, false],
])('a listing with %s (%j) matches the filters %j: %s', (_, fields, wishes, fits) => {
  const listing = makeListing({ ...flat, ...fields })
  // The 4 is the rate handed on to `plnPriceOf`: 600,000 euro count as 2,400,000 PLN and fail the
  // limit of 700,000, which the bare number would pass.
  expect(matchesFilters(listing, { ...LEGACY_DEFAULTS, ...wishes }, 4)).toBe(fits)
})

test('shortens the prices on map markers', () => {
  // Thousands are cut, not rounded, so 999,999 stays "999k" and never reads "1000k". Millions are
  // rounded to one decimal: 1,250,000 gives "1.3M".
  const prices = [0, 950, 1000, 999_999, 1_000_000, 1_250_000, 5_000_000]
  expect(prices.map(formatPriceMarker)).toEqual(['', '950', '1k', '999k', '1.0M', '1.3M', '5.0M'])
})
