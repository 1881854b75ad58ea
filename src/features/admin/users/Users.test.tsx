import { screen } from '@testing-library/react-native'

import { useAuthStore } from '@/core/session'
import { normalizeUser } from '@/core/user'
import { fakeHttp } from '@/platform/http/fake'
import { press, renderScreen, wait } from '@/testing/renderScreen'

import { AdminUsersModal } from './Users'

test('a filter loads further pages until a user matches, and shows "none" only after the last one', async () => {
  jest.useFakeTimers()
  useAuthStore.setState({ token: 'token', user: normalizeUser({ id: 1, role: 'ADMIN' }) })
  const asked: number[] = []
  fakeHttp.answer = ({ url }) => {
    const page = Number(new URL(url).searchParams.get('page'))
    if (page > 0) asked.push(page)
    const users = Array.from({ length: 25 }, (_, index) => ({
      id: page * 100 + index,
      name: `Osoba ${page * 100 + index}`,
      role: page === 3 && index === 0 ? 'AGENT' : 'USER',
    }))
    return { json: { success: true, users, pagination: { page, totalPages: 3 } } }
  }
  renderScreen(<AdminUsersModal visible onClose={() => {}} />)
  await wait(300)
  expect(asked).toEqual([1])

  await press('Sortowanie i filtry')
  await press('Agent')
  expect(screen.queryByText(/^Brak użytkowników/)).toBeNull()
  await wait(300)
  expect(asked).toEqual([1, 2, 3])
  expect(screen.getByText('Osoba 300')).toBeOnTheScreen()
  await press('Admin')
  await wait(300)
  expect(screen.getByText(/^Brak użytkowników/)).toBeOnTheScreen()
  expect(asked).toHaveLength(3)
})
