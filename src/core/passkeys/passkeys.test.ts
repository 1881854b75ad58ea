/*
 * Runs the passkey flows from the service or the session store down to fake HTTP, device and
 * storage, so that requests, ceremonies and dialogs can be compared with what is expected. A test
 * sets `fakeHttp.answer` or `fakePasskeys.failure`, lets `settle` run the work with its timers,
 * then reads what the fakes recorded. The expected titles are the Polish texts, so a change of
 * wording there breaks these tests.
 */
import { fakeHttp, type RecordedRequest, type Reply } from '@/platform/http/fake'
import { fakePasskeys } from '@/platform/passkeys/fake'
import { fakeStorage } from '@/platform/storage/fake'
import { settings } from '@/settings'

import { showDialog } from '../dialog'
import { useAuthStore } from '../session'
import { normalizeUser } from '../user'
import { clearPasskeyLocalForUser, markPasskeyEnabledForUser, PasskeyService, shouldAutoPromptPasskeyOnLaunch } from '.'

// The automatic mock opens nothing and records its calls, which `alerts` and `alertText` read.
jest.mock('../dialog')

const domain = settings.passkeyDomain

beforeEach(() => {
  // Pauses between polls take no real time, but work that waits finishes only when `settle` runs
  // the timers.
  jest.useFakeTimers()
  // The store is shared by the whole module, so a user set by one test would otherwise stay signed
  // in for the next.
  useAuthStore.setState(useAuthStore.getInitialState())
  jest.mocked(showDialog).mockReset()
  jest.spyOn(console, 'warn').mockReset()
})

const alerts = () => jest.mocked(showDialog).mock.calls.map(([{ title }]) => title)
const alertText = () => jest.mocked(showDialog).mock.calls[0]![0].text

/**
 * Keeps what follows `/api/`, with the query, such as "GET passkey/status?userId=7". The keys
 * given to `serve` must have this form.
 */
const pathOf = ({ method, url }: RecordedRequest) => `${method} ${url.replace(/^.*\/api\//, '')}`
const paths = () => fakeHttp.requests.map(pathOf)
/**
 * A request without a body yields undefined, so that the indexes still match those of
 * `fakeHttp.requests`.
 */
const bodies = () => fakeHttp.requests.map(({ body }) => (body ? JSON.parse(body) : undefined))

/** Sets the reply for each path. All other paths answer 404. */
const serve = (replies: Record<string, Reply>) => {
  fakeHttp.answer = request => replies[pathOf(request)] ?? { status: 404 }
}

async function settle<Result>(work: Promise<Result>) {
  // Marks a rejection as handled while the timers run; otherwise it could be reported before the
  // caller awaits it. The caller still receives it from the returned promise.
  void work.catch(() => {})
  await jest.runAllTimersAsync()
  return work
}

