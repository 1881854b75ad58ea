import { type GeocodedPlace } from '@/platform/location'

import {
  countryFieldsFromGeocodedPlace,
  type PinOptions,
  preserveVillageStreetHint,
  resolvePinLocationFromGeocodedPlace,
  streetLineFromGeocodedPlace,
} from './index'

const WARSZAWA = { lat: 52.2297, lng: 21.0122 }
const PRUSZKOW = { lat: 52.161, lng: 20.812 }
const WIELICZKA = { lat: 49.987, lng: 20.065 }
const KRAKOW_KROWODRZA = { lat: 50.073, lng: 19.925 }
const FALENICA = { lat: 52.158, lng: 21.207 }
const GROSZOWKA = { lat: 52.2395, lng: 21.2525 }
const ZIELONKI = { lat: 50.115, lng: 19.932 }
const ZAMOSC = { lat: 50.7231, lng: 23.2519 }
const ZAKOPANE = { lat: 49.299, lng: 19.949 }

const sitaniec: GeocodedPlace = { city: 'Zamość', street: 'Sitaniec', name: 'Sitaniec 12' }

/** The strict city, or "town (country code)". */
function resolve(place: GeocodedPlace, options?: PinOptions) {
  const found = resolvePinLocationFromGeocodedPlace(place, options)
  return found.mode === 'strict' ? found.strictCity : `${found.district} (${found.localityCountryCode})`
}

test.each<[string, GeocodedPlace, PinOptions | undefined, string]>([
  ['a city confirmed by its pin', { city: 'Warszawa', district: 'Śródmieście' }, WARSZAWA, 'Warszawa'],
  ['a satellite town', { city: 'Pruszków', subregion: 'Powiat pruszkowski' }, PRUSZKOW, 'Pruszków (PL)'],
  ['a satellite town under the big city’s name', { city: 'Warszawa' }, PRUSZKOW, 'Pruszków (PL)'],
  ['the same with a district', { city: 'Warszawa', district: 'Ursus' }, PRUSZKOW, 'Pruszków (PL)'],
  ['a satellite town near Kraków', { city: 'Kraków' }, WIELICZKA, 'Wieliczka (PL)'],
  ['a real district in a town’s circle', { city: 'Kraków', district: 'Krowodrza' }, KRAKOW_KROWODRZA, 'Kraków'],
  ['the same deeper in the town’s circle', { city: 'Warsaw', district: 'Wawer' }, FALENICA, 'Warszawa'],
  ['the same close to the town', { city: 'Warszawa', district: 'Wesoła' }, GROSZOWKA, 'Warszawa'],
  ['no district there', { city: 'Warszawa' }, FALENICA, 'Józefów (PL)'],
  ['a district’s name in the middle of a town', { city: 'Kraków', district: 'Krowodrza' }, ZIELONKI, 'Zielonki (PL)'],
  ['a town outside every circle', { city: 'Zakopane' }, ZAKOPANE, 'Zakopane (PL)'],
  ['the same without a pin', { city: 'Zakopane' }, undefined, 'Zakopane (PL)'],
  ['abroad', { city: 'Berlin', isoCountryCode: 'DE' }, { lat: 52.52, lng: 13.4 }, 'Berlin (DE)'],
  ['a city by name', { city: 'Łódź', district: 'Bałuty' }, undefined, 'Łódź'],
  ['a city by its district', { district: 'Nowa Huta' }, undefined, 'Kraków'],
  ['a district of eight cities', { district: 'Śródmieście', region: 'pomorskie' }, undefined, 'pomorskie (PL)'],
  ['a village taken for a street', sitaniec, { streetHint: 'Sitaniec 12' }, 'Sitaniec (PL)'],
  ['the same with a pin in the city', sitaniec, { streetHint: 'Sitaniec 12', ...ZAMOSC }, 'Zamość'],
  [
    'a street taken for the city',
    { city: 'Puławska', street: 'Puławska', subregion: 'Warszawa' },
    { streetHint: 'Puławska 12' },
    'Warszawa',
  ],
  [
    'only a street, a county and a province',
    { street: 'Długa', name: 'Długa 5', subregion: 'powiat tatrzański', region: 'małopolskie' },
    undefined,
    'małopolskie (PL)',
  ],
  ['nothing at all', {}, undefined, 'Ogólna (PL)'],
  ['the draft’s own city', {}, { lat: 54.46, lng: 18.56, anchorStrictCity: 'Gdynia' }, 'Gdynia'],
])('%s', (_, place, options, expected) => {
  expect(resolve(place, options)).toBe(expected)
})

test.each([
  [undefined, 'Polska', 'PL'],
  [{ country: 'Germany' }, 'Niemcy', 'DE'],
  [{ country: 'Niemcy', isoCountryCode: 'de' }, 'Niemcy', 'DE'],
  [{ country: 'Austria' }, 'Austria', 'PL'],
  [{ country: 'Atlantyda' }, 'Atlantyda', 'PL'],
])('country of %j', (place, localityCountry, localityCountryCode) => {
  expect(countryFieldsFromGeocodedPlace(place)).toEqual({ localityCountry, localityCountryCode })
})

test.each([
  ['Sitaniec 12', 'Sitaniec', 'Sitaniec 12'],
  ['Sitaniec 12', 'Sitaniec 14', 'Sitaniec 14'],
  ['Sitaniec 12', 'Zamojska 5', 'Zamojska 5'],
  ['Sitaniec 12', 'Sitaniec, Zamość', 'Sitaniec, Zamość'],
  ['Mokotów 5', 'Mokotów', 'Mokotów'],
  ['', 'Długa 5', 'Długa 5'],
  ['Długa 5', '', 'Długa 5'],
])('typed "%s", geocoded "%s": the street is "%s"', (typed, geocoded, kept) => {
  expect(preserveVillageStreetHint(typed, geocoded)).toBe(kept)
})

test('the street line of a place', () => {
  expect(streetLineFromGeocodedPlace({ street: 'Długa', streetNumber: '5', name: 'Ratusz' })).toBe('Długa 5')
  expect(streetLineFromGeocodedPlace({ street: 'Długa', name: 'Ratusz' })).toBe('Długa')
  expect(streetLineFromGeocodedPlace({ name: 'Ratusz' }, 'Rynek 1')).toBe('Ratusz')
  expect(streetLineFromGeocodedPlace({ name: '12' }, ' Rynek 1 ')).toBe('Rynek 1')
})
