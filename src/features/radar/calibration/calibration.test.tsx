import { createBottomTabNavigator } from '@react-navigation/bottom-tabs'
import { NavigationContainer } from '@react-navigation/native'
import { act, fireEvent, screen } from '@testing-library/react-native'

import { type MainTabParamList, navigationRef } from '@/core/navigation'
import { useAuthStore } from '@/core/session'
import { normalizeUser } from '@/core/user'
import { device } from '@/platform/device/fake'
import { fakeHaptics } from '@/platform/haptics/fake'
import { fakeSounds } from '@/platform/sounds/fake'
import { fakeStorage } from '@/platform/storage/fake'
import { fakeResponses, press, renderScreen, requestBodies, wait } from '@/testing/renderScreen'

import { DEFAULT_RADAR_FILTERS } from '../matching/filters'
import { useRadarStore } from '../state/radarStore'
import { answerAreaRequest, openCalibration, useCalibrationFlow } from './calibrationFlow'
import { CalibrationLayers, RadarCalibration } from './CalibrationLayers'

const Tabs = createBottomTabNavigator<MainTabParamList>()
const PREFERENCES = '/api/radar/preferences'
const TITLE = 'Kalibracja Rivezo'
const area = { centerLat: 50, centerLng: 20, radiusKm: 2.5 }

const signIn = (id: number) => act(() => useAuthStore.setState({ user: normalizeUser({ id }), token: `t${id}` }))
const open = (kind: 'radar' | 'favorites') => act(() => openCalibration(kind))
const title = (text = TITLE) => screen.queryByRole('heading', { name: text })
const isSwitched = (name: string) => screen.queryByRole('switch', { name, checked: true }) !== null
const flip = (name: string) => fireEvent.press(screen.getByRole('switch', { name }))
const route = () => navigationRef.getCurrentRoute()

beforeEach(async () => {
  jest.useFakeTimers()
  await RadarCalibration.preload()
  act(() => useAuthStore.setState({ user: null, token: null, isRadarActive: false }))
  fakeResponses({ [PREFERENCES]: { json: {} }, '/api/notifications/device': { json: {} } })
  renderScreen(
    <NavigationContainer ref={navigationRef as never}>
      <Tabs.Navigator>
        <Tabs.Screen name="Radar">{() => <CalibrationLayers kind="radar" />}</Tabs.Screen>
        <Tabs.Screen name="Ulubione">{() => <CalibrationLayers kind="favorites" />}</Tabs.Screen>
        <Tabs.Screen name="Profil">{() => null}</Tabs.Screen>
      </Tabs.Navigator>
    </NavigationContainer>,
  )
  await wait(0)
})
afterEach(() => void jest.useRealTimers())

test('opens the calibration for a guest right after the sign-in', async () => {
  open('radar')
  await press('Zaloguj się')
  await wait(220)
  expect(route()).toMatchObject({ name: 'Profil', params: { authIntent: 'login' } })
  signIn(7)
  await wait(100)
  // The service's record of the user takes the place of the one from the sign-in.
  signIn(7)
  await wait(220)
  expect(route()?.name).toBe('Radar')
  expect(title()).toBeTruthy()
})

test("doesn't open the calibration after a sign-in if the guest has closed the gate", async () => {
  open('radar')
  await press('Może później')
  signIn(7)
  await wait(400)
  expect(title()).toBeNull()
})

test('plays the scan with sound and haptics, then applies the calibration and closes', async () => {
  signIn(7)
  useRadarStore.setState({ isRestored: true })
  open('radar')
  await wait(300)
  flip('Brontavi™ Vidi Vazev')
  fireEvent.press(screen.getByRole('radio', { name: 'Wynajem' }))
  flip('Tylko z windą')
  fakeHaptics.felt = []
  await press('Zastosuj i Skanuj')
  expect(fakeSounds.played).toMatchObject([{ volume: 1, isStopped: false }])
  await wait(6990)
  const blips = Array.from({ length: 8 }, () => 'light')
  expect(fakeHaptics.felt).toEqual(['heavy', 'heavy', ...blips, 'success', 'warning'])
  expect(requestBodies(PREFERENCES)).toEqual([])
  // `runAfterInteractions` waits for running transitions, at most a second.
  await wait(1020)
  const wishes = { transactionType: 'RENT', maxPrice: 50_000, requireElevator: true, pushNotifications: true }
  expect(requestBodies(PREFERENCES)).toEqual([expect.objectContaining(wishes)])
  expect(useAuthStore.getState().isRadarActive).toBe(true)
  expect(useCalibrationFlow.getState().radar.step).toBe('open')
  await wait(400)
  expect(useCalibrationFlow.getState().radar.step).toBe('closed')
  expect(fakeSounds.played).toMatchObject([{ isStopped: true }])
})