describe('signing in with a passkey', () => {
  const start = { json: { sessionId: 's1', publicKey: { challenge: 'c', rp: { id: ' Example.COM ' } } } }
  // The order of the requests if every start fails: both API paths, then both again in reverse.
  const startPaths = [
    'POST mobile/v1/passkeys/auth-options',
    'POST passkey/login/start',
    'POST passkey/login/start',
    'POST mobile/v1/passkeys/auth-options',
  ]

  test('can start under one API path and finish under the other', async () => {
    // Each entry lacks one field. The one without a type is passed on as "public-key", and the one
    // without an id is left out.
    const credentials = [{ id: 'a' }, { type: 'public-key' }]
    serve({
      'POST passkey/login/start': {
        json: { success: true, sessionId: 's1', challenge: 'c', allowCredentials: credentials },
      },
      'POST passkey/login/finish': { json: { success: true } },
      'POST mobile/v1/passkeys/auth-verify': { json: { token: 't', user: { id: 1 } } },
    })
    expect(await settle(PasskeyService.login(' Anna@X.pl '))).toMatchObject({ token: 't' })
    expect(fakePasskeys.asked).toEqual([
      { challenge: 'c', rpId: domain, allowCredentials: [{ type: 'public-key', id: 'a', transports: undefined }] },
    ])
    expect(bodies()[0]).toEqual({ email: 'anna@x.pl' })
    // The fourth request is the second attempt to finish: `login/finish` reported success but sent
    // no token, so the other path was asked.
    expect(bodies()[3]).toMatchObject({ id: 'credential-1', sessionId: 's1' })
    expect(alerts()).toEqual([])
  })

  test('reports an account without a passkey only after trying without the email, too', async () => {
    // Requests with an email have a body and get the telling refusal; those without get a 500. The
    // dialog must still name the first cause, although the 500 came last.
    fakeHttp.answer = ({ body }) =>
      body ? { status: 404, json: { error_code: 'PASSKEY_NOT_REGISTERED' } } : { status: 500 }
    expect(await settle(PasskeyService.login('Anna@x.pl '))).toBeNull()
    expect(paths()).toEqual(startPaths)
    expect(alerts()).toEqual(['Brak Passkey na koncie'])
    // The dialog shows the address trimmed but with its capitals, unlike the lowercase one that is
    // sent to the service.
    expect(alertText()).toMatch(/^E-mail: Anna@x\.pl\. Na tym koncie/)
  })

  // Each row holds the reply to the start request, the failure of the device and the expected
  // titles. With null the device succeeds, so the bare 200 at the finish is what fails.
  test.each<[string, Reply, typeof fakePasskeys.failure, string[]]>([
    ['no passkey on this phone', start, 'noCredential', ['Brak klucza na tym iPhone']],
    ['no screen lock', start, 'notEnrolled', ['Face ID/Touch ID wyłączone']],
    ['another domain', start, 'wrongDomain', ['Błąd konfiguracji Passkey']],
    ['an unknown failure', start, 'unknown', ['Logowanie Face ID nie powiodło się']],
    ['a cancelled ceremony (none)', start, 'cancelled', []],
    ['a refusal without a reason', start, null, ['Chwilowy problem serwera']],
    ['no connection', 'offline', null, ['Brak połączenia']],
  ])('shows the right dialog in case of %s', async (_case, startReply, failure, expected) => {
    fakePasskeys.failure = failure
    // Only the start requests get the row's reply. The finishing ones get a 200 without a token.
    fakeHttp.answer = ({ url }) => (/start|options/.test(url) ? startReply : { status: 200 })
    expect(await settle(PasskeyService.login(null))).toBeNull()
    expect(alerts()).toEqual(expected)
  })
})

describe('a dropped passkey sign-in', () => {
  // Changed while a request is being answered, and read by the callback given to
  // `loginWithPasskey`.
  let isWanted: boolean
  const giveUp = () => void (isWanted = false)
  const signInByPassword = () => useAuthStore.setState({ user: normalizeUser({ id: 8 }), token: 'token-8' })

  // Each row names the request during which the sign-in is dropped, how often the device was asked
  // by then, and the token that must remain in the store.
  test.each([
    ["the user gives up before the device's dialog", /start|options/, giveUp, 0, null],
    ["the user signs in by password before the device's dialog", /start|options/, signInByPassword, 0, 'token-8'],
    ['the user gives up before the token arrives', /finish|verify/, giveUp, 1, null],
    ['the user signs in by password before the token arrives', /finish|verify/, signInByPassword, 1, 'token-8'],
  ])('has no effect and shows no dialog if %s', async (_case, path, drop, dialogs, token) => {
    isWanted = true
    fakeHttp.answer = ({ url }) => {
      if (path.test(url)) drop()
      // One reply serves both steps: the challenge for the start, the token for the finish. The
      // token "late" must not reach the store.
      return { json: { sessionId: 's1', publicKey: { challenge: 'c' }, token: 'late', user: { id: 1 } } }
    }
    expect(await settle(useAuthStore.getState().loginWithPasskey('a@x.pl', () => isWanted))).toBe(false)
    expect(fakePasskeys.asked).toHaveLength(dialogs)
    expect(useAuthStore.getState().token).toBe(token)
    expect(alerts()).toEqual([])
  })
})

