import { setAppLocale } from '@/core/i18n'
import { updateGeneratedText } from '@/domain/listing'

import { type OfferDraft } from '../draft/draft'
import { sampleDraft } from '../draft/sampleDraft'
import { composeDescription } from './template'

const describeDraft = (changes: Partial<OfferDraft>) => composeDescription({ ...sampleDraft, ...changes }, 4, 0.5)

beforeEach(() => setAppLocale('pl'))

test.each<[string, Partial<OfferDraft>, string[]]>([
  ['a price near the average', { area: '50', price: '800000' }, ['CENA RYNKOWA', '16 000 vs 16 500 PLN/m² (-3%)']],
  ['a price in EUR', { area: '52,5', price: '262500', priceCurrency: 'EUR' }, ['20 000 vs', '(+21%)', 'm²: 5000 EUR']],
  ['a price below the average', { city: 'Kraków', area: '50', price: '600000' }, ['OKAZJA', '13 000', '(-8%)']],
  ['a listing without an area', { area: '' }, ['CENA RYNKOWA']],
  ['premises', { propertyType: 'PREMISES' }, ['nieruchomość — lokal użytkowy na sprzedaż', 'Lokal\n']],
  ['a town', { city: 'Reszta kraju', district: 'Zakopane' }, ['w sercu: Zakopane.', 'Lokalizacja: Zakopane\n']],
  ['an unknown town', { city: 'Reszta kraju', district: 'Ogólna' }, ['w sercu: wybranej miejscowości.']],
  ['a hidden address', { isExactLocation: false, street: 'Wolska 56/14' }, ['Adres: Wolska\n']],
  ['an exact address', { street: 'Wolska 56A m. 14' }, ['Adres: Wolska 56A\n']],
  ['amenities', { hasBalcony: true, isFurnished: true }, ['✓ Balkon / taras\n✓ Umeblowane wnętrze\n']],
])('describes %s', (_, changes, parts) => {
  const text = describeDraft(changes).replaceAll('\u00a0', ' ')
  for (const part of parts) expect(text).toContain(part)
  expect(text).not.toMatch(/undefined|null|false|\{\{|\n{3}/)
})

test.each(['pl', 'en'] as const)('in %s, generated lines follow changes of place and price', locale => {
  setAppLocale(locale)
  const draft = { ...sampleDraft, street: 'Ogrodowa 7', area: '50', price: '700000' }
  const changed = { ...draft, isExactLocation: false, price: '225000', priceCurrency: 'EUR' } as const
  const own = '\nOKAZJA\nMiejsce w garażu: 45\u00a0000 zł.\nCena: 45\u00a0000\u00a0zł.\nCzynsz: 650 zł.'
  const text = `${composeDescription(draft, 4, 0.5)}\nCena: 700\u00a0000\u00a0zł. Zapraszam.${own}`
  const followed = updateGeneratedText(text, draft, changed, 4)
  expect(followed).toBe(`${composeDescription(changed, 4, 0.5)}\nCena: 225\u00a0000\u00a0€. Zapraszam.${own}`)
  expect(updateGeneratedText(followed, changed, draft, 4)).toBe(text)
  // A new exchange rate is no change of the listing.
  expect(updateGeneratedText(followed, changed, changed, 4.4)).toBe(followed)
})

test('leaves out the market comparison for rents and plots', () => {
  const rent = describeDraft({ transactionType: 'RENT', price: '3500', deposit: '7000', adminFee: '600' })
  expect(rent).toContain('Kaucja: 7000 PLN')
  expect(rent).not.toMatch(/ANALIZA RYNKU|Czynsz adm/)
  const plot = describeDraft({ propertyType: 'PLOT', condition: null, area: '900', price: '90000' })
  expect(plot).toContain('Powierzchnia działki: 900 m²')
  expect(plot).not.toMatch(/ANALIZA RYNKU|Powierzchnia:|Nieruchomość jest|Stan:/)
})

test.each([
  ['en', 'Ground floor', /[ąęłżźśćń]/i],
  ['ru', 'Parter', /[а-я]/i],
] as const)('in %s, the whole description is in that language', (locale, floor, foreign) => {
  setAppLocale(locale)
  const text = describeDraft({ floor: 'Parter', district: 'Wola', heating: 'Węglowe/Pellet' })
  expect(text).toContain(floor)
  expect(text).not.toMatch(foreign)
})
