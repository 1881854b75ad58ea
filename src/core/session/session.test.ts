/*
 * Tests the session through its public store, with fakes in place of the network and both
 * storages. Most tests sign in with `signIn`, then change the replies or the stored values and
 * look at the store and the storage. Races are built with `later`: a request is left pending,
 * something else happens, and only then does the response arrive. The order of those steps is what
 * such a test checks, so it must be kept.
 */
import { fakeHttp, type RecordedRequest, type Reply } from '@/platform/http/fake'
import { fakeSecureStorage, secureStorage } from '@/platform/secureStorage/fake'
import { fakeStorage } from '@/platform/storage/fake'

import { type Failure } from '../api'
import { PasskeyService } from '../passkeys'
import { wait } from '../wait'
import { signInText } from './signInText'
import { isSameUser, onUserChange, syncAcrossTabs, useAuthStore } from '.'

/**
 * Reads the state anew at each call. A state kept in a variable would be a snapshot and miss later
 * changes.
 */
const store = () => useAuthStore.getState()
const anna = { id: 1, name: 'Anna Nowak', email: 'anna@x.pl' }
const jan = { id: 2, name: 'Jan Lis', email: 'jan@x.pl' }

const LOGIN = 'POST /api/mobile/v1/auth/login'
const ME = 'GET /api/mobile/v1/auth'
type Replies = Record<string, Reply | Promise<Reply>>

/**
 * Drops host and query, so replies can be keyed by text such as "POST /api/register".
 */
const pathOf = ({ method, url }: RecordedRequest) => `${method} ${new URL(url).pathname}`

/** Sets the reply for each method and path. All other calls are offline. */
const serve = (replies: Replies) => {
  // Each call of `serve` replaces all earlier replies instead of adding to them.
  fakeHttp.answer = request => replies[pathOf(request)] ?? 'offline'
}

/** A reply that stays pending until the test calls `answer`. */
function later() {
  // The empty function is only a start value. A promise runs its callback at once, so `answer` is
  // the real resolver by the time it is returned.
  let answer: (reply: Reply) => void = () => {}
  const reply = new Promise<Reply>(resolve => (answer = resolve))
  return { reply, answer }
}

// The store is shared by the whole module, so without this a user signed in by one test would
// still be there in the next.
beforeEach(() => useAuthStore.setState(useAuthStore.getInitialState()))

/**
 * Only the login is served, so the `refreshUser` at its end is offline and the user stays as given
 * here. A test that needs a reply for `ME` must call `serve` after this.
 */
const signIn = async (user: object = anna, token = 'token-1') => {
  serve({ [LOGIN]: { json: { token, user } } })
  await store().login('anna@x.pl', 'secret')
}

const refusal = (text?: string, status = 401, code?: string): Failure => ({ kind: 'refused', status, code, text })

// The rows vary code, text and status one by one. "HTTP 503" comes with status 401, so there the
// number in the text decides; with neither a known text nor a code, the general title remains.
test.each<[Failure, string]>([
  [{ kind: 'offline', status: 0 }, 'Brak połączenia z serwerem Brontavi™. Sprawdź internet i spróbuj ponownie.'],
  [{ kind: 'timeout', status: 0 }, 'Brak połączenia z serwerem Brontavi™. Sprawdź internet i spróbuj ponownie.'],
  [refusal('Nieprawidłowe dane logowania.'), 'Nieprawidłowy e-mail lub hasło. Sprawdź dane i spróbuj ponownie.'],
  [
    refusal('NIE ZNALEZIONO UŻYTKOWNIKA'),
    'Nie znaleziono konta z tym adresem e-mail. Sprawdź pisownię lub załóż nowe konto.',
  ],
  [
    refusal(undefined, 403, 'EMAIL_NOT_VERIFIED'),
    'Konto nie zostało jeszcze potwierdzone. Sprawdź skrzynkę i kliknij link weryfikacyjny.',
  ],
  [
    refusal('niezweryfikowany e-mail'),
    'Konto nie zostało jeszcze potwierdzone. Sprawdź skrzynkę i kliknij link weryfikacyjny.',
  ],
  // Our service translates its messages, so the error code decides.
  [
    refusal('Пользователь не найден.', 401, 'USER_NOT_FOUND'),
    'Nie znaleziono konta z tym adresem e-mail. Sprawdź pisownię lub załóż nowe konto.',
  ],
  [
    refusal('Неверный e-mail или пароль.', 401, 'WRONG_CREDENTIALS'),
    'Nieprawidłowy e-mail lub hasło. Sprawdź dane i spróbuj ponownie.',
  ],
  [refusal('Konto jest zablokowane.', 403), 'Konto jest tymczasowo zablokowane. Skontaktuj się z pomocą Brontavi™.'],
  [refusal(undefined, 429), 'Zbyt wiele prób logowania. Odczekaj chwilę i spróbuj ponownie.'],
  [refusal('HTTP 503'), 'Chwilowy problem po stronie serwera. Spróbuj ponownie za chwilę.'],
  // A number of five digits is no HTTP status.
  [refusal('Kod 50012'), 'Kod 50012'],
  [refusal(), 'Błąd logowania'],
])('signInText turns the failure %j into %p', (failure, message) => {
  expect(signInText(failure)).toBe(message)
})

