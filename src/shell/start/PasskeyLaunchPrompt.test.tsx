/*
 * Runs the sign-in prompt on fake timers, with the passkey login of the session store replaced by
 * a mock. The tests steer it through the token in the store, the buttons and the back action, and
 * look for the email address to see whether it is open. They fix the delay before the automatic
 * attempt and the cases in which the prompt may return after a sign-out.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native'

import { useAuthStore } from '@/core/session'
import { fakeBackAction } from '@/platform/backAction/fake'
import { fakeStorage } from '@/platform/storage/fake'
import { OverlayHost, Text } from '@/ui'

import { PasskeyLaunchPrompt } from './PasskeyLaunchPrompt'

const EMAIL = 'anna@example.com'
/**
 * The second argument tells a running login whether it is still wanted.
 */
const loginWithPasskey = jest.fn<Promise<boolean>, [email?: string | null, isWanted?: () => boolean]>()
const onUsePassword = jest.fn()

const pass = (ms: number) => act(() => jest.advanceTimersByTimeAsync(ms))
const hold = (token: string | null) => act(async () => useAuthStore.setState({ token }))
const press = (name: string) => act(async () => void fireEvent.press(screen.getByRole('button', { name })))
const isShown = () => screen.queryByText(EMAIL) !== null

const app = (ready: boolean) => (
  <>
    <OverlayHost>
      <Text>The page</Text>
    </OverlayHost>
    <PasskeyLaunchPrompt ready={ready} onUsePassword={onUsePassword} />
  </>
)

/** Starts the app on a device that remembers a passkey. */
async function start() {
  const view = render(app(false))
  // While ready is false, the prompt has to stay closed even after twice the delay of the
  // automatic attempt.
  await pass(1000)
  expect(isShown()).toBe(false)
  view.rerender(app(true))
  await pass(0)
}

beforeEach(() => {
  jest.useFakeTimers()
  // The reset also removes mocked results, so the default result has to be set after it.
  jest.resetAllMocks()
  loginWithPasskey.mockResolvedValue(false)
  useAuthStore.setState({ token: null, loginWithPasskey })
  // The last key contains the user id stored under the key before it, so change both together.
  Object.assign(fakeStorage.values, {
    '@brontavi_last_login_email': EMAIL,
    '@brontavi_passkey_user_id': '7',
    '@passkey_7': 'active',
  })
})

test('starts the sign-in by itself, and stays open for another attempt if it fails', async () => {
  await start()
  expect(isShown()).toBe(true)
  // One millisecond short of the delay of 500 ms; the next step lands exactly on it.
  await pass(499)
  expect(loginWithPasskey).not.toHaveBeenCalled()
  await pass(1)
  expect(loginWithPasskey.mock.calls).toEqual([[EMAIL, expect.any(Function)]])
  expect(isShown()).toBe(true)

  loginWithPasskey.mockResolvedValue(true)
  await press('Zaloguj się z Face ID')
  expect(loginWithPasskey).toHaveBeenCalledTimes(2)
  expect(isShown()).toBe(false)
})

test('closes when a session starts, and returns at sign-out without starting a sign-in by itself', async () => {
  await start()
  // Less than the 500 ms delay, so the session starts while the automatic attempt is still
  // pending.
  await pass(300)
  await hold('token')
  expect(isShown()).toBe(false)
  await pass(1000)
  await hold(null)
  expect(isShown()).toBe(true)
  await pass(1000)
  expect(loginWithPasskey).not.toHaveBeenCalled()
})

test('choosing the password opens the form with the email address, and the prompt stays closed', async () => {
  await start()
  await press('Użyj hasła zamiast tego')
  expect(isShown()).toBe(false)
  // The callback must not run at once: the card first fades out for 220 ms.
  expect(onUsePassword).not.toHaveBeenCalled()
  await pass(220)
  expect(onUsePassword.mock.calls).toEqual([[EMAIL]])
  // Signing in and out again would reopen the prompt in other cases, but not after this choice.
  await hold('token')
  await hold(null)
  await pass(1000)
  expect([isShown(), loginWithPasskey.mock.calls.length]).toEqual([false, 0])
})

test.each<[string, () => Promise<unknown>]>([
  ['chooses the password', () => press('Użyj hasła zamiast tego')],
  ['goes back', () => act(async () => void fakeBackAction.press())],
])('stops a running sign-in when the user %s', async (_case, leave) => {
  // A promise that never settles keeps the sign-in running.
  loginWithPasskey.mockReturnValue(new Promise(() => {}))
  await start()
  await pass(500)
  // Taken from the recorded call, so it gives the answer that a login already under way would get.
  const isWanted = loginWithPasskey.mock.lastCall![1]!
  expect(isWanted()).toBe(true)
  await leave()
  expect(isWanted()).toBe(false)
})

test('the back action closes the prompt until the next sign-out', async () => {
  await start()
  await act(async () => void fakeBackAction.press())
  await pass(1000)
  expect([isShown(), loginWithPasskey.mock.calls.length]).toEqual([false, 0])
  // Going back holds for the current signed-out period, so a new session and its end bring the
  // prompt back.
  await hold('token')
  await hold(null)
  expect(isShown()).toBe(true)
})
