import { DEFAULT_RADAR_FILTERS, isRadarFactoryDefaults, type RadarFilters } from './filters'

test.each<[Partial<RadarFilters>, boolean]>([
  [{}, true],
  [{ pushNotifications: true, localityCountry: 'Niemcy', localityCountryCode: 'DE' }, true],
  [{ city: 'warszawa' }, false],
  [{ selectedDistricts: ['Wola'] }, false],
  [{ requireTwoLevel: true }, false],
])('a calibration that differs in %j is still the one of the factory: %s', (fields, isFactory) => {
  expect(isRadarFactoryDefaults({ ...DEFAULT_RADAR_FILTERS, ...fields })).toBe(isFactory)
})