describe('signing in with a password', () => {
  test('opens the session and saves it for the next start', async () => {
    // The token arrives with a space and a "Bearer" prefix. Both must be gone before it is stored,
    // or the header would carry the prefix twice.
    serve({
      [LOGIN]: { json: { token: ' Bearer token-1', user: anna } },
      [ME]: { json: { user: { ...anna, name: 'Anna Maria Nowak' } } },
    })
    const options = { registrationPhoneE164: '+48500600700' }
    expect(await store().login(' Anna@x.pl', 'secret', options)).toBe(true)

    // `refreshUser` has returned a longer name and no phone: the phone given at registration stays.
    expect(store()).toMatchObject({ token: 'token-1', user: { lastName: 'Maria Nowak', phone: '+48 500 600 700' } })
    // The last request is the `refreshUser` that ends each successful login, so it shows the token
    // in use.
    expect(fakeHttp.requests.at(-1)!.headers.Authorization).toBe('Bearer token-1')
    expect(fakeSecureStorage.values).toEqual({ mobile_token: 'token-1' })
    expect(fakeStorage.values['@brontavi_last_login_email']).toBe('anna@x.pl')
    expect(JSON.parse(fakeStorage.values.user_data!)).toEqual(store().user)
    // The token belongs in the secure storage alone, so no value in the ordinary one may contain
    // it.
    expect(JSON.stringify(fakeStorage.values)).not.toContain('token-1')
  })

  test('fetches the user if the response contains only a token', async () => {
    serve({ [LOGIN]: { json: { token: 'token-1' } }, [ME]: { json: { user: anna } } })
    expect(await store().login('anna@x.pl', 'secret')).toBe(true)
    expect(store().user?.id).toBe(1)
  })

  // The rows fail at successive steps: login refused, server error, a user without a token, and a
  // token whose user can't be fetched.
  test.each<[Replies, string]>([
    [
      { [LOGIN]: { status: 401, json: { error: 'Invalid credentials' } } },
      'Nieprawidłowy e-mail lub hasło. Sprawdź dane i spróbuj ponownie.',
    ],
    [{ [LOGIN]: { status: 500 } }, 'Błąd logowania'],
    [{ [LOGIN]: { json: { user: anna } } }, 'Nie otrzymano poprawnego tokena logowania'],
    [{ [LOGIN]: { json: { token: 'token-1' } }, [ME]: { status: 401 } }, 'Błąd logowania'],
  ])('shows an error and saves nothing after the responses %j', async (replies, message) => {
    serve(replies)
    expect(await store().login('anna@x.pl', 'secret')).toBe(false)
    expect(store()).toMatchObject({ user: null, token: null, error: message })
    // Nothing is written until both token and user are known, so a failure at any of these steps
    // leaves both storages empty.
    expect([fakeStorage.values, fakeSecureStorage.values]).toEqual([{}, {}])
  })
})

