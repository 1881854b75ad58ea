/*
 * Checks the search filters in two ways: `prepareSearch` decides whether one listing matches, and
 * `countSearch` tells how many listings each choice would leave. Both take the filters and an
 * exchange rate. Listings are variations of one flat in Łódź and filters are variations of the
 * defaults, so each case names only what matters to it. The last test covers when a search counts
 * as active at all.
 */
import { type Offer, readListing } from '@/domain/listing'

import { countSearch, prepareSearch } from './advancedSearch'
import { type AdvancedFilters, DEFAULT_ADVANCED_FILTERS, isAdvancedSearchActive } from './filters'

/**
 * The flat's price of 400,000 is exactly 100,000 euros at this rate, so the price rows test the
 * very edge: 100,000 matches as both minimum and maximum, and 99,999 is too low a maximum.
 */
const RATE = 4
const place = { city: 'Łódź', district: 'Bałuty', street: 'ul. Polna', lat: 51.76, lng: 19.46 }
const flat = {
  id: 1,
  transactionType: 'SELL',
  propertyType: 'FLAT',
  price: 400_000,
  area: '45,5',
  rooms: '3+',
  ...place,
}
/**
 * Given fields override the flat's. The `!` relies on the flat staying readable, whatever a row
 * changes.
 */
const makeListing = (fields: Offer) => readListing({ ...flat, ...fields })!
const search = (fields: Partial<AdvancedFilters>): AdvancedFilters => ({ ...DEFAULT_ADVANCED_FILTERS, ...fields })
/**
 * The flat lies 0.06 degrees east of this centre, about 4.1 km at this latitude, so it is inside
 * the circle. At longitude 19.48 it is about 5.5 km away and outside.
 */
const near = { centerLat: 51.76, centerLng: 19.4, radiusKm: 5 }

// Some rows guard rules that are easy to break. A plot's own area counts as plot area, but a house
// without one does not fall back to its living area. A typed text may be the start of a district
// or a street with its city, yet a town's name must not find streets that merely share it. In MAP
// mode the circle replaces the city, and without a circle nothing matches.
test.each<[string, Offer, Partial<AdvancedFilters>, boolean]>([
  ['no filters', {}, {}, true],
  ['no transaction type counts as a sale', { transactionType: null }, {}, true],
  ['a rental in a search for sales', { transactionType: 'RENT' }, {}, false],
  ['price bounds in euros', {}, { priceCurrency: 'EUR', minPrice: 100_000, maxPrice: 100_000 }, true],
  ['too expensive', {}, { priceCurrency: 'EUR', maxPrice: 99_999 }, false],
  ['a limit of 0 means no limit', {}, { maxPrice: 0 }, true],
  ['area bounds are inclusive', {}, { minArea: 45.5, maxArea: 45.5 }, true],
  ['an area with its unit', { area: '45 m²' }, { minArea: 45, maxArea: 45 }, true],
  ['rooms', {}, { minRooms: 3 }, true],
  ['too few rooms', { rooms: '2.5' }, { minRooms: 3 }, false],
  ['a flat has no plot area', { plotArea: 900 }, { minPlotArea: 1 }, false],
  ['the plot area of a house', { propertyType: 'HOUSE', plotArea: 900 }, { minPlotArea: 500, maxPlotArea: 900 }, true],
  ['a house without a plot area', { propertyType: 'HOUSE', area: 900 }, { minPlotArea: 500 }, false],
  ['the area of a plot', { propertyType: 'PLOT', area: 900 }, { minPlotArea: 500 }, true],
  ['another property type', {}, { propertyType: 'HOUSE' }, false],
  [
    'country, city and district',
    {},
    { localityCountryCode: ' pl', city: 'lodz', districts: ['Widzew', 'baluty'] },
    true,
  ],
  ['another district', {}, { districts: ['Widzew'] }, false],
  ['another city', {}, { city: 'Lublin' }, false],
  ['a typed district', {}, { city: 'Bału' }, true],
  ['a typed street and its city', {}, { city: 'Polna, Łódź' }, true],
  ['a small town', { city: 'Reszta kraju', district: 'Zielonka' }, { city: 'Zielonka' }, true],
  ['a street whose name begins like the town', { street: 'Zielonkowska' }, { city: 'Zielonk' }, false],
  ['a street with the name of the city', { street: 'Lublin' }, { city: 'Lublin' }, false],
  ['another country', {}, { localityCountryCode: 'DE' }, false],
  ['inside the circle', {}, { locationMode: 'MAP', mapBounds: near, city: 'Lublin' }, true],
  ['outside the circle', { lng: 19.48 }, { locationMode: 'MAP', mapBounds: near }, false],
  ['a search on the map without a circle', {}, { locationMode: 'MAP' }, false],
])('%s: the listing %j matches the filters %j: %s', (_, fields, filters, isFound) => {
  // `prepareSearch` takes the filters and the rate once and returns a test that can be applied to
  // many listings.
  expect(prepareSearch(search(filters), RATE)(makeListing(fields))).toBe(isFound)
})

