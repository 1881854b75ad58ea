import * as fc from 'fast-check'

import { addressOf, settleAddress } from '@/domain/places'
import { scaledRuns } from '@/testing/simulation'

import { type OfferDraft } from '../draft/draft'
import { sampleDraft } from '../draft/sampleDraft'
import { publicTexts } from './publicTexts'

const settled = (draft: OfferDraft, isExactLocation?: boolean) => ({
  ...draft,
  ...settleAddress(draft, isExactLocation),
})

test('a hidden address is published without its number, and an owner who shows it again has the own words', () => {
  const texts = { title: 'Dom przy Ogrodowej 7', description: 'Ogrodowa 7, nowe 7 okien' }
  const draft = { ...sampleDraft, street: 'Ogrodowa 7', ...texts }
  expect(publicTexts(draft)).toEqual(texts)
  const hidden = settled(draft, false)
  expect(publicTexts(hidden)).toEqual({ title: 'Dom przy Ogrodowej', description: 'Ogrodowa, nowe 7 okien' })
  expect(publicTexts(settled(hidden, true))).toEqual(texts)
})

const anyLine = fc
  .tuple(
    fc.constantFrom('', 'ul. '),
    fc.constantFrom('Ogrodowa', 'Karmelicka'),
    fc.constantFrom('', ' 7', ' 20/3'),
    fc.constantFrom('', ', Kraków'),
  )
  .map(parts => parts.join(''))
/** The owner types a line, hides or shows the address, or goes on and writes it into the title. */
const anyAct = fc.oneof(anyLine, fc.boolean(), fc.constant('goes on' as const))

test('no way leads a hidden house number to the buyers', () => {
  fc.assert(
    fc.property(fc.array(anyAct, { maxLength: 12 }), acts => {
      let draft: OfferDraft = { ...sampleDraft, city: 'Kraków', street: '', title: 'Dom' }
      for (const act of acts) {
        if (typeof act === 'boolean') draft = settled(draft, act)
        else if (act !== 'goes on') draft = { ...draft, street: act }
        else {
          draft = settled(draft)
          draft = { ...draft, title: `${draft.title}, ${addressOf(draft)}` }
        }
      }
      const hidden = settled(draft, false)
      expect(settled(hidden).addresses).toBe(hidden.addresses)
      expect(`${publicTexts(hidden).title} ${hidden.street}`).not.toMatch(/\d/)
    }),
    { numRuns: scaledRuns(300) },
  )
})
