import {
  comparePolish,
  countryLabelPlFromIso,
  detectSatelliteMunicipalityFromCoordinates,
  detectStrictCityFromCoordinates,
  detectStrictCityFromGeocodeText,
  getStrictDistrictsForCity,
  localityCountryIso,
  normalizeLocalityCountryLabel,
  offerListingCountryIso,
  offerMatchesCityFilter,
} from './index'

test.each([
  ['ŁÓDŹ', 'Łódź'],
  ['Lodz', 'Łódź'],
  ['Kraków-Podgórze', 'Kraków'],
  ['Sopot koło Gdańska, Gdańsk', 'Gdańsk'],
  ['Województwo łódzkie', null],
  ['Powiat Kraków', null],
  ['Zakopane', null],
])('%s names %s', (text, city) => {
  expect(detectStrictCityFromGeocodeText(text)).toBe(city)
})

test('the nearest circle that holds a point decides', () => {
  expect(detectStrictCityFromCoordinates(54.43, 18.57)).toBe('Sopot')
  expect(detectStrictCityFromCoordinates(52.161, 20.812)).toBe('Warszawa')
  expect(detectSatelliteMunicipalityFromCoordinates(52.161, 20.812)).toBe('Pruszków')
  expect(detectStrictCityFromCoordinates(49.3, 19.95)).toBeNull()
  expect(detectStrictCityFromCoordinates(NaN, 19.95)).toBeNull()
})

test.each([
  ['PL', 'Niemcy', 'DE'],
  ['DE', 'Polska', 'DE'],
  [undefined, 'Germany', 'DE'],
  [undefined, 'Austria', 'PL'],
  [undefined, undefined, 'PL'],
])('the code %s with the label %s means %s', (code, label, iso) => {
  expect(localityCountryIso(code, label)).toBe(iso)
})

test('a country code reads as its Polish name', () => {
  expect(normalizeLocalityCountryLabel('de')).toBe('Niemcy')
  expect(normalizeLocalityCountryLabel(' ')).toBe('Polska')
  expect(normalizeLocalityCountryLabel('Egipt')).toBe('Egipt')
  expect(countryLabelPlFromIso('xx')).toBe('XX')
  expect(countryLabelPlFromIso('Polska')).toBe('')
})

test.each([
  ['nothing known', {}, 'PL'],
  ['a stored code', { localityCountryCode: 'DE' }, 'DE'],
  ['a foreign code far from its country', { localityCountryCode: 'DE', lat: 52.23, lng: 21.01 }, 'PL'],
  ['Praha with its code', { localityCountryCode: 'CZ', lat: 50.08, lng: 14.43 }, 'CZ'],
  ['Plzeň with its code', { localityCountryCode: 'CZ', lat: 49.74, lng: 13.38 }, 'CZ'],
  ['near the border without a code', { lat: '49.84', lng: '24.03' }, 'PL'],
  ['a pin in two boxes', { lat: 50.5, lng: 13.5 }, 'DE'],
  ['a label', { localityCountryCode: 'PL', localityCountry: 'Hiszpania' }, 'ES'],
  ['an English label', { localityCountry: 'Spain' }, 'ES'],
  ['only a city', { city: 'New York' }, 'US'],
  ['a far pin whose country no table knows', { lat: 10, lng: 10, localityCountry: 'Egipt' }, ''],
])('country of a listing: %s', (_, offer, iso) => {
  expect(offerListingCountryIso(offer)).toBe(iso)
})

test('the city filter ignores accents, and an empty one accepts all', () => {
  expect(offerMatchesCityFilter({ city: 'Kraków' }, 'krakow')).toBe(true)
  expect(offerMatchesCityFilter({ city: 'Kraków' }, 'Łódź')).toBe(false)
  expect(offerMatchesCityFilter({}, ' ')).toBe(true)
})

test('Polish alphabetical order', () => {
  const sorted = [
    'Czyżyny',
    'Ćmielów',
    'Dąb',
    'Łagiewniki',
    'łąka',
    'Mokotów',
    'Śródmieście',
    'Świdry',
    'Źródło',
    'Żary',
  ]
  expect([...sorted].reverse().sort(comparePolish)).toEqual(sorted)
})

test('districts of a city, in Polish order', () => {
  expect(getStrictDistrictsForCity(' lodz')).toEqual(['Bałuty', 'Górna', 'Polesie', 'Śródmieście', 'Widzew'])
  expect(['', 'Pcim', 'Reszta kraju'].map(getStrictDistrictsForCity)).toEqual([[], [], []])
})