describe('adding a passkey', () => {
  // `hint` stands for a field that must be kept, and `residentKey` for one that must be replaced.
  const optionsFor = (rpId?: string): Reply => ({
    json: { publicKey: { challenge: 'c', rp: { id: rpId }, authenticatorSelection: { hint: 1, residentKey: 'no' } } },
  })

  test('succeeds if any endpoint accepts the credential', async () => {
    // A subdomain in capitals is accepted, because the id is lowercased before it is compared.
    serve({
      'POST passkey/register/start': optionsFor(` App.${domain.toUpperCase()}`),
      'POST passkey/register/finish': { json: { success: false } },
      'POST mobile/v1/passkeys/register-verify': { json: { success: true } },
    })
    expect(await settle(PasskeyService.register('bearer abc', '7', 'a@x.pl'))).toBe(true)
    // All three requests carry the header in its normalized form, although the token was given
    // with a lowercase "bearer".
    expect(fakeHttp.requests.map(({ headers }) => headers.Authorization)).toEqual(Array(3).fill('Bearer abc'))
    expect(bodies()[2]).toEqual({ userId: '7', credential: fakePasskeys.credential })
    expect(fakePasskeys.created[0]!.authenticatorSelection).toEqual({
      hint: 1,
      authenticatorAttachment: 'platform',
      residentKey: 'required',
      requireResidentKey: true,
      userVerification: 'required',
    })
  })

  const refused = (status: number, json?: object): Reply => ({ status, json })

  // The first two rows fail on the domain id: one is missing, the other ends with the right domain
  // but without a dot before it. The rest are refusals by the service.
  test.each<[Reply, string]>([
    [optionsFor(), 'Błąd konfiguracji Passkey'],
    [optionsFor(`evil${domain}`), 'Błąd konfiguracji domeny'],
    [refused(409), 'Passkey już aktywny'],
    [refused(401), 'Sesja wygasła'],
    [refused(422), 'Nie udało się dodać klucza'],
    [refused(503), 'Chwilowy problem serwera'],
    [refused(400, { user_message: 'Nie teraz' }), 'Nie udało się dodać klucza'],
  ])('the response %j leads to the dialog "%s" and to no ceremony', async (reply, title) => {
    fakeHttp.answer = () => reply
    expect(await settle(PasskeyService.register('abc', '7', 'a@x.pl'))).toBe(false)
    expect(alerts()).toEqual([title])
    expect(fakePasskeys.created).toEqual([])
  })
})

test('a failed registration shows no dialog after another user has signed in', async () => {
  // The other user signs in while the request is under way, so the check made at the start of the
  // ceremony reports a change.
  fakeHttp.answer = () => {
    useAuthStore.setState({ user: normalizeUser({ id: 8 }), token: 'abc' })
    return { status: 500 }
  }
  expect(await settle(PasskeyService.register('old', '7', 'a@x.pl'))).toBe(false)
  expect(alerts()).toEqual([])
})

test("shows a dialog and sends nothing if the device doesn't support passkeys", async () => {
  fakePasskeys.isSupported = false
  // No `settle` is needed: the check for support ends the ceremony before any request or timer.
  expect(await PasskeyService.login('a@x.pl')).toBeNull()
  expect(await PasskeyService.register('abc', '7', 'a@x.pl')).toBe(false)
  expect(alerts()).toEqual(['Niedostępne', 'Niedostępne'])
  expect(fakeHttp.requests).toEqual([])
})