describe('a sign-in with a late response', () => {
  // Writes straight to the storage, past this tab's store, and then tells the listeners. The user
  // is written first because a listener may read it as soon as it hears of the token. The wait
  // gives the asynchronous listener time to finish.
  const inAnotherTab = async (token?: string, user?: object) => {
    fakeSecureStorage.values.mobile_token = token
    fakeStorage.values.user_data = user && JSON.stringify(user)
    for (const tell of fakeSecureStorage.listeners) tell('mobile_token')
    await wait(0)
  }

  // The last column is the id of the user who must be signed in at the end, or undefined for
  // nobody.
  test.each<[string, () => Promise<unknown>, number | undefined]>([
    ['the user signed out', () => store().logout(), undefined],
    ['another user signed in', () => signIn(jan, 'token-2'), 2],
    ['another browser tab signed the user out', () => inAnotherTab(), undefined],
    ['another browser tab signed in another user', () => inAnotherTab('token-2', jan), 2],
  ])('is dropped without an error if %s meanwhile', async (_case, meanwhile, present) => {
    const stop = syncAcrossTabs()
    await signIn()
    const { reply, answer } = later()
    serve({ [LOGIN]: reply })
    const signingIn = store().login('anna@x.pl', 'secret')
    await meanwhile()
    answer({ json: { token: 'token-3', user: anna } })
    // A dropped sign-in gives false like a failed one, but leaves `error` null, since the user has
    // already moved on.
    expect(await signingIn).toBe(false)
    expect(store().user?.id).toBe(present)
    expect(store().error).toBeNull()
    // Gives undefined if nobody is signed in and "token-2" otherwise. In neither case may the late
    // "token-3" have been stored.
    expect(fakeSecureStorage.values.mobile_token).toBe(present && 'token-2')
    stop()
  })

  // What counts is the user and not the token: "token-2" has replaced "token-1", but the id is
  // still 1, so the response is wanted and "token-3" wins.
  test('succeeds if another browser tab signed in the same user meanwhile', async () => {
    const stop = syncAcrossTabs()
    await signIn()
    const { reply, answer } = later()
    serve({ [LOGIN]: reply })
    const signingIn = store().login('anna@x.pl', 'secret')
    await inAnotherTab('token-2', anna)
    answer({ json: { token: 'token-3', user: anna } })
    expect(await signingIn).toBe(true)
    expect(store().token).toBe('token-3')
    stop()
  })
})

test('a new user inherits neither token nor radar state nor favorites from the previous one', async () => {
  await signIn()
  await store().setRadarActive(true)
  fakeStorage.values['@brontavi_favorites'] = '[7]'
  const heard = jest.fn()
  const stop = onUserChange(heard)
  // On Android, removing one token may take longer than storing the next.
  const { remove } = secureStorage
  // Delays only the first removal, the one made when Anna's session ends. `remove` was taken
  // before the spy was set, so the mock calls the real function and not itself.
  jest.spyOn(secureStorage, 'remove').mockImplementationOnce(key => wait(1).then(() => remove(key)))
  await signIn(jan, 'token-2')
  // Longer than the delayed removal, so that one running too late would have deleted "token-2" by
  // now.
  await wait(2)
  expect(fakeSecureStorage.values.mobile_token).toBe('token-2')
  expect(store()).toMatchObject({ user: { id: 2 }, token: 'token-2', isRadarActive: false })
  expect(fakeStorage.values).not.toHaveProperty('@brontavi_radar_active')
  expect(fakeStorage.values).not.toHaveProperty('@brontavi_favorites')
  // The arguments are the new id and the previous one. A switch goes through null, because the old
  // user is signed out before the new one is set.
  expect(heard.mock.calls).toEqual([
    [null, 1],
    [2, null],
  ])
  stop()
})

test('a registration sends the full name and the normalized phone, and opens no session', async () => {
  serve({ 'POST /api/register': { status: 201, json: { user: anna } } })
  expect(await store().register('a@x.pl', 'secret', 'Anna', 'Nowak', '500 600 700', 'AGENT', ' Domy ')).toBe(true)
  expect(JSON.parse(fakeHttp.requests[0]!.body!)).toEqual({
    email: 'a@x.pl',
    password: 'secret',
    name: 'Anna Nowak',
    phone: '+48500600700',
    contactPhone: '+48500600700',
    role: 'AGENT',
    companyName: 'Domy',
  })
  expect(store().user).toBeNull()

  // An HTML page in place of JSON counts as a failure, even though no error status is given.
  serve({ 'POST /api/register': { text: '<html>' } })
  expect(await store().register('a@x.pl', 'secret', 'Anna', 'Nowak', '1', 'PRIVATE')).toBe(false)

  serve({ 'POST /api/register': { status: 409, json: { error: 'E-mail zajęty.' } } })
  expect(await store().register('a@x.pl', 'secret', 'Anna', 'Nowak', '1', 'PRIVATE', 'Domy')).toBe(false)
  // The company name is sent only for the role AGENT. For others it is undefined, and JSON leaves
  // out such fields.
  expect(JSON.parse(fakeHttp.requests[2]!.body!)).not.toHaveProperty('companyName')
  expect(store().error).toBe('E-mail zajęty.')
})

