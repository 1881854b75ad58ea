import { createNavigationContainerRef, NavigationContainer } from '@react-navigation/native'
import { act, fireEvent, screen } from '@testing-library/react-native'

import { type AddOfferParamList } from '@/core/navigation'
import { fakeBackAction } from '@/platform/backAction/fake'
import { fakeLocation } from '@/platform/location/fake'
import { fakeMap } from '@/platform/map/fake'
import { AddOfferNavigator } from '@/shell/tabs/AddOfferNavigator'
import { geocode, placesAt } from '@/testing/fakeCountry'
import { press, renderScreen, type, wait } from '@/testing/renderScreen'

import { type OfferDraft } from '../../draft/draft'
import { sampleDraft } from '../../draft/sampleDraft'
import { useOfferStore } from '../../draft/store'

const navigation = createNavigationContainerRef<AddOfferParamList>()
const draft = () => useOfferStore.getState().draft
const at = (latitude: number, longitude: number) => ({ latitude, longitude, latitudeDelta: 0.01, longitudeDelta: 0.01 })
const inWarsaw = { city: 'Warszawa', isoCountryCode: 'PL' }

const ADDRESS = 'np. Wolska 56'
const openStep = () => navigation.getCurrentRoute()?.name

const goBack = () => act(async () => void fakeBackAction.press())

async function openPlaceStep(patch: Partial<OfferDraft>) {
  jest.useFakeTimers()
  fakeLocation.geocoded = [{ latitude: sampleDraft.lat!, longitude: sampleDraft.lng! }]
  useOfferStore.setState({ ...useOfferStore.getInitialState(), draft: { ...sampleDraft, ...patch } })
  renderScreen(
    <NavigationContainer ref={navigation}>
      <AddOfferNavigator />
    </NavigationContainer>,
  )
  await wait(0)
  await press('KROK 2 Z 6')
  await wait(0)
}

test('sets the pin only when the user moves the map, and names its latest position', async () => {
  fakeLocation.permission = 'denied'
  await openPlaceStep({ lat: null, lng: null, street: '' })
  fakeMap.rest(at(52.2297, 21.0122), false)
  expect(draft().lat).toBeNull()

  fakeLocation.places = [{ ...inWarsaw, district: 'Wola', street: 'Wolska', streetNumber: '56' }]
  fakeMap.rest(at(52.23, 20.96))
  fakeLocation.places = [{ ...inWarsaw, district: 'Ochota', street: 'Grójecka', streetNumber: '1' }]
  fakeMap.rest(at(52.211, 20.985))
  await wait(0)
  expect(draft()).toMatchObject({ lat: 52.211, city: 'Warszawa', district: 'Ochota', street: 'Grójecka 1' })
  expect(fakeMap.flights).toEqual([])
})

test('looks up a typed address before the user can leave the step, first in the shown city', async () => {
  await openPlaceStep({ city: 'Kraków', district: 'Krowodrza', lat: 50.07, lng: 19.92 })
  fakeLocation.geocoded = query =>
    query.startsWith('Długa') ? [{ latitude: query.startsWith('Długa 5') ? 50.06 : 50.07, longitude: 19.937 }] : []
  fakeLocation.places = [{ city: 'Kraków', district: 'Stare Miasto', street: 'Długa', streetNumber: '7' }]
  type(ADDRESS, 'Długa 5')
  await press('KROK 3 Z 6')
  expect(fakeLocation.geocodeQueries[0]).toBe('Długa 5, Kraków, Polska')
  expect(draft()).toMatchObject({ lat: 50.06, district: 'Stare Miasto', street: 'Długa 5' })
  expect(openStep()).toBe('Step2')
  await press('Potwierdź')
  expect(openStep()).toBe('Step3')
})

test('sets the pin by the typed address if the location permission is denied', async () => {
  fakeLocation.permission = 'denied'
  await openPlaceStep({ lat: null, lng: null, street: '', pinFor: '' })
  fakeLocation.geocoded = query =>
    query.startsWith('Wolska')
      ? [{ latitude: query.startsWith('Wolska 56') ? 52.2347 : 52.23, longitude: 20.9614 }]
      : []
  fakeLocation.places = [{ ...inWarsaw, district: 'Wola' }]
  type(ADDRESS, 'Wolska 56')
  await press('KROK 3 Z 6')
  await press('Potwierdź')
  expect(openStep()).toBe('Step3')
  expect(draft()).toMatchObject({ lat: 52.2347, district: 'Wola' })
})

