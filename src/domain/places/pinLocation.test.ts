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
  ['the city in which the pin is', { city: 'Warszawa', district: 'Śródmieście' }, WARSZAWA, 'Warszawa'],
  ['a satellite town', { city: 'Pruszków', subregion: 'Powiat pruszkowski' }, PRUSZKOW, 'Pruszków (PL)'],
  ['Warszawa for a pin in Pruszków', { city: 'Warszawa' }, PRUSZKOW, 'Pruszków (PL)'],
  ['a district of Warszawa for a pin in Pruszków', { city: 'Warszawa', district: 'Ursus' }, PRUSZKOW, 'Pruszków (PL)'],
  ['Kraków for a pin in Wieliczka', { city: 'Kraków' }, WIELICZKA, 'Wieliczka (PL)'],
  [
    'a city district for a pin inside the circle of a town',
    { city: 'Kraków', district: 'Krowodrza' },
    KRAKOW_KROWODRZA,
    'Kraków',
  ],
  [
    'a city district for a pin deep inside the circle of a town',
    { city: 'Warsaw', district: 'Wawer' },
    FALENICA,
    'Warszawa',
  ],
  ['a city district for a pin close to a town', { city: 'Warszawa', district: 'Wesoła' }, GROSZOWKA, 'Warszawa'],
  ['a city without a district for a pin inside the circle of a town', { city: 'Warszawa' }, FALENICA, 'Józefów (PL)'],
  [
    'a city district for a pin in the middle of a town',
    { city: 'Kraków', district: 'Krowodrza' },
    ZIELONKI,
    'Zielonki (PL)',
  ],
  ['a town for a pin outside every circle', { city: 'Zakopane' }, ZAKOPANE, 'Zakopane (PL)'],
  ['a town, without a pin', { city: 'Zakopane' }, undefined, 'Zakopane (PL)'],
  ['a foreign city', { city: 'Berlin', isoCountryCode: 'DE' }, { lat: 52.52, lng: 13.4 }, 'Berlin (DE)'],
  ['a strict city, without a pin', { city: 'Łódź', district: 'Bałuty' }, undefined, 'Łódź'],
  ['only the district of a city', { district: 'Nowa Huta' }, undefined, 'Kraków'],
  [
    'a district name that eight cities have',
    { district: 'Śródmieście', region: 'pomorskie' },
    undefined,
    'pomorskie (PL)',
  ],
  ['a village as a street', sitaniec, { streetHint: 'Sitaniec 12' }, 'Sitaniec (PL)'],
  ['a village as a street for a pin in the city', sitaniec, { streetHint: 'Sitaniec 12', ...ZAMOSC }, 'Zamość'],
  [
    'a street as the city',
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
  ['nothing', {}, undefined, 'Ogólna (PL)'],
  ['nothing, but the draft has a city', {}, { lat: 54.46, lng: 18.56, anchorStrictCity: 'Gdynia' }, 'Gdynia'],
])('resolves the town if the geocoder returns %s', (_, place, options, expected) => {
  expect(resolve(place, options)).toBe(expected)
})

test.each([
  [undefined, 'Polska', 'PL'],
  [{ country: 'Germany' }, 'Niemcy', 'DE'],
  [{ country: 'Niemcy', isoCountryCode: 'de' }, 'Niemcy', 'DE'],
  [{ country: 'Austria' }, 'Austria', 'PL'],
  [{ country: 'Atlantyda' }, 'Atlantyda', 'PL'],
])('the geocoded place %j is in %s (%s)', (place, localityCountry, localityCountryCode) => {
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
])('with "%s" typed and "%s" geocoded, the street is "%s"', (typed, geocoded, kept) => {
  expect(preserveVillageStreetHint(typed, geocoded)).toBe(kept)
})

test("uses a place's name as the street line if it has no street, unless the name is a number", () => {
  expect(streetLineFromGeocodedPlace({ street: 'Długa', streetNumber: '5', name: 'Ratusz' })).toBe('Długa 5')
  expect(streetLineFromGeocodedPlace({ street: 'Długa', name: 'Ratusz' })).toBe('Długa')
  expect(streetLineFromGeocodedPlace({ name: 'Ratusz' }, 'Rynek 1')).toBe('Ratusz')
  expect(streetLineFromGeocodedPlace({ name: '12' }, ' Rynek 1 ')).toBe('Rynek 1')
})
