/*
 * Runs registration, settings sync, sign-out and the hook against platform fakes, and judges them
 * mainly by the requests that reach the fake service. Each test starts with user 3 signed in and a
 * service that accepts everything, then changes the replies, the permission or the session. Time
 * is faked, so a call that pauses between attempts must be started first, then the clock advanced,
 * and only then its promise awaited. Registrations and settings syncs are both a `POST` to one
 * path, while a sign-out sends a `DELETE`.
 */
import { act, renderHook } from '@testing-library/react-native'

import { fakeAppState } from '@/platform/appState/fake'
import { device } from '@/platform/device/fake'
import { fakeHttp, type Reply } from '@/platform/http/fake'
import { fakeNotifications, notifications } from '@/platform/notifications/fake'
import { fakeSecureStorage } from '@/platform/secureStorage/fake'
import { fakeStorage } from '@/platform/storage/fake'

import { useAuthStore } from '../session'
import { normalizeUser } from '../user'
import {
  buildFavoritesPayload,
  promptPushNotificationsForMessagesTab,
  registerPushNotifications,
  syncPushDevicePreferences,
  usePushNotifications,
} from '.'

/**
 * User and token change in one step, so the sign-out subscription sees the previous user together
 * with that user's own token.
 */
const signIn = (userId: number, token: string) => useAuthStore.setState({ token, user: normalizeUser({ id: userId }) })
const registrations = () => fakeHttp.requests.filter(({ method }) => method === 'POST')
const sent = () => registrations().map(({ body }) => JSON.parse(body ?? '') as Record<string, unknown>)

/** Sends the replies one after the other; the last one repeats. */
const answerWith = (...replies: Reply[]) => {
  // `shift()` uses up the list until one reply is left: `answerWith('offline', {})` fails the
  // first request and accepts those after it. A `DELETE` takes its reply from the same list.
  fakeHttp.answer = () => (replies.length > 1 ? replies.shift() : replies[0]) ?? {}
}

const everything = {
  enabled: false,
  notifyPriceChange: true,
  notifyDealProposals: true,
  notifyNegotiation: true,
  notifyIncludeAmounts: true,
  notifyStatusChange: true,
  notifyNewSimilar: true,
}

beforeEach(() => {
  jest.useFakeTimers()
  jest.spyOn(console, 'warn').mockImplementation(() => {})
  signIn(3, 'token')
  answerWith({})
})
afterEach(() => {
  // Also runs the subscription in `signOut`, which forgets the push token of the last
  // registration. That variable lives in the module and would otherwise reach the next test.
  useAuthStore.setState({ user: null, token: null })
  jest.restoreAllMocks()
})

// An `ids` list turns `enabled` on, even if no id in it is valid. Negotiation and deal proposals
// are coupled: switching off either one switches off both. A value that isn't a boolean gives way
// to the default, so `'yes'` leaves `enabled` false and 0 leaves `notifyPriceChange` true.
test.each([
  [undefined, everything],
  [{ ids: ['3', 'x', -1, 5] }, { ...everything, enabled: true, ids: [3, 5] }],
  [{ ids: ['x'] }, { ...everything, enabled: true }],
  [{ notifyNegotiation: false }, { ...everything, notifyNegotiation: false, notifyDealProposals: false }],
  [{ notifyDealProposals: false }, { ...everything, notifyNegotiation: false, notifyDealProposals: false }],
  [
    { enabled: 'yes', notifyPriceChange: 0, notifyStatusChange: false },
    { ...everything, notifyStatusChange: false },
  ],
])('adds defaults to the favorites settings %j', (input, payload) => {
  expect(buildFavoritesPayload(input)).toEqual(payload)
})

test('a registration sends the push token, the device and the notification settings', async () => {
  // The token comes with spaces and its prefix. Without `normalizeToken`, the header would contain
  // `Bearer` twice.
  expect(await registerPushNotifications(' Bearer token ')).toBe(true)
  expect(fakeHttp.requests[0]).toMatchObject({ method: 'POST', headers: { Authorization: 'Bearer token' } })
  expect(sent()).toEqual([
    {
      expoPushToken: 'push-token',
      platform: 'ANDROID',
      deviceModel: 'Test phone',
      appVersion: '1.0.0',
      favorites: everything,
      devicePreferences: { favorites: everything },
    },
  ])
  expect(fakeNotifications.channels.map(({ id }) => id)).toEqual(['default', 'contact-messages'])
  expect(fakeStorage.values.pushToken).toBe('push-token')
})

