/*
 * Pins down the prepared score and the match decision built on it. Every case lays its fields over
 * a listing in Łódź and over a calibration for that city, so the loss of points can be traced to
 * the case itself. A wrong place, deal or kind of property gives 0 instead of a lower score. The
 * last group repeats this for an area on the map, where distance decides.
 */
import { type Listing, type Offer, readListing } from '@/domain/listing'
import { haversineKm } from '@/domain/places'
import { radarGeoRadiusLimitKm } from '@/domain/radarScore'
import { type MapBounds } from '@/domain/search'

import { DEFAULT_RADAR_FILTERS, type RadarFilters } from './filters'
import { prepareCalibration, prepareScore } from './match'

/**
 * Leaving out the bounds is fine in "CITY" mode; in "MAP" mode null bounds score 0 for every
 * listing.
 */
const matches = (listing: Listing, filters: RadarFilters, bounds: MapBounds | null = null) =>
  prepareCalibration(filters, bounds)(listing)

const listing = {
  id: 1,
  transactionType: 'SELL',
  propertyType: 'FLAT',
  city: 'Łódź',
  district: 'Bałuty',
  lat: 51.8,
  lng: 19.4,
}
/**
 * Later fields win, so a case can also blank a base field with null or undefined.
 */
const makeListing = (fields: Offer) =>
  readListing({ ...listing, price: 500_000, area: 100, yearBuilt: 2020, ...fields })!

/**
 * The threshold stays at the default of 100 unless a case sets it.
 */
const makeFilters = (fields: Partial<RadarFilters>): RadarFilters => ({
  ...DEFAULT_RADAR_FILTERS,
  calibrationMode: 'CITY',
  city: 'Łódź',
  ...fields,
})

test('each missed criterion lowers the score by its weight, and the threshold decides about a match', () => {
  // Price: 15 % over, 25 of 100 left. Area: 60 + 5 / 10 * 40 = 80. Year: 100 - 5 / 15 * 40 =
  // 86.67. With the weights 25, 15 and 10, plus 50 for location and features, that makes 76.92,
  // between the two thresholds below.
  const offer = makeListing({ price: 1_150_000, area: 45, yearBuilt: 1995 })
  const filters = makeFilters({ maxPrice: 1_000_000, minArea: 50, minYear: 2000 })
  expect(prepareScore(filters, null)(offer)).toBeCloseTo(76.92)
  expect(matches(offer, { ...filters, matchThreshold: 76 })).toBe(true)
  expect(matches(offer, { ...filters, matchThreshold: 77 })).toBe(false)
})

// Below 80 % of the wished area the score drops to a steeper scale: 30 of 50 m² keeps 36 of 100,
// which costs 9.6 of 15 points. An unknown year counts as `RADAR_ANY_YEAR` and loses all 10
// points, unless any year will do.
test.each<[string, Offer, Partial<RadarFilters>, number]>([
  ['a perfect fit', { price: 900_000 }, { maxPrice: 900_000, minArea: 100, minYear: 2020 }, 100],
  ['a price one złoty above the limit', { price: 1_000_001 }, { maxPrice: 1_000_000 }, 99.999875],
  ['a price with spaces between thousands', { price: '1\u00a0150 000,00 zł' }, { maxPrice: 1_000_000 }, 81.25],
  ['an unreadable price', { price: '1,150,000' }, { maxPrice: 1_000_000 }, 100],
  [
    'a price in euros, converted to PLN',
    { price: 250_000, priceCurrency: 'EUR', pricePln: 1_100_000 },
    { maxPrice: 1_000_000 },
    87.5,
  ],
  ['any price if the limit is at its maximum', { price: 9_000_000 }, { maxPrice: 5_000_000 }, 100],
  ['an area with its unit', { area: '45 m²' }, { minArea: 50 }, 97],
  ['less than 80 % of the minimum area', { area: 30 }, { minArea: 50 }, 90.4],
  ['an unknown year built', { yearBuilt: null }, { minYear: 2000 }, 90],
  ['an unknown year built if any year is allowed', { yearBuilt: null }, { minYear: 1900 }, 100],
  ['a missing required feature', { hasBalcony: undefined }, { requireBalcony: true }, 80],
  [
    'one of two required features',
    { hasBalcony: null, hasGarden: true },
    { requireBalcony: true, requireGarden: true },
    90,
  ],
  ['another district', {}, { selectedDistricts: ['Górna'] }, 0],
  ['one of the districts', {}, { selectedDistricts: ['Górna', 'baluty '] }, 100],
  ['another city', {}, { city: 'Lublin' }, 0],
  ['filters without a city', {}, { city: ' ' }, 100],
  ['a city typed without accents', {}, { city: ' Lodz' }, 100],
  ['a listing for rent in a search to buy', { transactionType: 'rent' }, {}, 0],
  ['a listing without a transaction type', { transactionType: null }, {}, 0],
  ['another property type', {}, { propertyType: 'HOUSE' }, 0],
  ['premises in a search for commercial property', { propertyType: 'PREMISES' }, { propertyType: 'COMMERCIAL' }, 100],
])('the score for %s', (_, fields, filters, score) => {
  const [offer, calibration] = [makeListing(fields), makeFilters(filters)]
  // One złoty over a limit of 1,000,000 costs just 0.000125 points, which a coarser comparison
  // would miss.
  expect(prepareScore(calibration, null)(offer)).toBeCloseTo(score, 6)
  // At a threshold of 100 even that złoty prevents a match. It also requires a perfect fit to
  // reach exactly 100, which the whole-number weights ensure.
  expect(matches(offer, calibration)).toBe(score === 100)
})

describe('with an area on the map', () => {
  const offer = makeListing({ lat: 52.3, lng: 21 })
  // `haversineKm` measures here, `kmBetween` in the score. The case on the edge holds only if the
  // latter doesn't come out larger.
  const km = haversineKm(52.2, 21, 52.3, 21)
  const circle = (radiusKm: number): MapBounds => ({ centerLat: 52.2, centerLng: 21, radiusKm })

  test('a lower threshold widens the area up to twice its radius', () => {
    // The factor is 1 + (100 - threshold) / 50, with the threshold held between 50 and 100: 75
    // gives 1.5, and 0 counts as 50 and gives 2.
    expect([100, 75, 50, 0].map(threshold => radarGeoRadiusLimitKm(4, threshold))).toEqual([4, 6, 8, 8])
  })

  // At a threshold of 100 nothing is widened, so a radius 0.1 % too short already gives 0. At 50 a
  // listing may lie up to twice the radius away: at 1.9 times, the location keeps 55 of 100 and
  // the total is 70 + 16.5 = 86.5, while 2.1 times is out.
  test.each([
    ['on the edge matches', circle(km), 100, 100, true],
    ['just outside scores 0', circle(km * 0.999), 100, 0, false],
    ['in the widened area matches with a lower score', circle(km / 1.9), 50, 86.5, true],
    ['beyond the widened area scores 0', circle(km / 2.1), 50, 0, false],
    ['scores 0 if no area was picked', null, 50, 0, false],
  ])('a listing %s', (_, bounds, matchThreshold, score, isMatch) => {
    // In "MAP" mode the city of the calibration plays no part; only the distance to the centre
    // counts for the location.
    const filters = makeFilters({ calibrationMode: 'MAP', matchThreshold })
    expect(prepareScore(filters, bounds)(offer)).toBeCloseTo(score, 2)
    expect(matches(offer, filters, bounds)).toBe(isMatch)
  })
})