test("short moves, and moves of a wide or flying map, don't count as a pin set by hand", async () => {
  fakeLocation.permission = 'denied'
  await openPlaceStep({ lat: null, lng: null, street: '', pinFor: '' })
  expect(screen.getByText('Przesuń mapę')).toBeTruthy()
  fakeLocation.geocoded = query => geocode('houses', query)
  fakeLocation.places = position => placesAt('houses', position)
  fakeMap.rest({ ...at(52.23, 21.01), latitudeDelta: 0.05 })
  await wait(0)
  expect(draft()).toMatchObject({ lat: 52.23, pinBy: 'app', street: '' })
  expect(screen.queryByText('Przesuń mapę')).toBeNull()

  type(ADDRESS, 'Bukowa 7, Zakopane')
  fireEvent(screen.getByLabelText(ADDRESS), 'submitEditing')
  await wait(0)
  const { lat, lng } = draft()
  expect(lat).toBeCloseTo(49.3, 1)
  expect(fakeMap.flights).toHaveLength(1)
  fakeMap.rest(at(51, 20.5), false)
  fakeMap.rest(at(51, 20.5))
  expect(draft()).toMatchObject({ lat, lng, street: 'Bukowa 7' })
  const home = { center: { latitude: lat, longitude: lng } }
  expect(fakeMap.flights).toMatchObject([{}, { to: home }])
  // Near its end, the flight still shows the whole town.
  fakeMap.rest(at(lat! + 0.002, lng!))
  expect(draft()).toMatchObject({ lat, lng, pinBy: 'app' })
  expect(fakeMap.flights).toMatchObject([{}, { to: home }, { to: home }])

  // Afterwards the map is zoomed in: a single move leads only to the next house.
  fakeMap.rest(at(lat!, lng!), false)
  fakeMap.rest(at(lat! + 0.0004, lng!))
  expect(draft()).toMatchObject({ lat: lat! + 0.0004, pinBy: 'app' })
  fakeMap.rest(at(lat! + 0.0008, lng!))
  await press('KROK 3 Z 6')
  expect(draft()).toMatchObject({ lat: lat! + 0.0008, pinBy: 'hand' })
})

test("warns on leaving the step if the address wasn't found or the pin is far from it", async () => {
  await openPlaceStep({ lat: 52.23, lng: 21.01, street: 'Klonowa 46, Kraków', pinFor: '' })
  fakeLocation.geocoded = query => geocode('towns', query)
  fakeLocation.places = position => placesAt('towns', position)
  await press('KROK 3 Z 6')
  expect(screen.getByText('Nie znaleziono adresu')).toBeTruthy()
  await press('Popraw')
  act(() => useOfferStore.getState().updateDraft({ lat: 52.23, lng: 21.01, city: 'Warszawa', pinBy: 'hand' }))
  await press('KROK 3 Z 6')
  // On a phone the field may lose the focus only now.
  fireEvent(screen.getByLabelText(ADDRESS, { includeHiddenElements: true }), 'blur')
  await wait(500)
  expect(screen.getByText('Pinezka stoi daleko od tego adresu')).toBeTruthy()
  expect(draft().lat).toBe(52.23)
})

test('tells how to name a village that no map knows', async () => {
  const village = { lat: 49.15, lng: 22.47, city: 'Reszta kraju', district: 'Ogólna', pinFor: '' }
  await openPlaceStep({ ...village, street: 'Wetlina 30', pinBy: 'device' })
  fakeLocation.geocoded = []
  await press('KROK 3 Z 6')
  expect(screen.getByText(/Jeśli nie ma tam ulic, wpisz „Wetlina 30, Wetlina”/)).toBeTruthy()
  await press('Popraw')
  type(ADDRESS, 'Wetlina 30, Wetlina')
  await press('KROK 3 Z 6')
  expect(draft().district).toBe('Wetlina')
  expect(screen.queryByText(/„Leśna 12, Wólka Mała”/)).toBeNull()

  await press('Popraw')
  act(() => useOfferStore.getState().updateDraft({ ...village, street: 'Polna 4', pinBy: 'hand' }))
  await press('KROK 3 Z 6')
  expect(screen.getByText(/Jeśli „Polna” to ulica, dopisz miejscowość/)).toBeTruthy()
})