describe('checking whether the account has a passkey', () => {
  // The number is how many endpoints were asked, as the first usable answer ends the search. An
  // empty list is such an answer and means false; four 404s mean null.
  test.each<[Record<string, Reply>, boolean | null, number]>([
    [{ 'GET mobile/v1/passkeys': { json: [] } }, false, 1],
    [{ 'GET mobile/v1/passkeys/list': { json: { items: [{}] } } }, true, 2],
    [{ 'GET mobile/v1/passkeys/status?userId=7': { json: { has_passkey: true } } }, true, 3],
    [{ 'GET passkey/status?userId=7': { json: { data: { hasPasskey: false } } } }, false, 4],
    [{}, null, 4],
  ])('the responses %j result in %p', async (replies, expected, requests) => {
    serve(replies)
    expect(await settle(PasskeyService.fetchHasPasskey('abc', '7'))).toBe(expected)
    expect(fakeHttp.requests).toHaveLength(requests)
  })

  // Each entry answers one round of polling, and null makes the whole round fail. After six rounds
  // the last one decides between "still" and "unknown".
  test.each([
    [[true, true, false], 'gone', 3],
    [[null, true, true, true, true, true], 'still', 6],
    [[true, true, true, true, true, null], 'unknown', 6],
  ])('polling after a removal: the responses %j result in "%s"', async (answers, expected, reads) => {
    let read = -1
    fakeHttp.answer = ({ url }) => {
      // Only the first endpoint of a round ends like this, so `read` counts rounds and not
      // requests.
      if (url.endsWith('passkeys')) read += 1
      const hasPasskey = answers[read]
      return hasPasskey === null ? { status: 500 } : { json: hasPasskey ? [{}] : [] }
    }
    expect(await settle(PasskeyService.confirmPasskeyRemoved('abc', '7'))).toBe(expected)
    expect(read + 1).toBe(reads)
  })
})

describe('removing a passkey', () => {
  // A plain 200 proves nothing, a count must be at least 1, and `success: false` outweighs such a
  // count.
  test.each<[Reply, boolean]>([
    [{ status: 204 }, true],
    [{ json: { success: true } }, true],
    [{ json: { deletedCount: 2 } }, true],
    [{ json: { hasPasskey: false } }, true],
    [{ json: { removed: 0 } }, false],
    [{ json: { success: false, removed: 1 } }, false],
    [{}, false],
    [{ status: 404, json: { hasPasskey: false } }, false],
  ])('the response %j confirms the removal: %p', async (reply, isDone) => {
    fakeHttp.answer = () => reply
    expect(await settle(PasskeyService.revoke('abc', '7'))).toMatchObject({ ok: isDone })
    // Without a confirmation all eight endpoints are tried.
    expect(fakeHttp.requests).toHaveLength(isDone ? 1 : 8)
  })

  test("fails with the service's last message, or with one about the missing session", async () => {
    // The message names the method, and the last endpoint uses DELETE, so "No DELETE" shows that
    // the last refusal is kept.
    fakeHttp.answer = ({ method }) => ({ status: 400, json: { message: `No ${method}` } })
    expect(await settle(PasskeyService.revoke('abc', '7'))).toMatchObject({ ok: false, text: 'No DELETE' })
    expect(await PasskeyService.revoke(null, '7')).toMatchObject({ text: expect.stringMatching('Brak aktywnej sesji') })
  })
})

test('offers a passkey at launch only if the last user of the device has one', async () => {
  const offer = () => shouldAutoPromptPasskeyOnLaunch()
  await markPasskeyEnabledForUser(7)
  // The flag is set, but no email address of an earlier sign-in is stored yet.
  expect(await offer()).toEqual({ shouldPrompt: false, email: '' })
  fakeStorage.values['@brontavi_last_login_email'] = ' A@x.pl'
  expect(await offer()).toEqual({ shouldPrompt: true, email: 'a@x.pl' })
  fakePasskeys.isSupported = false
  // The address is empty too, because it isn't read on a device without support.
  expect(await offer()).toEqual({ shouldPrompt: false, email: '' })
  fakePasskeys.isSupported = true
  // The last user is cleared whatever id is given, but user 7 keeps the flag.
  await clearPasskeyLocalForUser(8)
  // The address outlives the clearing; only the record of who has the passkey is gone.
  expect(await offer()).toEqual({ shouldPrompt: false, email: 'a@x.pl' })
  expect(fakeStorage.values['@passkey_7']).toBe('active')
})