test('countSearch counts how many listings each choice would leave', () => {
  const berlin = { city: 'Berlin', lat: 52.52, lng: 13.4, localityCountry: 'Niemcy', localityCountryCode: 'DE' }
  const house = { propertyType: 'HOUSE', city: 'Lublin' }
  // The nulls are needed, because the flat's coordinates would otherwise be filled in.
  const offMap = { lat: null, lng: null, localityCountryCode: 'PL' }
  const listings = [{}, { city: 'Lublin' }, house, berlin, offMap, { transactionType: 'RENT' }].map(makeListing)
  const count = (filters: Partial<AdvancedFilters>) => {
    const { found, inCountry, ofAnyKind, countries, cities, kinds } = countSearch(listings, search(filters), RATE)
    // Merges the three lists of pairs into one object. Their keys don't collide: country codes,
    // normalized city names in lower case, and property types in capitals.
    return { found, inCountry, ofAnyKind, ...Object.fromEntries([...countries, ...cities, ...kinds]) }
  }
  const everywhere = { PL: 4, DE: 1, ofAnyKind: 4, FLAT: 3, HOUSE: 1 }
  // The city counts disregard the chosen city and district, so Lublin is still offered; 1 + 1
  // gives the 2 of `inCountry`. They do respect the property type, which leaves out Lublin's
  // house. Berlin must be absent, as `toEqual` would reject even a count of 0.
  expect(count({ localityCountryCode: 'PL', city: 'Łódź', districts: ['Bałuty'], propertyType: 'FLAT' })).toEqual({
    ...everywhere,
    found: 1,
    inCountry: 2,
    lodz: 1,
    lublin: 1,
  })
  // Without a circle nothing is found, but the choices are still counted. In this mode the country
  // code doesn't limit the cities: 1 + 2 + 1 gives 4, Berlin included.
  expect(count({ locationMode: 'MAP', localityCountryCode: 'PL' })).toEqual({
    ...everywhere,
    found: 0,
    inCountry: 4,
    lodz: 1,
    lublin: 2,
    berlin: 1,
  })
  // Lublin has one flat and one house, so with no property type chosen `found` equals `ofAnyKind`.
  expect(count({ city: 'Lublin' })).toMatchObject({ found: 2, ofAnyKind: 2, FLAT: 1, HOUSE: 1 })
})

test('a search is active once any filter is set, but not with a currency alone', () => {
  const idle = [{}, { priceCurrency: 'EUR' as const }, { city: ' ', localityCountryCode: ' ' }]
  // A minimum of 0 rooms counts as set, although a maximum price of 0 sets no limit when listings
  // are matched.
  const active = [{ city: 'Łódź' }, { districts: ['Bałuty'] }, { minRooms: 0 }, { mapBounds: near }]
  expect(idle.map(fields => isAdvancedSearchActive(search(fields)))).toEqual([false, false, false])
  expect(active.map(fields => isAdvancedSearchActive(search(fields)))).toEqual([true, true, true, true])
})
