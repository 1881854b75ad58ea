import { DEFAULT_RADAR_FILTERS, isRadarFactoryDefaults, type RadarFilters } from './filters'
import { getStrictDistrictsForCity } from './placeNames'
import { radarPropertyTypeLabel, radarPropertyTypeMatchesFilter } from './propertyTypes'

test.each<[Partial<RadarFilters>, boolean]>([
  [{}, true],
  [{ pushNotifications: true, localityCountry: 'Niemcy', localityCountryCode: 'DE' }, true],
  [{ city: 'warszawa' }, false],
  [{ selectedDistricts: ['Wola'] }, false],
  [{ requireTwoLevel: true }, false],
])('a calibration that differs in %j is still the one of the factory: %s', (fields, isFactory) => {
  expect(isRadarFactoryDefaults({ ...DEFAULT_RADAR_FILTERS, ...fields })).toBe(isFactory)
})

test.each([
  ['premises', 'COMMERCIAL', true, 'Lokal użytkowy'],
  ['COMMERCIAL', 'premises', true, 'Lokal użytkowy'],
  ['FLAT', 'flat', true, 'Mieszkanie'],
  ['HOUSE', 'FLAT', false, 'Dom'],
  ['', 'FLAT', false, 'Dowolny typ'],
  [undefined, 'ALL', true, 'Dowolny typ'],
  ['PLOT', undefined, true, 'Działka'],
])('a listing of type %s for a filter of %s: %s', (listingType, filterType, isMatch, label) => {
  expect(radarPropertyTypeMatchesFilter(listingType, filterType)).toBe(isMatch)
  expect(radarPropertyTypeLabel(listingType)).toBe(label)
})

test('districts of a city, in Polish order', () => {
  expect(getStrictDistrictsForCity(' lodz')).toEqual(['Bałuty', 'Górna', 'Polesie', 'Śródmieście', 'Widzew'])
  expect(['', 'Pcim', 'Reszta kraju'].map(getStrictDistrictsForCity)).toEqual([[], [], []])
})