test('waits only once for a silent geocoder when the user leaves the field and then the step', async () => {
  await openPlaceStep({})
  fakeLocation.geocoded = () => new Promise(() => {})
  type(ADDRESS, 'Klonowa 46')
  fireEvent(screen.getByLabelText(ADDRESS), 'blur')
  await wait(0)
  await press('KROK 3 Z 6')
  await wait(8000)
  expect(screen.getByText('Nie znaleziono adresu')).toBeTruthy()
})

test('ignores presses on a switch that has just moved because an address was found', async () => {
  await openPlaceStep({})
  fakeLocation.geocoded = query => geocode('houses', query)
  fakeLocation.places = position => placesAt('houses', position)
  type(ADDRESS, 'Bukowa 7, Zakopane')
  fireEvent(screen.getByLabelText(ADDRESS), 'submitEditing')
  await wait(0)
  expect(draft()).toMatchObject({ district: 'Zakopane', street: 'Bukowa 7' })
  fireEvent.press(screen.getByRole('switch'))
  expect(draft().isExactLocation).toBe(true)
  await wait(500)
  fireEvent.press(screen.getByRole('switch'))
  expect(draft().isExactLocation).toBe(false)
})

test('the back action also asks to confirm the place, and stays if the user wants to correct it', async () => {
  await openPlaceStep({})
  // The second tap of the double tap that opened this step.
  expect(useOfferStore.getState().navigationGate?.(2)).toBe(true)
  await goBack()
  await press('Popraw')
  await wait(500)
  expect(openStep()).toBe('Step2')
  await goBack()
  await press('Potwierdź')
  expect(openStep()).toBe('Step1')
})

test('moves the pin to a chosen city or district, even without the geocoder', async () => {
  await openPlaceStep({})
  fakeLocation.geocoded = null
  await press('Gdynia')
  expect(draft()).toMatchObject({ city: 'Gdynia', district: 'Śródmieście', lat: 54.5189, lng: 18.5305 })
  await press('Orłowo')
  expect(draft()).toMatchObject({ city: 'Gdynia', district: 'Orłowo', lat: 54.48, lng: 18.56 })
  await press('Mały Kack')
  expect(screen.getByText('Nie udało się zlokalizować: Mały Kack, Gdynia.')).toBeTruthy()
})

test("sets no street if the device's location is inaccurate", async () => {
  await openPlaceStep({ lat: null, lng: null, street: '' })
  fakeLocation.places = [{ ...inWarsaw, district: 'Ochota', street: 'Grójecka', streetNumber: '1' }]
  fakeLocation.position = { latitude: 52.211, longitude: 20.985, accuracy: 3000 }
  await press('Użyj mojej lokalizacji')
  expect(draft()).toMatchObject({ lat: 52.211, district: 'Ochota', street: '' })
  fakeLocation.position = { latitude: 52.211, longitude: 20.985, accuracy: 20 }
  await press('Użyj mojej lokalizacji')
  expect(draft().street).toBe('Grójecka 1')
})

test('keeps a hidden address hidden when the step opens again', async () => {
  await openPlaceStep({ isExactLocation: false })
  expect(draft().isExactLocation).toBe(false)
})

test('removes the house number of a hidden address, and keeps the pin if a search finds nothing', async () => {
  await openPlaceStep({})
  fireEvent.press(screen.getByRole('switch'))
  expect(draft()).toMatchObject({ isExactLocation: false, street: 'Wolska' })
  fakeLocation.geocoded = []
  type(ADDRESS, 'Nieznana')
  fireEvent(screen.getByLabelText(ADDRESS), 'submitEditing')
  await wait(0)
  expect(screen.getByText('Nie znaleziono adresu')).toBeTruthy()
  expect(draft()).toMatchObject({ lat: sampleDraft.lat, district: 'Wola' })
  await press('OK')
  await press('KROK 3 Z 6')
  expect(screen.getByText('Nie znaleziono adresu')).toBeTruthy()
})
