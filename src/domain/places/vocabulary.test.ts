/*
 * Pins down how place texts, country codes and coordinates are read: which city a text or position
 * belongs to, which country a listing counts under, how the city filter compares names, and how
 * Polish names sort. Most tests are tables of input and expected result, so a changed rule shows
 * up as a failing row. The functions are called on literals, with no setup and no state shared
 * between tests.
 */
import {
  comparePolish,
  countryLabelPlFromIso,
  detectSatelliteMunicipalityFromCoordinates,
  detectStrictCityFromCoordinates,
  detectStrictCityFromGeocodeText,
  getStrictDistrictsForCity,
  kmBetween,
  localityCountryIso,
  makeSpot,
  normalizeLocalityCountryLabel,
  offerListingCountryIso,
  offerMatchesCityFilter,
} from './index'

// Case and accents don't matter, and a district after a hyphen still gives its city. If a text
// names two cities, the one looked for wins over the one mentioned in passing: "Sopot koło
// Gdańska, Gdańsk" is Gdańsk. Names of a voivodeship or county give null, even "Powiat Kraków",
// which contains a city's name.
test.each([
  ['ŁÓDŹ', 'Łódź'],
  ['Lodz', 'Łódź'],
  ['Kraków-Podgórze', 'Kraków'],
  ['Sopot koło Gdańska, Gdańsk', 'Gdańsk'],
  ['Województwo łódzkie', null],
  ['Powiat Kraków', null],
  ['Zakopane', null],
])('the text "%s" names the strict city %s', (text, city) => {
  expect(detectStrictCityFromGeocodeText(text)).toBe(city)
})

test('finds the strict city or satellite town whose circle contains a position', () => {
  expect(detectStrictCityFromCoordinates(54.43, 18.57)).toBe('Sopot')
  // One position answers to both lookups, Warszawa as strict city and Pruszków as satellite town,
  // so a result from one must not be taken to rule out the other.
  expect(detectStrictCityFromCoordinates(52.161, 20.812)).toBe('Warszawa')
  expect(detectSatelliteMunicipalityFromCoordinates(52.161, 20.812)).toBe('Pruszków')
  expect(detectStrictCityFromCoordinates(49.3, 19.95)).toBeNull()
  // Comparisons with NaN are false, so a distance check written as "skip if too far" would accept
  // the first city.
  expect(detectStrictCityFromCoordinates(NaN, 19.95)).toBeNull()
})

// A foreign country on either side beats Poland: PL with Niemcy and DE with Polska both give DE.
// Without a code the label decides, and a label that gives no country, such as Austria here, falls
// back to PL.
test.each([
  ['PL', 'Niemcy', 'DE'],
  ['DE', 'Polska', 'DE'],
  [undefined, 'Germany', 'DE'],
  [undefined, 'Austria', 'PL'],
  [undefined, undefined, 'PL'],
])('the country code %s with the label %s means %s', (code, label, iso) => {
  expect(localityCountryIso(code, label)).toBe(iso)
})

test('returns the Polish name for a country code', () => {
  expect(normalizeLocalityCountryLabel('de')).toBe('Niemcy')
  // A blank label counts as Poland, but a name without a known code is kept as it is.
  expect(normalizeLocalityCountryLabel(' ')).toBe('Polska')
  expect(normalizeLocalityCountryLabel('Egipt')).toBe('Egipt')
  expect(countryLabelPlFromIso('xx')).toBe('XX')
  expect(countryLabelPlFromIso('Polska')).toBe('')
})

// A pin in Poland overrides a foreign code, while a foreign name overrides the code PL.
// Coordinates may also arrive as strings. No location at all means PL, but a distant pin with an
// unknown country name gives an empty text, so callers must expect both.
test.each([
  ['no location', {}, 'PL'],
  ['a country code', { localityCountryCode: 'DE' }, 'DE'],
  ['a foreign country code and a pin in Poland', { localityCountryCode: 'DE', lat: 52.23, lng: 21.01 }, 'PL'],
  ['the country code of a pin in Praha', { localityCountryCode: 'CZ', lat: 50.08, lng: 14.43 }, 'CZ'],
  ['the country code of a pin in Plzeň', { localityCountryCode: 'CZ', lat: 49.74, lng: 13.38 }, 'CZ'],
  ['a pin near the border and no country code', { lat: '49.84', lng: '24.03' }, 'PL'],
  ['a pin in the bounding boxes of two countries', { lat: 50.5, lng: 13.5 }, 'DE'],
  ['a foreign country name beside the code PL', { localityCountryCode: 'PL', localityCountry: 'Hiszpania' }, 'ES'],
  ['an English country name', { localityCountry: 'Spain' }, 'ES'],
  ['only a city', { city: 'New York' }, 'US'],
  ['a distant pin and an unknown country name', { lat: 10, lng: 10, localityCountry: 'Egipt' }, ''],
])('finds the country of a listing with %s', (_, offer, iso) => {
  expect(offerListingCountryIso(offer)).toBe(iso)
})

test('the city filter ignores accents, and an empty one accepts all', () => {
  expect(offerMatchesCityFilter({ city: 'Kraków' }, 'krakow')).toBe(true)
  expect(offerMatchesCityFilter({ city: 'Kraków' }, 'Łódź')).toBe(false)
  expect(offerMatchesCityFilter({}, ' ')).toBe(true)
})

test('comparePolish sorts in Polish alphabetical order', () => {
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
  // Reversed first, because the sort is stable and a comparator that returned 0 for everything
  // would pass on sorted input. The copy keeps `reverse` from changing the expected list.
  expect([...sorted].reverse().sort(comparePolish)).toEqual(sorted)
})

test('getStrictDistrictsForCity returns the districts in Polish alphabetical order', () => {
  expect(getStrictDistrictsForCity(' lodz')).toEqual(['Bałuty', 'Górna', 'Polesie', 'Śródmieście', 'Widzew'])
  expect(['', 'Pcim', 'Reszta kraju'].map(getStrictDistrictsForCity)).toEqual([[], [], []])
})

test('kmBetween returns the distance in km, also across half the country', () => {
  expect(kmBetween(makeSpot(52.2297, 21.0122), makeSpot(52.2297, 21.0122))).toBeCloseTo(0)
  // With 0 digits, `toBeCloseTo` accepts a difference below 0.5 km.
  expect(kmBetween(makeSpot(52.2297, 21.0122), makeSpot(54.352, 18.6466))).toBeCloseTo(283.5, 0)
})
