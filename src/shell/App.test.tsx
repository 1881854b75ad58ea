import { act, fireEvent, render, screen } from '@testing-library/react-native'
import { StatusBar } from 'expo-status-bar'

import { showDialog } from '@/core/dialog'
import { leavePagesAboutSomebody, navigate, navigationRef } from '@/core/navigation'
import { RADAR_ACTIVE_KEY, useAuthStore } from '@/core/session'
import { normalizeUser } from '@/core/user'
import { fakeAppState } from '@/platform/appState/fake'
import { fakeLinks } from '@/platform/links/fake'
import { fakeNotifications } from '@/platform/notifications/fake'
import { fakeSecureStorage } from '@/platform/secureStorage/fake'
import { fakeStorage } from '@/platform/storage/fake'

import { App } from './App'
import { SplashScreen } from './splash'
import { PasskeyLaunchPrompt } from './start/PasskeyLaunchPrompt'

jest.mock('./tabs/tabPages')
jest.mock('./splash', () => ({ SplashScreen: jest.fn(() => null) }))
jest.mock('./start/PasskeyLaunchPrompt', () => ({ PasskeyLaunchPrompt: jest.fn(() => null) }))

const propsOf = <Props,>(component: (props: Props) => unknown) => jest.mocked(component).mock.lastCall![0] as Props
const openPage = () => navigationRef.getCurrentRoute()
const statusBarStyle = () => screen.UNSAFE_getByType(StatusBar).props.style as string

const start = async () => {
  render(<App />)
  expect(screen.queryByLabelText('Profil')).toBeNull()
  await act(async () => propsOf(SplashScreen).onDrawn())
  // The layers above the pages render one frame later.
  await act(async () => void jest.advanceTimersByTime(20))
}

beforeEach(() => jest.useFakeTimers())
afterEach(() => act(() => useAuthStore.setState({ token: null, user: null, isRadarActive: false })))

test('restores the session during the splash; links and the passkey prompt wait for its end', async () => {
  fakeStorage.values.user_data = JSON.stringify({ id: 3, role: 'PRIVATE' })
  fakeSecureStorage.values.mobile_token = 'token'
  fakeLinks.initialUrl = 'brontavi://o/12'
  await start()
  expect(useAuthStore.getState().user?.id).toBe(3)
  expect(propsOf(PasskeyLaunchPrompt).ready).toBe(false)
  expect(openPage()?.name).toBe('Radar')
  expect(statusBarStyle()).toBe('light')

  await act(async () => propsOf(SplashScreen).onFinish())
  expect(propsOf(PasskeyLaunchPrompt).ready).toBe(true)
  expect(statusBarStyle()).toBe('dark')
  expect(openPage()).toMatchObject({ name: 'OfferDetail', params: { id: 12 } })

  act(() => propsOf(PasskeyLaunchPrompt).onUsePassword('anna@example.com'))
  expect(openPage()).toMatchObject({
    name: 'Profil',
    params: {
      authIntent: 'login',
      prefillEmail: 'anna@example.com',
      wantedPage: { name: 'OfferDetail', params: { id: 12 } },
    },
  })
  expect(navigationRef.getRootState()?.routes).toHaveLength(1)
})

test.each([
  ['a guest', null, '1', false],
  ['a user with the radar on', 3, '1', true],
  ['a user with the radar off', 3, '0', false],
])('updates the radar and its notification when %s returns to the app', async (_who, id, saved, isActive) => {
  await start()
  await act(async () => useAuthStore.setState({ token: id ? 'token' : null, user: normalizeUser({ id }) }))
  fakeStorage.values[RADAR_ACTIVE_KEY] = saved
  fakeNotifications.posted = [
    { identifier: 'brontavi-radar-live-activity-sticky', content: { title: 'Radar', body: '' } },
  ]
  await act(async () => fakeAppState.change('active'))
  expect(useAuthStore.getState().isRadarActive).toBe(isActive)
  expect(fakeNotifications.posted).toHaveLength(isActive ? 1 : 0)
})

test('asks a guest who taps a notification about a deal to sign in', async () => {
  await start()
  await act(async () => fakeNotifications.tap({ data: { target: 'dealroom', dealId: 7 } }))
  expect(openPage()).toMatchObject({ name: 'DealroomChat', params: { dealId: 7 } })
  fireEvent.press(screen.getByRole('button', { name: 'Zaloguj się' }))
  expect(openPage()).toMatchObject({ name: 'Profil', params: { authIntent: 'login' } })
})

test('closes the chat and the listing of a user who has been blocked', async () => {
  await start()
  act(() => navigate('Terms'))
  for (const data of [{ offerId: 12 }, { target: 'dealroom', dealId: 7 }]) {
    await act(async () => fakeNotifications.tap({ identifier: JSON.stringify(data), data }))
  }
  expect(openPage()?.name).toBe('DealroomChat')
  act(leavePagesAboutSomebody)
  expect(openPage()?.name).toBe('Terms')
})

test('closes dialogs and pages at sign-out', async () => {
  await start()
  await act(async () => useAuthStore.setState({ token: 'token', user: normalizeUser({ id: 3 }) }))
  act(() => navigate('Terms'))
  let question: Promise<unknown> | undefined
  act(() => void (question = showDialog({ title: 'Wysłać ofertę?', canDismiss: true })))
  await act(async () => useAuthStore.setState({ token: null, user: null }))
  expect(await question).toBeNull()
  act(() => void jest.advanceTimersByTime(0))
  expect(openPage()?.name).toBe('Radar')
})

test('the retry after a render error opens the start page, not the link that launched the app', async () => {
  jest.spyOn(console, 'error').mockImplementation()
  jest.mocked(PasskeyLaunchPrompt).mockImplementation(() => {
    if (useAuthStore(state => state.isRadarActive)) throw new Error('broken')
    return null
  })
  fakeLinks.initialUrl = 'brontavi://o/12'
  await start()
  await act(async () => propsOf(SplashScreen).onFinish())
  expect(openPage()?.name).toBe('OfferDetail')
  act(() => useAuthStore.setState({ isRadarActive: true }))
  expect(screen.getByText('Coś poszło nie tak')).toBeTruthy()
  act(() => useAuthStore.setState({ isRadarActive: false }))
  await act(async () => fireEvent.press(screen.getByText('Spróbuj ponownie')))
  expect(openPage()?.name).toBe('Radar')
  expect(screen.getByLabelText('Profil')).toBeTruthy()
})
