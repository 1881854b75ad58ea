import { linesWithHouseNumber, publicStreet, withPublicAddress } from './describedPlace'

test.each([
  ['Ogrodowa 7', 'Dom przy ul. ogrodowej nr 7A', true],
  ['Ogrodowa 7', 'Ogrodowa 71, 54 m²; 7 minut do parku', false],
  ['ul. Długa 5/12', 'na Dlugiej 5', true],
  ['Dywizjonu 303 12', 'Dywizjonu 303', false],
  ['Ogrodowa', 'Przy Ogrodowej 7', true],
  ['Ogrodowa', 'Ogrodowa, 54 m²', false],
  ['Ogrodowa', 'Ogrodowa 54,5 m²', false],
  ['Ogrodowa', 'Ogrodowa 3 pokoje', false],
  ['Ogrodowa', 'Ogrodowa 7 m. 3', true],
  ['12', 'Dom 12', false],
])('of a hidden %s, "%s" may tell the house number: %s', (address, line, isTold) => {
  const texts = { title: 'Dom', description: `Blisko parku.\n${line}` }
  expect(linesWithHouseNumber({ ...texts, isExactLocation: false }, address)).toBe(isTold ? line : '')
  expect(linesWithHouseNumber({ ...texts, isExactLocation: true }, address)).toBe('')
})

test.each([
  ['12 Rue de Rivoli', 'FR', 'Rue de Rivoli'],
  ['221B Baker Street', 'GB', 'Baker Street'],
  ['5th Avenue 20', 'US', '5th Avenue'],
  ['1 Praskiego Pułku 5', 'PL', '1 Praskiego Pułku'],
])('%s in %s is publicly %s', (street, localityCountryCode, expected) => {
  expect(publicStreet({ street, localityCountryCode, isExactLocation: false })).toBe(expected)
})

test("of a hidden home the app's address line has no house number; the owner's own lines stay", () => {
  const place = { street: 'Ogrodowa 7/3', isExactLocation: false }
  const text = 'Ogrodowa 7\n🧭 Adres: Ogrodowa 7\n🧭 Adres: Ogrodowa 71'
  expect(withPublicAddress(text, place)).toBe('Ogrodowa 7\n🧭 Adres: Ogrodowa\n🧭 Adres: Ogrodowa 71')
  expect(withPublicAddress(text, { ...place, isExactLocation: true })).toBe(text)
})
