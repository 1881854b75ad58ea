import { plural, pluralOffers, radarMatchesVerb } from '.'

const forms = { one: 'one', few: 'few', many: 'many' }
const counts = [0, 1, 2, 4, 5, 11, 12, 14, 21, 22, 25, 101, 111, 112, 122]

test.each([
  ['pl', 'many one few few many many many many many few many many many many few'],
  ['en', 'many one many many many many many many many many many many many many many'],
  ['ru', 'many one few few many many many many one few many one many many few'],
] as const)('chooses the plural form of a count in %s', (language, expected) => {
  expect(counts.map(count => plural(count, forms, language)).join(' ')).toBe(expected)
})

test('Polish nouns and verbs agree with the count', () => {
  const words = (counts: number[]) => [...new Set(counts.map(pluralOffers))]
  expect(words([1, -1])).toEqual(['oferta'])
  expect(words([2, 4, 22, 104])).toEqual(['oferty'])
  expect(words([0, 5, 12, 14, 21, 112])).toEqual(['ofert'])
  expect([1, 2].map(radarMatchesVerb)).toEqual(['pasuje', 'pasują'])
})
