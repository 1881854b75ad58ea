import { screen } from '@testing-library/react-native'

import { useAuthStore } from '@/core/session'
import { normalizeUser } from '@/core/user'
import { makeSampleOffer } from '@/testing/fixtures'
import { fakeResponses, renderScreen, type Replies, wait } from '@/testing/renderScreen'

import { readAdminUser } from '../adminUser'
import { UserCard } from './UserCard'

jest.useFakeTimers()

const USER = '/api/mobile/v1/admin/users/4'
const WARNING = /^Nie udało się odświeżyć pełnej karty/

async function open(replies: Replies) {
  fakeResponses(replies)
  useAuthStore.setState({ token: 'token', user: normalizeUser({ id: 1, role: 'ADMIN' }) })
  const known = { id: 4, name: 'Ewa', email: 'ewa@example.com', radarPreference: { pushNotifications: true } }
  renderScreen(<UserCard user={readAdminUser(known)!} isOpen onClose={() => {}} />)
  await wait(100)
}

test('merges the responses of several endpoints', async () => {
  await open({
    [USER]: { json: { user: { id: 4, email: 'kalina@example.com', offers: [makeSampleOffer(8, { title: 'Dom' })] } } },
    [`${USER}/buyer-profile`]: { json: { buyerProfile: { radarSearchHistory: [{ filters: { city: 'Łódź' } }] } } },
    [`${USER}/radar-preferences`]: { json: { radarPreference: { city: 'Gdynia' } } },
    '/api/users/4/public': { json: { user: { id: 4, name: 'Ewa Kalina', role: 'PRIVATE' } } },
  })
  for (const text of ['Ewa Kalina', 'kalina@example.com', 'Gdynia', 'Włączony', 'Ogłoszenia (1)', 'Aktywne (1)', 'Dom'])
    expect(screen.getAllByText(text)).not.toEqual([])
  expect(screen.getByText('Historia wyszukiwań (1 zdarzenie · 1 wzorzec)')).toBeOnTheScreen()
  expect(screen.getByText('USER')).toBeOnTheScreen()
  expect(screen.queryByText(WARNING)).toBeNull()
})

test('shows a warning and the remaining data if the account or all requests fail', async () => {
  await open({
    [USER]: { status: 404, json: { error: 'Nie ma takiego konta.' } },
    '/api/mobile/v1/offers': { json: { offers: [makeSampleOffer(8, { title: 'Dom', status: 'SOLD' })] } },
  })
  expect(screen.getByText(WARNING)).toBeOnTheScreen()
  expect(screen.getByText('Zarchiwizowane (1)')).toBeOnTheScreen()
  expect(screen.getByText(/^Radar jest włączony, ale/)).toBeOnTheScreen()
  screen.unmount()

  await open({})
  expect(screen.getByText(WARNING)).toBeOnTheScreen()
  expect(screen.getByText('ewa@example.com')).toBeOnTheScreen()
})
