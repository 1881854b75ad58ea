import { screen } from '@testing-library/react-native'

import { useAuthStore } from '@/core/session'
import { normalizeUser } from '@/core/user'
import { fakeResponses, press, renderScreen, type Replies, requestBodies, type } from '@/testing/renderScreen'

import { SignInAgainSheet } from './SignInAgainSheet'

const LOGIN = '/api/mobile/v1/auth/login'

test('lets the user edit the email address after a failed sign-in', async () => {
  jest.useFakeTimers()
  const user = { id: 1, email: 'stara@x.pl' }
  useAuthStore.setState({ user: normalizeUser(user), token: 'old' })
  const replies: Replies = { [LOGIN]: { status: 401, json: { error_code: 'USER_NOT_FOUND' } } }
  fakeResponses(replies)
  renderScreen(<SignInAgainSheet visible onClose={() => {}} />)
  expect(screen.queryByLabelText('Adres e-mail')).toBeNull()
  type('Hasło', 'secret')
  await press('Zaloguj się')
  expect(screen.getByText(/^Nie znaleziono konta/)).toBeOnTheScreen()

  replies[LOGIN] = { json: { token: 'new', user: { ...user, email: 'nowa@x.pl' } } }
  type('Adres e-mail', ' Nowa@x.pl')
  await press('Zaloguj się')
  expect(requestBodies(LOGIN).at(-1)).toEqual({ email: 'nowa@x.pl', password: 'secret' })
  expect(useAuthStore.getState()).toMatchObject({ token: 'new', user: { email: 'nowa@x.pl' } })
})