test('a passkey sign-in uses the last email address, and shows no error if cancelled', async () => {
  // The blank address passed below is trimmed to nothing, so the stored one is used in its place.
  fakeStorage.values['@brontavi_last_login_email'] = 'anna@x.pl'
  // Null stands for a cancelled prompt, which gives false but must not show an error.
  const login = jest.spyOn(PasskeyService, 'login').mockResolvedValueOnce(null)
  expect(await store().loginWithPasskey(' ')).toBe(false)
  expect(store()).toMatchObject({ user: null, error: null })

  login.mockResolvedValueOnce({ token: 'token-1', user: anna })
  expect(await store().loginWithPasskey()).toBe(true)
  expect(login).toHaveBeenLastCalledWith('anna@x.pl', expect.any(Function))
  expect(store()).toMatchObject({ user: { id: 1 }, token: 'token-1' })
  expect(fakeStorage.values).toMatchObject({ '@passkey_1': 'active', '@brontavi_passkey_user_id': '1' })
  // The spy would otherwise stay on the shared service for the tests that follow.
  login.mockRestore()
})

describe('the session of the last run', () => {
  // Empties the store but leaves the storage alone, which is what a new start of the app finds.
  const restart = () => useAuthStore.setState(useAuthStore.getInitialState())

  test('is restored, with the state of the radar', async () => {
    await signIn()
    await store().setRadarActive(true)
    restart()
    // `signIn` left `ME` offline, so this also shows that a session opens without a connection.
    await store().restoreSession()
    expect(store()).toMatchObject({ user: { id: 1 }, token: 'token-1', isRadarActive: true })
  })

  test.each([
    ['without a token', () => delete fakeSecureStorage.values.mobile_token],
    ['with a damaged user', () => (fakeStorage.values.user_data = '{')],
    ['from unreadable storage', () => (fakeStorage.isBroken = true)],
  ])("isn't restored %s", async (_case, damage) => {
    await signIn()
    restart()
    // Damaged only after the sign-in, which needs working storage to save the session.
    damage()
    await store().restoreSession()
    expect(store()).toMatchObject({ user: null, token: null })
  })

  test("is removed from storage if its token is gone, but not if the token can't be read", async () => {
    await signIn()
    restart()
    // A token that can't be read may still be there, so the stored user has to stay. Only a token
    // known to be missing lets it be removed.
    fakeSecureStorage.isBroken = true
    await store().restoreSession()
    expect(fakeStorage.values).toHaveProperty('user_data')
    fakeSecureStorage.isBroken = false
    delete fakeSecureStorage.values.mobile_token
    await store().restoreSession()
    expect(fakeStorage.values).toEqual({ '@brontavi_last_login_email': 'anna@x.pl' })
  })

  test("isn't restored if another user signs in meanwhile", async () => {
    await signIn()
    restart()
    // Not awaited: it has noted that nobody is signed in and is now reading the storage, so the
    // next line falls in between.
    const restoring = store().restoreSession()
    // The user is null after the restart, and spreading null adds nothing, so the new user is just
    // an id of 2.
    useAuthStore.setState({ token: 'token-2', user: { ...store().user!, id: 2 } })
    await restoring
    expect(store()).toMatchObject({ token: 'token-2', user: { id: 2 } })
  })
})