// Only an undecided permission opens the dialog. After a refusal even `showPrompt` doesn't ask
// again.
test.each([
  ['granted', false, 0, true],
  ['undetermined', false, 0, false],
  ['undetermined', true, 1, true],
  ['denied', true, 0, false],
] as const)(
  'with the permission %s and showPrompt %s, asks the user %i times and registers: %s',
  async (permission, showPrompt, asked, isAccepted) => {
    fakeNotifications.permission = permission
    expect(await registerPushNotifications('token', { showPrompt })).toBe(isAccepted)
    expect(fakeNotifications.timesAsked).toBe(asked)
  },
)

test.each([
  [['offline', {}] as Reply[], 2, true],
  [['offline'] as Reply[], 3, false],
  [[{ status: 401 }] as Reply[], 1, false],
])(
  'retries a registration only if no response arrives: %j takes %i attempts',
  async (replies, attempts, isAccepted) => {
    answerWith(...replies)
    const registering = registerPushNotifications('token')
    // Three attempts have two pauses of 600 ms between them, so 1200 ms is enough for the longest
    // row.
    await jest.advanceTimersByTimeAsync(1200)
    expect(await registering).toBe(isAccepted)
    expect(fakeHttp.requests).toHaveLength(attempts)
    // The push token is saved only after acceptance, because its presence in storage spares a
    // later settings sync from asking for it.
    expect(fakeStorage.values.pushToken).toBe(isAccepted ? 'push-token' : undefined)
  },
)

test('undoes a registration without a response after another user has signed in', async () => {
  answerWith('offline', {})
  const registering = registerPushNotifications('token')
  // Falls into the 600 ms pause after the failed first attempt. The service may have accepted that
  // attempt, so the change of user must send a `DELETE`, although no push token was saved. The
  // second attempt then stops at `isSameUser` before it sends anything.
  await jest.advanceTimersByTimeAsync(100)
  signIn(4, 'other')
  await jest.advanceTimersByTimeAsync(1200)
  expect(await registering).toBe(false)
  expect(fakeHttp.requests).toMatchObject([
    { method: 'POST', headers: { Authorization: 'Bearer token' } },
    { method: 'DELETE', headers: { Authorization: 'Bearer token' } },
  ])
})

test("registrations repeat the notification settings that the user has saved, never another user's", async () => {
  const favorites = { enabled: true, notifyDealProposals: false, notifyIncludeAmounts: false }
  const saved = { ...everything, ...favorites, notifyNegotiation: false }
  // A refused sync must not store its settings, or the registration below would send them instead
  // of the defaults.
  answerWith({ status: 500 })
  expect(await syncPushDevicePreferences({ authToken: 'token', devicePreferences: { favorites } })).toBe(false)
  answerWith({})
  await registerPushNotifications('token')
  expect(await syncPushDevicePreferences({ authToken: 'token', devicePreferences: { favorites } })).toBe(true)
  await registerPushNotifications('token')
  signIn(4, 'other')
  await registerPushNotifications('other')

  // In order: the refused sync, a registration with the defaults, the accepted sync, a
  // registration that repeats it, and the one of user 4, whose storage key contains another id.
  expect(sent().map(body => body.favorites)).toEqual([saved, everything, saved, saved, everything])
  // `devicePreferences` goes out as the caller gave it, while `favorites` is completed with the
  // defaults.
  expect(sent()[2]?.devicePreferences).toEqual({ favorites })
})

test('a retry sends the settings that the user saved during the first attempt', async () => {
  answerWith('offline', {})
  const registering = registerPushNotifications('token')
  await jest.advanceTimersByTimeAsync(100)
  await syncPushDevicePreferences({ authToken: 'token', devicePreferences: { favorites: { enabled: true } } })
  await jest.advanceTimersByTimeAsync(600)
  expect(await registering).toBe(true)
  // The first attempt, the sync during the pause, and the retry, which reads the stored settings
  // again. A body built once before the loop would overwrite the user's choice with `enabled:
  // false`.
  expect(sent().map(body => body.favorites)).toMatchObject([{ enabled: false }, { enabled: true }, { enabled: true }])
})

