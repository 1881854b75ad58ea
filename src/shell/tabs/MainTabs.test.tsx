import { NavigationContainer } from '@react-navigation/native'
import { act, fireEvent, render, screen } from '@testing-library/react-native'

import { navigationRef } from '@/core/navigation'
import { useAuthStore } from '@/core/session'
import { normalizeUser } from '@/core/user'
import { useProfileTabBadgeStore, useUnreadBadgeStore } from '@/data/counters'
import { fakeAppState } from '@/platform/appState/fake'
import { fakeHttp } from '@/platform/http/fake'
import { fakeNotifications } from '@/platform/notifications/fake'

import { RootStack } from '../RootStack'

jest.mock('./tabPages')
const settle = () => act(async () => {})
const signIn = (role: string) => useAuthStore.setState({ token: 'token', user: normalizeUser({ id: 3, role }) })
const signOut = () => useAuthStore.setState({ token: null, user: null })

beforeEach(async () => {
  jest.useFakeTimers()
  render(
    <NavigationContainer ref={navigationRef}>
      <RootStack />
    </NavigationContainer>,
  )
  await settle()
})
afterEach(() => act(signOut))

test('shows counts up to 99 on the tabs, and the full unread count on the app icon', async () => {
  fakeNotifications.badgeCount = 7
  act(() => signIn('PRIVATE'))
  // Unread messages aren't counted yet, so the badge stays.
  expect(fakeNotifications.badgeCount).toBe(7)
  act(() => useUnreadBadgeStore.setState({ unreadDealCount: 60, unreadContactCount: 39 }))
  act(() => useProfileTabBadgeStore.setState({ profilePendingCount: 3 }))
  expect(screen.getByLabelText('Wiadomości, 99')).toBeTruthy()
  expect(screen.getByLabelText('Profil, 3')).toBeTruthy()
  act(() => useUnreadBadgeStore.setState({ unreadContactCount: 40 }))
  expect(screen.getByLabelText('Wiadomości, 99+')).toBeTruthy()
  expect(fakeNotifications.badgeCount).toBe(100)

  act(signOut)
  expect(screen.getByLabelText('Wiadomości')).toBeTruthy()
  expect(fakeNotifications.badgeCount).toBe(0)
})

test('opens another tab only after the press animation has started', () => {
  fireEvent.press(screen.getByLabelText('Moje'))
  act(() => void jest.advanceTimersByTime(19))
  expect(navigationRef.getCurrentRoute()?.name).toBe('Radar')
  act(() => void jest.advanceTimersByTime(1))
  expect(navigationRef.getCurrentRoute()).toMatchObject({ name: 'Ulubione', params: { favoritesScope: 'MINE' } })
})

test('fetches admin counts at sign-in, after admin notifications and when the app becomes active', async () => {
  const readQueues = async (trigger: () => unknown) => {
    fakeHttp.requests = []
    await act(async () => void trigger())
    return fakeHttp.requests.some(({ url }) => url.includes('/admin/reports'))
  }
  const notify = (data: Record<string, string>) => () => fakeNotifications.receive({ data })
  expect(await readQueues(() => signIn('PRIVATE'))).toBe(false)
  expect(await readQueues(() => fakeAppState.change('active'))).toBe(false)

  expect(await readQueues(() => signIn(' admin '))).toBe(true)
  expect(await readQueues(notify({ kind: 'ADMIN_ATTENTION' }))).toBe(true)
  expect(await readQueues(notify({ kind: '', notificationType: 'admin_attention' }))).toBe(true)
  expect(await readQueues(notify({ kind: 'greeting', notificationType: 'admin_attention' }))).toBe(false)
  expect(await readQueues(() => fakeAppState.change('active'))).toBe(true)
})
