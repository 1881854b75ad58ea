/*
 * Checks which changes turn factory defaults into a calibration: country and notifications don't,
 * place and features do. Fields are compared exactly, so even "warszawa" for "Warszawa" counts as
 * a change.
 */
import { DEFAULT_RADAR_FILTERS, isRadarFactoryDefaults, type RadarFilters } from './filters'

test.each<[Partial<RadarFilters>, boolean]>([
  [{}, true],
  [{ pushNotifications: true, localityCountry: 'Niemcy', localityCountryCode: 'DE' }, true],
  [{ city: 'warszawa' }, false],
  [{ selectedDistricts: ['Wola'] }, false],
  [{ requireTwoLevel: true }, false],
])('a calibration with the changes %j counts as factory defaults: %s', (fields, isFactory) => {
  expect(isRadarFactoryDefaults({ ...DEFAULT_RADAR_FILTERS, ...fields })).toBe(isFactory)
})