test('the messages tab opens one permission dialog at a time, and none after a refusal', async () => {
  fakeNotifications.permission = 'undetermined'
  // Both calls read the permission before either sets `isPrompting`. The first to continue sets it
  // with no `await` after the check, so the second finds it set and returns without registering.
  await Promise.all([promptPushNotificationsForMessagesTab('token'), promptPushNotificationsForMessagesTab('token')])
  expect(fakeNotifications.timesAsked).toBe(1)
  fakeNotifications.permission = 'denied'
  await promptPushNotificationsForMessagesTab('token')
  device.isPhysical = false
  await promptPushNotificationsForMessagesTab('token')
  // The one request comes from the accepted dialog above.
  expect(fakeHttp.requests).toHaveLength(1)
})

test('registers again whenever the app becomes active, until the service has accepted', async () => {
  const settle = () => act(() => jest.advanceTimersByTimeAsync(0))
  const comeBack = () => {
    fakeAppState.change('background')
    fakeAppState.change('active')
    return settle()
  }
  // The first registration is refused, the one at the first return is accepted, and the second
  // return must send nothing.
  answerWith({ status: 500 }, {})
  const { rerender } = renderHook(({ token }: { token: string }) => usePushNotifications(token), {
    initialProps: { token: 'token' },
  })
  await settle()
  expect(sent()).toHaveLength(1)
  await comeBack()
  await comeBack()
  expect(sent()).toHaveLength(2)
  signIn(4, 'other')
  // A new token gives the hook a new closure that isn't registered yet, so user 4 is registered at
  // once, and the return after it adds no request.
  rerender({ token: 'other' })
  await settle()
  await comeBack()
  expect(registrations().map(({ headers }) => headers.Authorization)).toEqual([
    'Bearer token',
    'Bearer token',
    'Bearer other',
  ])
})

test('a sign-out unregisters the device and cancels its notifications before the next user registers', async () => {
  await registerPushNotifications('token')
  await notifications.schedule({ title: 'Prezentacja', body: 'Za dwie godziny' }, 60)
  // The `DELETE` of the sign-out takes the offline reply; the next user's `POST` and the repeated
  // `DELETE` succeed.
  answerWith('offline', {})
  useAuthStore.setState({ user: null, token: null })
  signIn(4, 'other')
  // Waits for the sign-out that is still running. Otherwise this `POST` could overtake the first
  // `DELETE`.
  expect(await registerPushNotifications('other')).toBe(true)
  expect(fakeNotifications.scheduled).toEqual([])

  // The failed `DELETE` is repeated as soon as the service can be reached.
  const calls = fakeHttp.requests.map(({ method, headers }) => `${method} ${headers.Authorization}`)
  expect(calls).toEqual(['POST Bearer token', 'DELETE Bearer token', 'POST Bearer other', 'DELETE Bearer token'])
  // The sign-out removed the saved push token and the new registration saved it again. The late
  // `DELETE` must leave it alone.
  expect(fakeStorage.values.pushToken).toBe('push-token')
})

test('unregisters the device at the next start if the app ended before an offline sign-out was sent', async () => {
  await registerPushNotifications('token')
  answerWith('offline')
  useAuthStore.setState({ user: null, token: null })
  // Lets the sign-out write its record to secure storage and its `DELETE` fail.
  await jest.advanceTimersByTimeAsync(0)

  // Fresh module instances stand for a new start of the app: `leaving` is unset again, so
  // `waitForPushSignOut` has to resume from storage.
  await jest.isolateModulesAsync(async () => {
    const { fakeHttp } = await import('@/platform/http/fake')
    const { fakeSecureStorage: safe } = await import('@/platform/secureStorage/fake')
    const { waitForPushSignOut } = await import('./signOut')
    // The isolated fakes start on their own, so the stored record is handed over. Both now hold
    // the same object, which is why its removal shows in the outer fake at the end.
    safe.values = fakeSecureStorage.values
    fakeHttp.answer = () => ({})
    await waitForPushSignOut()
    expect(fakeHttp.requests).toMatchObject([{ method: 'DELETE', headers: { Authorization: 'Bearer token' } }])
  })
  expect(fakeSecureStorage.values).toEqual({})
})