describe('signing out', () => {
  test('in another browser tab ends the session in this one, too', async () => {
    await signIn()
    const stop = syncAcrossTabs()
    fakeSecureStorage.values.mobile_token = undefined
    for (const tell of fakeSecureStorage.listeners) tell('mobile_token')
    await wait(0)
    expect(store()).toMatchObject({ user: null, token: null })
    stop()
  })

  test("doesn't happen when the same user signs in again in another tab", async () => {
    await signIn()
    const left = jest.fn()
    // `left` hears of a change of user, not of a new token, so it must stay silent here.
    const stops = [syncAcrossTabs(), onUserChange(left)]
    fakeSecureStorage.values.mobile_token = 'token-2'
    for (const tell of fakeSecureStorage.listeners) tell('mobile_token')
    await wait(0)
    expect(store()).toMatchObject({ user: { id: 1 }, token: 'token-2' })
    expect(left).not.toHaveBeenCalled()
    for (const stop of stops) stop()
  })

  test('removes all stored data but the last email address', async () => {
    await signIn({ ...anna, role: 'ADMIN' })
    await store().setRadarActive(true)

    await store().logout()
    // `logout` doesn't wait for the flags of verified phone and email to be written, so they get a
    // moment before the storage is compared.
    await wait(0)
    expect(store()).toMatchObject({ user: null, token: null, isRadarActive: false })
    expect(fakeSecureStorage.values).toEqual({})
    expect(fakeStorage.values).toEqual({ '@brontavi_last_login_email': 'anna@x.pl' })
  })

  test('while the token is being saved leaves no token on the device', async () => {
    const { set } = secureStorage
    let leaving: Promise<void> | undefined
    // The sign-out starts when the token is about to be written, and the write then takes a little
    // longer. If the removal didn't wait for it, the token would be left behind.
    jest.spyOn(secureStorage, 'set').mockImplementationOnce((...entry) => {
      leaving = store().logout()
      return wait(1).then(() => set(...entry))
    })
    await signIn()
    await leaving
    expect(store().user).toBeNull()
    expect(fakeSecureStorage.values).toEqual({})
  })

  test('during refreshUser drops its response', async () => {
    await signIn()
    const { reply, answer } = later()
    serve({ [ME]: reply })
    const refreshing = store().refreshUser()
    await store().logout()
    // The response is valid and arrives after the sign-out. Storing it would bring the user's name
    // and phone back to the device.
    answer({ json: { user: anna } })
    await refreshing
    expect(store().user).toBeNull()
    expect(fakeStorage.values.user_data).toBeUndefined()
  })

  test('and in as another user drops responses for the previous one', async () => {
    await signIn()
    const { reply, answer } = later()
    serve({ [ME]: reply })
    const refreshing = store().refreshUser()
    await store().logout()
    await signIn(jan, 'token-2')
    // Anna's response arrives in Jan's session, so a check that merely somebody is signed in
    // wouldn't be enough.
    answer({ json: { user: anna } })
    await refreshing
    expect(store().user?.id).toBe(2)
    expect([isSameUser(1), isSameUser(2), isSameUser(null)]).toEqual([false, true, false])
  })
})

// The first reply holds a complete user, but with status 401: the status decides, or id 2 would
// appear in the store.
test.each<Reply>([{ status: 401, json: { user: jan } }, { text: '<html>' }, { json: {} }, 'offline'])(
  'refreshUser changes nothing after the response %j',
  async reply => {
    await signIn()
    const { user, token } = store()
    serve({ [ME]: reply })
    await store().refreshUser()
    expect([store().user, store().token]).toEqual([user, token])
  },
)

test("refreshUser doesn't overwrite a change made during its request", async () => {
  await signIn()
  const { reply, answer } = later()
  serve({ [ME]: reply })
  const refreshing = store().refreshUser()
  // Changes the user while the response with the old name is pending, as a saved profile would.
  useAuthStore.setState(({ user }) => ({ user: { ...user!, lastName: 'Lis' } }))
  // The pending request keeps its old reply, and this one serves the next. The role AGENT occurs
  // only here, so finding it below proves that the user was fetched a second time.
  serve({ [ME]: { json: { user: { ...anna, name: 'Anna Lis', role: 'AGENT' } } } })
  answer({ json: { user: anna } })
  await refreshing
  expect(store().user).toMatchObject({ lastName: 'Lis', role: 'AGENT' })
})

test("onUserChange ignores changes of the same user's data", async () => {
  const listener = jest.fn()
  const leave = onUserChange(listener)
  await signIn()
  serve({ [ME]: { json: { user: { ...anna, name: 'Anna Lis' } } } })
  await store().refreshUser()
  await store().logout()
  // Unsubscribed before the second sign-in, which would otherwise add a third call to the list.
  leave()
  await signIn()
  expect(listener.mock.calls).toEqual([
    [1, null],
    [null, 1],
  ])
})
