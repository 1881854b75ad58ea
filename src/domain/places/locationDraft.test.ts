/*
 * Checks how a loosely filled location is shown, repaired, sent to the service and tested for
 * being in Poland, along with the helpers for coordinates, house numbers and address lines. Most
 * tests are tables whose first column names the case or holds the input. The functions are called
 * directly with plain objects and share no state, so rows can be added or reordered freely.
 */
import {
  buildGeocodeQuery,
  formatOfferLocationLine,
  formatPublicAddress,
  getDraftLocationPresentation,
  getLocationDraftRepairPatch,
  hasValidMapCoordinates,
  isPolandLocationDraft,
  type LocationDraft,
  normalizeOfferLocationForApi,
  resolveIsExactLocation,
  stripHouseNumber,
} from './index'

/**
 * Lies in the circle of the satellite town Pruszków, so a draft that names Warszawa or no town has
 * to be moved there.
 */
const PRUSZKOW = { lat: 52.161, lng: 20.812 }
const polska = { localityCountry: 'Polska', localityCountryCode: 'PL' }

// The expected texts are the city, the district, the country code and the label, in this order.
// Where two codes compete under "Reszta kraju", the stored "UA" wins over the "DE" in the
// district.
test.each<[string, LocationDraft, string[]]>([
  [
    'a town as the service stores it',
    { city: 'Sitaniec', district: 'Inny obszar' },
    ['Reszta kraju', 'Sitaniec', 'PL', 'Sitaniec, Polska'],
  ],
  ['an unknown town', { city: 'Reszta kraju' }, ['Reszta kraju', 'Ogólna', 'PL', 'Ogólna, Polska']],
  [
    'a country code as the district',
    { city: 'Reszta kraju', district: 'DE' },
    ['Reszta kraju', 'Ogólna', 'DE', 'Ogólna, Niemcy'],
  ],
  [
    'a country code as the district beside another code',
    { city: 'Reszta kraju', district: 'DE', localityCountryCode: 'UA' },
    ['Reszta kraju', 'Ogólna', 'UA', 'Ogólna, Ukraina'],
  ],
  ['a foreign town', { city: 'Berlin', district: 'de' }, ['Reszta kraju', 'Berlin', 'DE', 'Berlin, Niemcy']],
  ['a strict city', { city: 'Warszawa', district: 'Wola' }, ['Warszawa', 'Wola', 'PL', 'Warszawa, Wola']],
  ['an empty location', {}, ['', '', 'PL', 'Polska']],
])('for display, normalizes %s', (_, draft, expected) => {
  const { city, district, countryIso, locationText } = getDraftLocationPresentation(draft)
  expect([city, district, countryIso, locationText]).toEqual(expected)
})

// The expected pair is the patch's city and district, and null means that nothing needs repair.
// The rows with "Centrum" and with no district are two successive steps of one repair: the wrong
// district is emptied, then "Bemowo" is filled in.
test.each<[string, LocationDraft, { lat: number; lng: number } | null, string[] | null]>([
  [
    'a strict city with its pin in a satellite town',
    { city: 'Warszawa', district: 'Ursus' },
    PRUSZKOW,
    ['Reszta kraju', 'Pruszków'],
  ],
  [
    'an unknown town with its pin in a satellite town',
    { city: 'Reszta kraju', district: 'Ogólna' },
    PRUSZKOW,
    ['Reszta kraju', 'Pruszków'],
  ],
  ['a satellite town with its pin there', { city: 'Reszta kraju', district: 'Pruszków' }, PRUSZKOW, null],
  [
    'a city district inside the circle of a satellite town',
    { city: 'Warszawa', district: 'Wawer' },
    { lat: 52.158, lng: 21.207 },
    null,
  ],
  ['an unknown district', { city: 'Warszawa', district: 'Centrum' }, null, ['Warszawa', '']],
  ['no district', { city: 'Warszawa', district: '' }, null, ['Warszawa', 'Bemowo']],
  [
    'a town as the service stores it',
    { city: 'Sitaniec', district: 'Inny obszar', ...polska },
    null,
    ['Reszta kraju', 'Sitaniec'],
  ],
])('repairs a stored location if necessary: %s', (_, draft, pin, expected) => {
  const patch = getLocationDraftRepairPatch(draft, pin)
  // Each expected patch carries the Polish country, even if the draft has none. The rows that
  // expect null without a country show that a missing one alone causes no patch.
  expect(patch).toEqual(expected && { city: expected[0], district: expected[1], ...polska })
})

// A town moves from the district to the city, and the placeholder takes its old position. "Ogólna"
// names no town, so that row goes out unchanged.
test.each([
  ['Warszawa', 'Mokotów', 'Warszawa', 'Mokotów'],
  ['Warszawa', '', 'Warszawa', 'Inny obszar'],
  ['Reszta kraju', 'Sitaniec', 'Sitaniec', 'Inny obszar'],
  ['Reszta kraju', 'Ogólna', 'Reszta kraju', 'Ogólna'],
])('the city %s with the district "%s" is sent as %s, %s', (city, district, sentCity, sentDistrict) => {
  expect(normalizeOfferLocationForApi({ city, district })).toEqual({
    city: sentCity,
    district: sentDistrict,
    ...polska,
  })
})

