import { useAuthStore } from '@/core/session'
import { type User } from '@/core/user'

import { emptyDraft, hasAddOfferDraftProgress, type OfferDraft } from './draft'
import { sampleDraft } from './sampleDraft'
import { getStepBlockMessage, isStepValid } from './stepRules'
import { useOfferStore } from './store'

const store = useOfferStore.getState
const signIn = (id: number | null) => useAuthStore.setState({ user: id === null ? null : ({ id } as User) })

test('notifies subscribers only of real changes, and resetDraft empties the draft', () => {
  const listener = jest.fn()
  const stop = useOfferStore.subscribe(listener)
  store().updateDraft({ city: 'Warszawa', images: emptyDraft.images })
  store().setCurrentStep(0)
  expect(listener).not.toHaveBeenCalled()
  store().updateDraft({ price: '100' })
  expect(listener).toHaveBeenCalledTimes(1)
  stop()

  store().resetDraft()
  expect(store()).toMatchObject({ draft: emptyDraft, needsFreshAddOfferEntry: true })
})

test("keeps the draft for its owner, and passes a guest's draft to the next user who signs in", () => {
  store().updateDraft({ street: 'Wolska 56' })
  signIn(1)
  signIn(null)
  signIn(1)
  expect(store().draft.street).toBe('Wolska 56')
  signIn(2)
  expect(store().draft).toBe(emptyDraft)

  signIn(null)
  store().updateDraft({ street: 'Polna 3' })
  signIn(3)
  expect(store().draft.street).toBe('Polna 3')
})

test.each<[Partial<OfferDraft>, boolean]>([
  [{}, false],
  [{ lat: 0, lng: 0, title: ' ' }, false],
  [{ lat: 52.2, lng: 21 }, true],
  [{ propertyType: 'FLAT' }, true],
  [{ images: ['file:///1.jpg'] }, true],
])('a draft with %j has progress: %s', (patch, expected) => {
  expect(hasAddOfferDraftProgress({ ...emptyDraft, ...patch })).toBe(expected)
})

const abroad = { city: 'Reszta kraju', district: 'Ogólna', localityCountry: 'Niemcy', localityCountryCode: 'DE' }
const house = { propertyType: 'HOUSE', floor: '' } as const

test.each<[step: number, patch: Partial<OfferDraft>, message: string | null]>([
  [1, {}, null],
  [1, { propertyType: '', condition: null }, 'Uzupełnij: typ nieruchomości, stan wykończenia.'],
  [1, { condition: null }, 'Wybierz stan wykończenia.'],
  [1, { propertyType: 'PLOT', condition: null }, null],
  [2, { lat: null, lng: null }, 'Ustaw pinezkę na mapie.'],
  [2, { street: 'Wolska' }, 'Wpisz ulicę z numerem (min. 3 znaki, np. Wolska 56).'],
  [2, { street: 'Wolska', isExactLocation: false }, null],
  [2, { city: 'Reszta kraju', district: 'Ogólna' }, 'Poczekaj na geokodowanie lub wybierz miasto i dzielnicę.'],
  [2, { ...abroad, street: 'Weg' }, null],
  [2, { ...abroad, street: '' }, 'Uzupełnij: miejscowość, adres lub pinezka.'],
  [3, { area: ' 45,5 ' }, null],
  [3, { area: '0,0' }, 'Uzupełnij: metraż, liczba pokoi, piętro, rok budowy.'],
  [3, { floor: '' }, 'Uzupełnij: piętro, rok budowy.'],
  [3, { ...house, plotArea: '800' }, null],
  [3, house, 'Uzupełnij: metraż działki (dom), liczba pokoi, rok budowy.'],
  [3, { propertyType: 'PLOT', rooms: '', yearBuilt: '' }, null],
  [4, { price: '1 200' }, null],
  [4, { price: '0', transactionType: 'RENT' }, 'Wpisz miesięczny czynsz (większy od 0).'],
  [5, { description: '' }, null],
  [5, { title: ' 123456789 ' }, 'Wpisz jeszcze 1 znak.'],
  [5, { title: 'x'.repeat(71) }, 'Skróć tytuł do 70 znaków.'],
  [5, { images: [] }, 'Dodaj minimum 1 zdjęcie — użyj „Otwórz galerię”.'],
  [6, emptyDraft, null],
])('step %i (case %#) is complete, or blocked by its message', (step, patch, message) => {
  const draft = { ...sampleDraft, ...patch }
  expect(isStepValid(step, draft)).toBe(message === null)
  expect(getStepBlockMessage(step, draft)).toBe(message ?? 'Uzupełnij ten krok, aby przejść dalej.')
})
