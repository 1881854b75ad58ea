import { createNavigationContainerRef, NavigationContainer } from '@react-navigation/native'
import { fireEvent, screen } from '@testing-library/react-native'

import { t } from '@/core/i18n'
import { type AddOfferParamList } from '@/core/navigation'
import { fakePhotos } from '@/platform/photos/fake'
import { AddOfferNavigator } from '@/shell/tabs/AddOfferNavigator'
import { press, renderScreen, type, wait } from '@/testing/renderScreen'

import { emptyDraft, type OfferDraft } from '../draft/draft'
import { sampleDraft } from '../draft/sampleDraft'
import { useOfferStore } from '../draft/store'

const navigation = createNavigationContainerRef<AddOfferParamList>()
const draft = () => useOfferStore.getState().draft

async function openStep(step: keyof AddOfferParamList, patch: OfferDraft) {
  jest.useFakeTimers()
  useOfferStore.setState({ ...useOfferStore.getInitialState(), draft: patch })
  renderScreen(
    <NavigationContainer
      ref={navigation}
      initialState={{ routes: [{ name: 'Step1' }, ...(step === 'Step1' ? [] : [{ name: step }])] }}
    >
      <AddOfferNavigator />
    </NavigationContainer>,
  )
  await wait(0)
}

async function choose(option: string) {
  fireEvent.press(screen.getByRole('radio', { name: option }))
  await wait(500)
}

async function turn(wheel: string, values: number) {
  const slider = screen.getByRole('adjustable', { name: wheel })
  for (let turned = 0; turned < values; turned++) {
    fireEvent(slider, 'accessibilityAction', { nativeEvent: { actionName: 'increment' } })
    await wait(0)
  }
}

const offers = (option: string) => screen.queryByRole('radio', { name: option }) !== null

test('each answer shows the next question, and clears answers that no longer fit', async () => {
  await openStep('Step1', emptyDraft)
  expect(offers('Mieszkanie')).toBe(false)
  await choose('Sprzedaż')
  await choose('Mieszkanie')
  await choose('Gotowe')
  await choose('Wynajem')
  expect(draft()).toMatchObject({ transactionType: 'RENT', propertyType: '', condition: null })
  expect([offers('Mieszkanie'), offers('Gotowe')]).toEqual([true, false])

  useOfferStore.getState().updateDraft({ plotArea: '900', rooms: '3', hasGarden: true, isExactLocation: false })
  await choose('Dom')
  await choose('Dom')
  expect(draft()).toMatchObject({ plotArea: '900', rooms: '3', isExactLocation: false })
  await choose('Działka')
  expect(draft()).toMatchObject({ plotArea: '900', rooms: '', hasGarden: false, isExactLocation: true })
  expect(offers('Gotowe')).toBe(false)
  await choose('Lokal')
  expect(draft().plotArea).toBe('')
  useOfferStore.getState().updateDraft({ price: '2500' })
  await choose('Wynajem')
  expect(draft().price).toBe('2500')
  await choose('Sprzedaż')
  expect(draft().price).toBe('')
})

test('goes forward only to the next step, and only if the current one is complete', async () => {
  await openStep('Step1', { ...sampleDraft, condition: null })
  await press('KROK 3 Z 6')
  await press('OK')
  await press('KROK 2 Z 6')
  expect(screen.getByText('Wybierz stan wykończenia.')).toBeTruthy()
  await press('OK')
  await choose('Gotowe')
  await press('KROK 2 Z 6')
  expect(navigation.getCurrentRoute()?.name).toBe('Step2')
})

test('asks for the plot area of a house but not for its floor, one wheel after the other', async () => {
  const house = { ...sampleDraft, propertyType: 'HOUSE', area: '', rooms: '', floor: '', yearBuilt: '' } as const
  await openStep('Step3', house)
  await turn('Metraż', 1)
  expect(screen.queryByRole('adjustable', { name: 'Pokoje' })).toBeNull()
  await turn('Metraż działki', 2)
  expect(screen.queryByRole('adjustable', { name: 'Piętro' })).toBeNull()
  await turn('Pokoje', 3)
  await turn('Rok budowy', 1)
  const thisYear = String(new Date().getFullYear())
  expect(draft()).toMatchObject({ area: '30', plotArea: '110', rooms: '3', yearBuilt: thisYear })

  type('Numer księgi wieczystej (np. WA4N/00012345/6)', 'wa4n 00012345 6')
  fireEvent.press(screen.getByRole('switch', { name: 'Umeblowane' }))
  expect(draft()).toMatchObject({ landRegistryNumber: 'WA4N/00012345/6', isFurnished: true })
})

test('asks only for the area of a plot, and shows one that was chosen for a flat', async () => {
  await openStep('Step3', { ...sampleDraft, propertyType: 'PLOT', area: '55' })
  expect(screen.getByRole('adjustable')).toHaveProp('aria-valuetext', '55 m²')
  await turn('Powierzchnia działki', 1)
  expect(draft()).toMatchObject({ area: '100', plotArea: '100' })
})

test('the fee wheel of a rent shows the exact fee that was typed for a sale', async () => {
  await openStep('Step4', { ...sampleDraft, transactionType: 'RENT', adminFee: '437' })
  expect(screen.getByRole('adjustable')).toHaveProp('aria-valuetext', '437 PLN')
})

test('a double tap opens the photo picker once', async () => {
  await openStep('Step5', sampleDraft)
  const button = screen.getByRole('button', { name: 'Dodaj rzut' })
  for (let tap = 0; tap < 2; tap++) fireEvent.press(button)
  await wait(0)
  expect(fakePhotos.picks).toHaveLength(1)
})

test('removes control characters from pasted texts, but keeps the line breaks of a description', async () => {
  await openStep('Step5', sampleDraft)
  type('np. Jasne mieszkanie z balkonem', 'Jasne\tmieszkanie')
  type(t('addOffer.step5.ai.descriptionPlaceholder'), 'Wola\u000b56\nWinda')
  expect(draft()).toMatchObject({ title: 'Jasne mieszkanie', description: 'Wola 56\nWinda' })
})
