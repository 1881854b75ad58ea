import { sampleDraft } from '../draft/sampleDraft'
import { useOfferStore } from '../draft/store'
import { writePlace } from '../steps/place/addressLine'
import { publicTexts } from './publicTexts'

test('a hidden address is published without its number, and who switches back has the own words', () => {
  const { updateDraft } = useOfferStore.getState()
  const texts = { title: 'Dom przy Ogrodowej 7', description: 'Ogrodowa 7, nowe 7 okien' }
  updateDraft({ ...sampleDraft, street: 'Ogrodowa 7', ...texts })
  expect(publicTexts(useOfferStore.getState().draft)).toEqual(texts)
  writePlace({ isExactLocation: false })
  const hidden = { title: 'Dom przy Ogrodowej', description: 'Ogrodowa, nowe 7 okien' }
  expect(publicTexts(useOfferStore.getState().draft)).toEqual(hidden)
  writePlace({ isExactLocation: true })
  expect(publicTexts(useOfferStore.getState().draft)).toEqual(texts)
})
