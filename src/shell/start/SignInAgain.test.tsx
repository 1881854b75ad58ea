/*
 * Takes one session through refused requests, from a false alarm to a new password, with faked
 * server answers. The steps build on one another: the sheet has to be closed once before user
 * actions and background requests can differ.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native'

import { request } from '@/core/api'
import { onUserChange, recheckSession, useAuthStore } from '@/core/session'
import { fakeResponses } from '@/testing/renderScreen'
import { OverlayHost } from '@/ui'

import { SignInAgain } from './SignInAgain'

test('asks for the password above the page after a 401, but only if the session has really ended', async () => {
  const user = { id: 1, email: 'anna@x.pl', name: 'Anna Lis' }
  useAuthStore.setState({ user: user as never, token: 'old' })
  const hasLeft = jest.fn()
  const stop = onUserChange(hasLeft)
  render(
    <OverlayHost>
      <SignInAgain />
    </OverlayHost>,
  )
  const refused = { status: 401 }
  // This POST stands for an action of the user, unlike the request without a method further down.
  const ask = () => act(async () => void (await request('/asked', { method: 'POST', token: 'old' })))

  // The session check still succeeds, so the refusal concerns this request alone and the sheet
  // must stay away.
  fakeResponses({ '/asked': refused, '/api/mobile/v1/auth': { json: { user } } })
  await ask()
  expect(screen.queryByText('anna@x.pl')).toBeNull()

  // Now the session check is refused too, which marks the token as dead.
  fakeResponses({
    '/asked': refused,
    '/api/mobile/v1/auth': refused,
    '/api/mobile/v1/auth/login': { json: { token: 'new', user } },
  })
  await ask()
  await screen.findByText('anna@x.pl')
  // Once closed, the sheet returns for actions of the user, but not for background requests.
  fireEvent.press(screen.getByRole('button', { name: 'Zamknij' }))
  await act(async () => void (await request('/asked', { token: 'old' })))
  expect(screen.queryByText('anna@x.pl')).toBeNull()
  act(recheckSession)
  await screen.findByText('anna@x.pl')
  fireEvent.changeText(screen.getByPlaceholderText('Hasło'), 'secret')
  await act(async () => void fireEvent.press(screen.getByRole('button', { name: 'Zaloguj się' })))
  expect(useAuthStore.getState().token).toBe('new')
  // The same user has signed in again, so listeners for a change of user must not run.
  expect(hasLeft).not.toHaveBeenCalled()
  stop()
})
