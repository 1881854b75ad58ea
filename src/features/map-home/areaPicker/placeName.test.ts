import { readListing } from '@/domain/listing'

import { commonPlace, placeNameAt } from './placeName'

const warsaw = { latitude: 52.23, longitude: 21.01 }
const pruszkow = { latitude: 52.161, longitude: 20.812 }

test.each([
  [{ city: 'Warsaw' }, warsaw, 'Warszawa'],
  [{ city: 'Варшава' }, warsaw, 'Warszawa'],
  [{ city: 'Прушкув' }, pruszkow, 'Pruszków'],
  [{ district: 'Pruszków', region: 'Mazowieckie' }, pruszkow, 'Pruszków'],
  [{ city: 'Konstantynów Łódzki' }, { latitude: 51.748, longitude: 19.326 }, 'Konstantynów Łódzki'],
  [{ city: 'Sopotnia Mała' }, { latitude: 49.6, longitude: 19.3 }, 'Sopotnia Mała'],
  [{}, warsaw, ''],
])('the geocoded place %j at %j is named "%s"', (place, point, expected) => {
  expect(placeNameAt(point, place)).toBe(expected)
})

test('commonPlace returns the most common town of the listings', () => {
  const places = [
    { city: 'Reszta kraju', district: 'Łomianki' },
    { city: 'Warszawa', district: 'Bielany' },
    { city: 'reszta kraju', district: 'Łomianki' },
    { city: 'Warszawa', district: 'Wola' },
    { district: 'Izabelin' },
  ]
  expect(commonPlace(places.map((place, id) => readListing({ id: id + 1, ...place })!))).toBe('Łomianki')
  expect(commonPlace([])).toBe('')
})
