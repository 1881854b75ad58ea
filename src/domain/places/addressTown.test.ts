/*
 * Checks with typical Polish addresses when a town counts as named, when it is cut off, and how a
 * hidden address regains its house number.
 */
import { addressOf, namesItsTown, withoutTown } from './index'

// "Leszno" is only the street's name here, while "Sitaniec 12" has the same form but is a known
// locality. Mokotów is a district of Warszawa and doesn't count.
test.each([
  ['Puławska 12', undefined, false],
  ['Długa 5 m. 4', undefined, false],
  ['Długa 5A, lok. U3 (parter)', undefined, false],
  ['ul. 3 Maja 12 klatka B', undefined, false],
  ['Puławska 12 Mokotów', undefined, false],
  ['Krakowska 5', undefined, false],
  ['ul. Leszno 12', 'Leszno', false],
  ['Krupówki 10 Zakopane', 'Zakopane', true],
  ['Zakopane Krupówki 10', 'Zakopane', true],
  ['Polna 7 m. 2 Kościelisko', undefined, true],
  ['Kościelisko, Polna', undefined, true],
  ['ul. Długa 51, 00-838 Warszawa', 'Warszawa', true],
  ['Sitaniec 12', 'Sitaniec', true],
])('the address "%s" (known town: %s) names its town: %s', (address, known, expected) => {
  expect(namesItsTown(address, 'Warszawa', known)).toBe(expected)
})

// Every part behind the house number must be one of the given names, or the address stays whole.
test.each([
  ['Krupówki 10 zakopane', 'Krupówki 10'],
  ['Krupówki 10/4, 34-500 Zakopane', 'Krupówki 10/4'],
  ['Krupówki 10, Zakopane, Centrum', 'Krupówki 10'],
  ['Krupówki 10 Kościelisko', 'Krupówki 10 Kościelisko'],
  ['Zakopane 10', 'Zakopane 10'],
])('beside the town Zakopane, the address "%s" is shown as "%s"', (address, expected) => {
  expect(withoutTown(address, 'Zakopane', 'Centrum')).toBe(expected)
})

// The street keeps its own spelling and takes over only the number.
test.each([
  ['al. Jerozolimskie', 'al. Jerozolimskie 33'],
  ['Jerozolimskie', 'Jerozolimskie 33'],
  ['Polna', 'Polna 4'],
  ['Leśna', 'Leśna'],
])('completes the hidden address "%s" to "%s" from earlier addresses', (street, expected) => {
  expect(addressOf({ street, isExactLocation: false, addresses: ['Polna 4', 'Aleje Jerozolimskie 33'] })).toBe(expected)
})
