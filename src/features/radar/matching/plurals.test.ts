/*
 * Checks that the noun and verb forms follow Polish plural rules, including negative counts, teens
 * and numbers ending in 1.
 */
import { pluralOffers, radarMatchesVerb } from './plurals'

test('nouns and verbs follow the number', () => {
  const words = (counts: number[]) => [...new Set(counts.map(pluralOffers))]
  expect(words([1, -1])).toEqual(['oferta'])
  expect(words([2, 4, 22, 104])).toEqual(['oferty'])
  expect(words([0, 5, 12, 14, 21, 112])).toEqual(['ofert'])
  expect([1, 2].map(radarMatchesVerb)).toEqual(['pasuje', 'pasują'])
})
