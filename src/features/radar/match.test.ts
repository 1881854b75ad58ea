/*
 * Pins down the match score from 0 to 100 and the decision made from it. One listing that fits the
 * base calibration is varied a few fields at a time, so whatever a case lacks to 100 comes from
 * its own fields. The first cases search by city and need no bounds; the last group searches an
 * area on the map.
 */
import { type Offer } from '@/domain/listing'

import { DEFAULT_RADAR_FILTERS, type MapBounds, type RadarFilters } from './filters'
import { distanceKm } from './mapArea'
import { toMapOffer } from './mapOffer'
import { matchesRadarCalibration, radarGeoRadiusLimitKm, radarMatchScore } from './match'

const listing = {
  transactionType: 'SELL',
  propertyType: 'FLAT',
  city: 'Łódź',
  district: 'Bałuty',
  lat: 51.8,
  lng: 19.4,
}
/**
 * The `!` relies on the base position: a case that blanks `lat` or `lng` would get null here.
 */
const makeOffer = (fields: Offer) => toMapOffer({ ...listing, price: 500_000, area: 100, yearBuilt: 2020, ...fields })!

const makeFilters = (fields: Partial<RadarFilters>): RadarFilters => ({
  ...DEFAULT_RADAR_FILTERS,
  calibrationMode: 'CITY',
  city: 'Łódź',
  ...fields,
})

test('every shortfall lowers the score by its weight, and the threshold decides', () => {
  // The price is 15 % over the limit and keeps 25 of 100, the area lies halfway between 40 and 50
  // m² and keeps 80, and five missing years leave 86.67. Weighted: 30 + 6.25 + 12 + 8.67 + 20 =
  // 76.92.
  const offer = makeOffer({ price: 1_150_000, area: 45, yearBuilt: 1995 })
  const filters = makeFilters({ maxPrice: 1_000_000, minArea: 50, minYear: 2000 })
  expect(radarMatchScore(offer, filters, null)).toBeCloseTo(76.92)
  expect(matchesRadarCalibration(offer, { ...filters, matchThreshold: 76 }, null)).toBe(true)
  expect(matchesRadarCalibration(offer, { ...filters, matchThreshold: 77 }, null)).toBe(false)
})

// A price that can't be read costs no points. A price 10 % over the limit loses half of its 25
// points, hence 87.5, and one of two wished features loses half of 20, hence 90.
test.each<[string, Offer, Partial<RadarFilters>, number]>([
  ['a perfect fit', { price: 900_000 }, { maxPrice: 900_000, minArea: 100, minYear: 2020 }, 100],
  ['one złoty too much', { price: 1_000_001 }, { maxPrice: 1_000_000 }, 99.999875],
  ['blanks between thousands', { price: '1\u00a0150 000,00 zł' }, { maxPrice: 1_000_000 }, 81.25],
  ['an unreadable price', { price: '1,150,000' }, { maxPrice: 1_000_000 }, 100],
  ['euros count in PLN', { price: 250_000, priceCurrency: 'EUR', pricePln: 1_100_000 }, { maxPrice: 1_000_000 }, 87.5],
  ['the top price is no limit', { price: 9_000_000 }, { maxPrice: 5_000_000 }, 100],
  ['an area with its unit', { area: '45 m²' }, { minArea: 50 }, 97],
  ['less than 80 % of the area', { area: 30 }, { minArea: 50 }, 90.4],
  ['no year built', { yearBuilt: null }, { minYear: 2000 }, 90],
  ['any year', { yearBuilt: null }, { minYear: 1900 }, 100],
  ['no required feature', { hasBalcony: undefined }, { requireBalcony: true }, 80],
  ['one of two', { hasBalcony: null, hasGarden: true }, { requireBalcony: true, requireGarden: true }, 90],
  ['another district', {}, { selectedDistricts: ['Górna'] }, 85],
  ['one of the districts', {}, { selectedDistricts: ['Górna', 'baluty '] }, 100],
  ['another city', {}, { city: 'Lublin' }, 70],
  ['a city without its accents', {}, { city: ' Lodz' }, 100],
  ['to rent', { transactionType: 'rent' }, {}, 0],
  ['neither for sale nor to rent', { transactionType: null }, {}, 0],
  ['another kind of property', {}, { propertyType: 'HOUSE' }, 0],
  ['premises are commercial', { propertyType: 'PREMISES' }, { propertyType: 'COMMERCIAL' }, 100],
])('score: %s', (_, fields, filters, score) => {
  const [offer, calibration] = [makeOffer(fields), makeFilters(filters)]
  // Six decimals are needed: with the default two, the 99.999875 for one złoty too much would pass
  // as 100.
  expect(radarMatchScore(offer, calibration, null)).toBeCloseTo(score, 6)
  // The default threshold is 100, so only a perfect fit matches.
  expect(matchesRadarCalibration(offer, calibration, null)).toBe(score === 100)
})

// Another city still scores 70 and another district 85 in the cases above. Both exceed the
// threshold of 50, so the score alone wouldn't keep them out.
test('a city or district that differs rules a listing out at any threshold', () => {
  const matches = (fields: Partial<RadarFilters>) =>
    matchesRadarCalibration(makeOffer({}), makeFilters({ matchThreshold: 50, ...fields }), null)
  expect(matches({ city: 'Lublin' })).toBe(false)
  expect(matches({ selectedDistricts: ['Górna'] })).toBe(false)
  expect(matches({ city: ' ' })).toBe(true)
})

describe('on the map', () => {
  const offer = makeOffer({ lat: 52.3, lng: 21 })
  // The circles below are fractions of this distance, about 11 km, so each case sits at an exact
  // ratio to its radius.
  const km = distanceKm(52.2, 21, 52.3, 21)
  const circle = (radiusKm: number): MapBounds => ({ centerLat: 52.2, centerLng: 21, radiusKm })

  test('a lower threshold widens the area up to twice its radius', () => {
    // Thresholds are held between 50 and 100, so 0 widens no further than 50 does: 4 km become 8.
    // At 75 it is half as much again, 6 km.
    expect([100, 75, 50, 0].map(threshold => radarGeoRadiusLimitKm(4, threshold))).toEqual([4, 6, 8, 8])
  })

  // At 1.9 times the radius the location keeps 55 of 100, which is 16.5 of its 30 points: 70 +
  // 16.5 = 86.5. Beyond twice the radius only the other 70 are left, and the listing is out
  // although 70 exceeds the threshold.
  test.each([
    ['on the edge', circle(km), 100, 100, true],
    ['just outside', circle(km * 0.999), 100, 99.985, false],
    ['within the widened area', circle(km / 1.9), 50, 86.5, true],
    ['beyond it', circle(km / 2.1), 50, 70, false],
    ['no area', null, 50, 70, false],
  ])('%s', (_, bounds, matchThreshold, score, isMatch) => {
    const filters = makeFilters({ calibrationMode: 'MAP', matchThreshold })
    expect(radarMatchScore(offer, filters, bounds)).toBeCloseTo(score, 2)
    expect(matchesRadarCalibration(offer, filters, bounds)).toBe(isMatch)
  })
})
