import { linesWithHouseNumber, publicStreet, updatePlaceLines } from './describedPlace'

test.each([
  ['Ogrodowa 7', 'Dom przy ul. ogrodowej nr 7A', true],
  ['Ogrodowa 7', 'Ogrodowa 71, 7 minut do parku', false],
  ['ul. Długa 5/12', 'na Dlugiej 5', true],
  ['Dywizjonu 303 12', 'Dywizjonu 303', false],
  ['Rondo „Radosław” 7', 'Przy rondzie „Radosława” 7', true],
  ['Nowa 3', 'Nowe 3 pokoje, 3 łazienki', false],
  ['12', 'Dom 12', false],
  ['Karmelicka 20', 'Karmelicka 20 m 3', true],
  ['os. Piastów 12, Kraków', 'Na osiedlu Piastów 12', true],
  ['Warszawa, Wolska 56', 'Mieszkanie Wolska 56', true],
  // The number is unknown.
  ['Karmelicka, Kraków', 'Karmelicka 20', true],
  ['Warszawa, Wolska', 'Wolska 56', true],
  ['Ogrodowa', 'OGRODOWA 7/3 w centrum', true],
  ['Ogrodowa', 'Ogrodowa 7 m. 3, 54 m²', true],
  ['Ogrodowa', 'Ogrodowa, 54 m²', false],
  ['Ogrodowa', 'Ogrodowa 54,5 m²', false],
  ['Ogrodowa', 'Ogrodowa 54m 3 pokoje', false],
  ['Ogrodowa', 'Ogrodowa 3-pokojowe', false],
  ['Ogrodowa', 'Ogrodowa 450 000 zł', false],
  ['Ogrodowa', 'Ogrodowa 2027, autobus 175', false],
])('with the hidden address "%s", the line "%s" may reveal the house number: %s', (street, line, isFound) => {
  const text = `Blisko parku.\n${line}\n🧭 Adres: ${street}`
  expect(linesWithHouseNumber(text, { street, isExactLocation: false })).toBe(isFound ? line : '')
  expect(linesWithHouseNumber(text, { street, isExactLocation: true })).toBe('')
})

test('shows only the words around a house number in a long paragraph', () => {
  const text = `${'Blisko do parku. '.repeat(50)}Przy Ogrodowej 7. ${'Cicha okolica. '.repeat(50)}`
  const found = linesWithHouseNumber(text, { street: 'Ogrodowa 7', isExactLocation: false })
  expect(found).toMatch(/^….*do parku\. Przy Ogrodowej 7\. Cicha.*…$/)
  expect(found.length).toBeLessThan(150)
})

test.each([
  ['12 Rue de Rivoli', 'FR', 'Rue de Rivoli'],
  ['221B Baker Street', 'GB', 'Baker Street'],
  ['5th Avenue 20', 'US', '5th Avenue'],
  ['1 Praskiego Pułku 5', 'PL', '1 Praskiego Pułku'],
])('the hidden address "%s" in %s is shown as "%s"', (street, localityCountryCode, expected) => {
  expect(publicStreet({ street, localityCountryCode, isExactLocation: false })).toBe(expected)
})

test('updatePlaceLines updates only generated lines, and removes a hidden house number from them', () => {
  const describe = (street: string, mode: string) =>
    `Ogrodowa 7\n🧭 Adres: ${street}, blisko parku\n🧭 Adres: Ogrodowa 71\n🛰 Tryb lokalizacji: ${mode}`
  const shownText = describe('Ogrodowa 7', 'Dokładna (pin precyzyjny)')
  const hiddenText = describe('Ogrodowa', 'Przybliżona (obszar prywatności)')
  const shown = { street: 'Ogrodowa 7/3', isExactLocation: true }
  const hidden = { ...shown, isExactLocation: false }
  expect(updatePlaceLines(shownText, shown, hidden)).toBe(hiddenText)
  expect(updatePlaceLines(hiddenText, hidden, shown)).toBe(shownText)
  expect(updatePlaceLines(shownText, hidden, hidden)).toBe(hiddenText)
  expect(updatePlaceLines(shownText, hidden, { ...hidden, street: 'Polna 4' })).toBe(
    describe('Polna', 'Przybliżona (obszar prywatności)'),
  )
})
