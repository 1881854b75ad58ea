import { NavigationContext } from '@react-navigation/native'
import { act, fireEvent, screen } from '@testing-library/react-native'

import { useAuthStore } from '@/core/session'
import { normalizeUser } from '@/core/user'
import { fakeResponses, press, renderScreen, type Replies, requestBodies, wait } from '@/testing/renderScreen'

import { AdminSection } from './AdminSection'
import { refetchAdminQueues, useAdminAttention } from './queues'

jest.useFakeTimers()

const PATH = '/api/mobile/v1/admin'
const SETTINGS = '/api/admin/settings'
const NEWS = 'Nowe ogłoszenie do weryfikacji'

let sum = 0
function Badge() {
  sum = useAdminAttention()
  return null
}

let replies: Replies
beforeEach(() => {
  replies = {
    [`${PATH}/offers`]: { json: { offers: [1, 2] } },
    [`${PATH}/legal-verification`]: { json: { items: [1] } },
    [`${PATH}/reports`]: { json: { counts: { pending: 4 } } },
    [SETTINGS]: { json: { smsEnabled: true } },
  }
  fakeResponses(replies)
  useAuthStore.setState({ token: 'token', user: normalizeUser({ id: 1, role: ' admin ' }) })
})

const countAnew = async (changes: Replies) => {
  Object.assign(replies, changes)
  act(refetchAdminQueues)
  await wait(0)
}

test('keeps a count whose refetch failed, and shows a dialog when new listings arrive', async () => {
  renderScreen(
    <>
      <Badge />
      <AdminSection />
    </>,
  )
  await wait(0)
  expect(screen.getByText('2 do weryfikacji')).toBeOnTheScreen()
  expect(sum).toBe(7)

  await countAnew({ [`${PATH}/offers`]: 'offline', [`${PATH}/reports`]: { json: { counts: { pending: 0 } } } })
  expect(sum).toBe(3)
  expect(screen.getByText('Oferty i użytkownicy — moderacja')).toBeOnTheScreen()
  expect(screen.queryByText(NEWS)).toBeNull()

  await countAnew({ [`${PATH}/offers`]: { json: { data: [1, 2, 3] } } })
  expect(screen.getByText('W panelu administratora czekają 3 ogłoszenia do akceptacji.')).toBeOnTheScreen()
  await press('OK')
  await countAnew({ [`${PATH}/offers`]: { json: { data: [1] } } })
  expect(screen.queryByText(NEWS)).toBeNull()
})

test('delays the dialog about new listings until the page is focused', async () => {
  let isFocused = true
  const listeners = new Set<() => void>()
  const navigation = {
    isFocused: () => isFocused,
    addListener: (_: string, listener: () => void) => {
      listeners.add(listener)
      return () => listeners.delete(listener)
    },
  }
  const turn = (isSeen: boolean) =>
    act(() => {
      isFocused = isSeen
      listeners.forEach(listener => listener())
    })
  renderScreen(
    <NavigationContext value={navigation as never}>
      <AdminSection />
    </NavigationContext>,
  )
  await wait(0)
  turn(false)
  await countAnew({ [`${PATH}/offers`]: { json: { offers: [1, 2, 3] } } })
  expect(screen.queryByText(NEWS)).toBeNull()
  turn(true)
  expect(screen.getByText(NEWS)).toBeOnTheScreen()
})

test('switches the SMS gateway only after the service has confirmed it', async () => {
  renderScreen(<AdminSection />)
  await wait(0)
  const gateway = () => screen.getByRole('switch', { name: 'Bramka SMSPlanet' })
  const turn = async (answer: Replies[string]) => {
    replies[SETTINGS] = answer
    fireEvent.press(gateway())
    await wait(0)
  }
  await turn({ status: 500 })
  expect(screen.getByText('Nie udało się zsynchronizować ustawień.')).toBeOnTheScreen()
  await press('OK')
  expect(gateway()).toBeChecked()
  await turn({ json: { smsEnabled: false } })
  expect(gateway()).not.toBeChecked()
  expect(requestBodies(SETTINGS).filter(Boolean)).toEqual([{ enable: false }, { enable: false }])
})
