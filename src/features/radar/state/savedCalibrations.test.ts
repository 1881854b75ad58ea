/*
 * Tests what is kept of calibrations on the device and the texts that describe them. The storage
 * tests go through a fake storage, partly by saving and loading, partly by planting raw JSON that
 * the loaders must cope with. The text tests call the builders directly with calibrations made
 * from the defaults plus a few changed filters.
 */
import { fakeStorage } from '@/platform/storage/fake'

import { DEFAULT_RADAR_FILTERS, type RadarFilters } from '../matching/filters'
import { type Calibration } from './calibration'
import { loadRadarCommittedState, loadRadarRecentAreas, pushRadarRecentArea, withDefaults } from './savedCalibrations'
import { buildRadarActiveScopeLine, buildRadarRecentLabels } from './scopeTexts'

const RECENT = '@brontavi_radar_recent_areas_v1'
const area = { centerLat: 50, centerLng: 20, radiusKm: 2 }

const calibrate = (filters: Partial<RadarFilters>, mapBounds: Calibration['mapBounds'] = null): Calibration => ({
  filters: { ...DEFAULT_RADAR_FILTERS, ...filters },
  mapBounds,
})

test('keeps the last three different calibrations, newest first', async () => {
  const cities = ['Lublin', 'Sopot', 'Gdynia', 'Kraków']
  for (const city of cities) await pushRadarRecentArea(calibrate({ city }))
  // Factory defaults aren't stored, and a calibration that differs only in the radar's switch isn't a new one.
  await pushRadarRecentArea(calibrate({}))
  // Before this push the list is Kraków, Gdynia, Sopot, because the fourth city pushed Lublin out.
  // The new Sopot entry replaces the old one and moves to the front.
  await pushRadarRecentArea(calibrate({ city: 'Sopot', pushNotifications: true }))
  const areas = await loadRadarRecentAreas()
  expect(areas.map(({ title }) => title)).toEqual([
    'Sopot · całe miasto',
    'Kraków · całe miasto',
    'Gdynia · całe miasto',
  ])

  // The malformed entries are filtered out before the cut to three. Otherwise 7 and the entry with
  // just a title would take two of the places. The repeated area comes fourth and falls off.
  fakeStorage.values[RECENT] = JSON.stringify([7, { title: 'x' }, ...areas, areas[0]])
  expect(await loadRadarRecentAreas()).toEqual(areas)
  fakeStorage.values[RECENT] = '{'
  expect(await loadRadarRecentAreas()).toEqual([])
})

test('loads a stored calibration only for its user, with defaults for missing fields', async () => {
  // The user id is stored as text here and still matches the number 8. The missing `mapBounds`
  // becomes null.
  fakeStorage.values['@brontavi_radar_committed_v1'] = '{"userId":"8","filters":{"city":"Hel"}}'
  expect(await loadRadarCommittedState(7)).toBeNull()
  expect(withDefaults((await loadRadarCommittedState(8))!)).toEqual(calibrate({ city: 'Hel' }))
})

// In the first row the 2 km radius reads 3,0 km, because a threshold of 75 widens the area. In
// CITY mode the area is passed but ignored.
test.each<[string, Partial<RadarFilters>, Calibration['mapBounds'], string]>([
  ['an area widened by a lower threshold', { city: 'Kraków', matchThreshold: 75 }, area, 'Kraków 🇵🇱 · obszar 3,0 km'],
  ['no area yet', {}, null, 'Warszawa 🇵🇱 · całe miasto'],
  [
    'a city, without its earlier map area',
    { calibrationMode: 'CITY', selectedDistricts: ['Wola'] },
    area,
    'Warszawa 🇵🇱 · Wola',
  ],
  ['five districts', { selectedDistricts: ['a', 'b', 'c', 'd', 'e'] }, null, 'Warszawa 🇵🇱 · 5 dzielnic'],
  ['a village', { city: 'Reszta kraju', selectedDistricts: ['Pcim'] }, null, 'Pcim 🇵🇱 · Pcim'],
  [
    'a city abroad',
    { city: 'Berlin', localityCountry: 'Niemcy', localityCountryCode: 'DE' },
    null,
    'Berlin 🇩🇪 · całe miasto',
  ],
])('describes a calibration in one line: %s', (_, filters, mapBounds, where) => {
  expect(buildRadarActiveScopeLine(calibrate(filters, mapBounds))).toBe(`${where} · Sprzedaż · Dowolny typ`)
})

test('shortens the price limit of a recent calibration', () => {
  // The price is the second part of the subtitle, right after the transaction.
  const priceOf = (maxPrice: number, transactionType: RadarFilters['transactionType'] = 'SELL') =>
    buildRadarRecentLabels(calibrate({ maxPrice, transactionType })).subtitle.split(' · ')[1]
  expect([1_500_000, 2_000_000, 750_000, 5_000_000].map(price => priceOf(price))).toEqual([
    'do 1.5 mln',
    'do 2 mln',
    'do 750 tys.',
    'bez limitu ceny',
  ])
  // What counts as no limit depends on the transaction: 50 000 does for rent, while 750 000 is
  // still a limit for a sale. 3500 rounds up to 4 thousand.
  expect([3500, 800, 50_000].map(price => priceOf(price, 'RENT'))).toEqual([
    'do 4 tys.',
    'do 800 PLN',
    'bez limitu ceny',
  ])
})