test('an area picked on the map stays a draft until the calibration is applied', async () => {
  signIn(7)
  useRadarStore.setState({ isRestored: true })
  open('radar')
  await wait(300)
  flip('Brontavi™ Vidi Vazev')
  flip('Tylko z windą')
  fireEvent.press(screen.getByRole('button', { name: /Zaznacz obszar/ }))
  await wait(300)
  expect(title()).toBeNull()
  const place = { city: 'Kraków', localityCountry: 'Polska', localityCountryCode: 'PL' }
  act(() => answerAreaRequest({ ...place, mapBounds: area }))
  await wait(300)
  expect([isSwitched('Brontavi™ Vidi Vazev'), isSwitched('Tylko z windą')]).toEqual([true, true])
  expect(screen.getByText('Obecnie: Kraków • 2.5 km • 0 ofert')).toBeTruthy()
  await press('Zamknij')
  const { applied, draft } = useRadarStore.getState()
  expect([applied.mapBounds, draft?.mapBounds]).toEqual([null, area])
})

test("a calibration that is restored late fills in the open form, but keeps the user's changes", async () => {
  signIn(7)
  open('radar')
  await wait(300)
  flip('Brontavi™ Vidi Vazev')
  const filters = { ...DEFAULT_RADAR_FILTERS, requireElevator: true }
  act(() => useRadarStore.setState({ applied: { filters, mapBounds: null }, isRestored: true }))
  expect([isSwitched('Brontavi™ Vidi Vazev'), isSwitched('Tylko z windą')]).toEqual([true, true])
})

test('choosing a recent calibration replaces everything but the main switch', async () => {
  const recent = { savedAtIso: '2025-01-01', title: 'x', filters: { city: 'Hel', calibrationMode: 'CITY' } }
  fakeStorage.values['@brontavi_radar_recent_areas_v1'] = JSON.stringify([recent])
  signIn(7)
  open('radar')
  await wait(300)
  flip('Brontavi™ Vidi Vazev')
  flip('Tylko z windą')
  fireEvent.press(screen.getByRole('button', { name: /Hel · całe miasto/ }))
  expect([isSwitched('Brontavi™ Vidi Vazev'), isSwitched('Tylko z windą')]).toEqual([true, false])
  expect(screen.getByText('DZIELNICE (Hel)')).toBeTruthy()
})

test.each([
  ['saved', true, ['heavy', 'success']],
  ['not saved on a simulator, with an error', false, ['heavy']],
])('push settings for favorites are %s', async (_, isPhysical, felt) => {
  device.isPhysical = isPhysical
  signIn(7)
  act(() => navigationRef.navigate('Ulubione' as never))
  open('favorites')
  await wait(300)
  flip('Brontavi™ Dever')
  flip('Zmiana ceny')
  fakeHaptics.felt = []
  await press('Zapisz ustawienia')
  await wait(300)
  expect(title('Kalibracja Ulubionych')).toBeNull()
  expect(fakeHaptics.felt).toEqual(felt)
  expect(useRadarStore.getState().areFavoritePushesOn).toBe(isPhysical)
  expect(screen.queryAllByText('Nie udało się zapisać ustawień powiadomień')).toHaveLength(isPhysical ? 0 : 1)
  const favorites = { enabled: true, notifyPriceChange: false, notifyStatusChange: true, notifyIncludeAmounts: false }
  expect(requestBodies('/api/notifications/device')).toMatchObject(isPhysical ? [{ favorites }] : [])
})