// A pin abroad outweighs Polish country fields, and a country in neither table, such as
// "Atlantyda", counts as foreign. In the last row the code in the district is the sole evidence.
test.each<[LocationDraft | null, boolean]>([
  [null, true],
  [{ ...polska, lat: null, lng: null }, true],
  [{ localityCountry: 'Poland' }, true],
  [{ localityCountry: 'pl' }, true],
  [{ ...polska, lat: 52.52, lng: 13.4 }, false],
  [{ localityCountryCode: 'DE' }, false],
  [{ localityCountry: 'Niemcy' }, false],
  [{ localityCountry: 'Atlantyda' }, false],
  [{ city: 'Reszta kraju', district: 'DE' }, false],
])('the location %j is in Poland: %s', (draft, expected) => {
  expect(isPolandLocationDraft(draft)).toBe(expected)
})

// One zero is a real coordinate, while two mean that there is no pin. Texts may have a decimal
// comma and outer spaces, but no letters.
test.each([
  [' 52,23 ', 21.01, true],
  [0, 21, true],
  [0, 0, false],
  ['', 21, false],
  [null, 21, false],
  [91, 21, false],
  ['52 N', 21, false],
])('the coordinates %j, %j are valid: %s', (lat, lng, expected) => {
  expect(hasValidMapCoordinates(lat, lng)).toBe(expected)
})

// Numbers that belong to a street's name must survive: "ul. Dywizjonu 303 14" loses the 14 alone.
// "Dywizjonu 303" and "Długa 5 m. 12" both end in a number, yet the first stays whole. A bare "12"
// stays too, as nothing else would be left.
test.each([
  ['ul. Długa 5A/3', 'ul. Długa'],
  ['ul. Długa nr 5', 'ul. Długa'],
  ['Długa 5-7', 'Długa'],
  ['Długa 5 / 7 / 12', 'Długa'],
  ['Długa 5 m. 12', 'Długa'],
  ['Długa 5/m.12', 'Długa'],
  ['Długa 5, lok. U3', 'Długa'],
  ['Długa5', 'Długa'],
  ['Długa - nr5', 'Długa'],
  ['Pod Lasem 5', 'Pod Lasem'],
  ['Długa 12 B', 'Długa'],
  ['Długa 12 B m. 3', 'Długa'],
  ['Długa 5 klatka B', 'Długa'],
  ['Długa 5 (parter)', 'Długa'],
  ['ul. Długa 51, 00-838 Warszawa', 'ul. Długa'],
  ['Aleja 29 Listopada 5', 'Aleja 29 Listopada'],
  ['ul. 1 Praskiego Pułku 4a', 'ul. 1 Praskiego Pułku'],
  ['ul. 3 Maja 12', 'ul. 3 Maja'],
  ['ul. 3 Maja', 'ul. 3 Maja'],
  ['Plac 3 Krzyży', 'Plac 3 Krzyży'],
  ['ul. Dywizjonu 303 14', 'ul. Dywizjonu 303'],
  ['Dywizjonu 303', 'Dywizjonu 303'],
  ['12', '12'],
])('"%s" without its house number is "%s"', (street, expected) => {
  expect(stripHouseNumber(street)).toBe(expected)
})

test('resolveIsExactLocation is false only for false and 0, also as texts', () => {
  expect([false, 0, '0', 'false'].map(resolveIsExactLocation)).toEqual([false, false, false, false])
  // A missing flag counts as exact, and the comparison with "false" is case-sensitive, so "False"
  // doesn't hide the number.
  expect([true, undefined, null, '', 'False'].map(resolveIsExactLocation)).toEqual([true, true, true, true, true])
})

test('formats address lines, without the house number of a hidden address', () => {
  expect(formatPublicAddress('Warszawa', 'Mokotów', 'Puławska 12', true)).toBe('Warszawa, Mokotów • Puławska 12')
  expect(formatPublicAddress('Warszawa', 'Mokotów', 'Puławska 12', false)).toBe('Warszawa, Mokotów • Puławska')
  // Neither the service's placeholder nor a blank street may leave a separator behind.
  expect(formatOfferLocationLine({ city: 'Sitaniec', district: 'Inny obszar', street: ' ' })).toBe('Sitaniec, Polska')
  expect(formatOfferLocationLine(null)).toBe('')
  expect(buildGeocodeQuery('Długa 5', 'Polska')).toBe('Długa 5, Polska')
  // An empty country becomes "Polska", so even an empty address gives a query.
  expect(buildGeocodeQuery('', '')).toBe('Polska')
})
