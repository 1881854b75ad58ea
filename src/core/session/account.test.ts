/*
 * Runs the account operations of the auth store against faked HTTP and storage. Before each test
 * the store is reset and Anna is signed in. A test sets fakeHttp.answer, calls an operation and
 * compares its result with the recorded requests, the user in the store and what is left on the
 * device. The error texts are compared word for word, because the operations return them ready for
 * display.
 */
import { fakeHttp, type RecordedRequest, type Reply } from '@/platform/http/fake'
import { fakeSecureStorage } from '@/platform/secureStorage/fake'
import { fakeStorage } from '@/platform/storage/fake'

import { normalizeUser } from '../user'
import { type AccountActionResult, useAuthStore } from '.'

/**
 * Reads the state anew at each call, so an assertion after an operation sees its effect.
 */
const store = () => useAuthStore.getState()
const anna = { id: 1, name: 'Anna Nowak', email: 'Anna@x.pl', phone: '+48500600700' }

/**
 * Shortens paths below the mobile prefix, as in "PATCH user/me". Others keep their leading slash,
 * as in "POST /api/passkey/revoke".
 */
const pathOf = ({ method, url }: RecordedRequest) => `${method} ${new URL(url).pathname.replace('/api/mobile/v1/', '')}`
const paths = () => fakeHttp.requests.map(pathOf)
/**
 * Gives undefined for a request without a body, so the indexes match those of paths().
 */
const sent = () => fakeHttp.requests.map(({ body }) => (body ? JSON.parse(body) : undefined))

/**
 * Writes to the store directly: no request is sent and nothing is saved on the device.
 */
const signIn = (record: object = anna, token = 'token-1') =>
  useAuthStore.setState({ token, user: normalizeUser(record) })

beforeEach(() => {
  // The store is shared by the tests of this file. The reset has to come before signIn, or it
  // would remove the user again.
  useAuthStore.setState(useAuthStore.getInitialState())
  signIn()
  // Unless a test sets another answer, the service knows none of the addresses.
  fakeHttp.answer = () => ({ status: 404, json: { error: 'Nie ma.' } })
})

const NO_SESSION = { ok: false, error: 'Brak aktywnej sesji.' }
const OFFLINE = { ok: false, error: 'Brak połączenia z serwerem. Spróbuj ponownie.' }

/**
 * These are functions because each operation has to start after beforeEach has signed Anna in, and
 * is run twice.
 */
const operations: [string, () => Promise<AccountActionResult>][] = [
  ['changing the name', () => store().updateProfileBasics({ firstName: 'Ewa', lastName: 'Lis' })],
  ['deleting the account', () => store().deleteAccount('secret')],
  ['requesting a new email address', () => store().requestProfileEmailChange('b@x.pl')],
  ['confirming a new email address', () => store().confirmProfileEmailChange('b@x.pl', '123456')],
  ['requesting a code for the current email address', () => store().sendCurrentEmailVerification()],
  ['confirming the current email address', () => store().confirmCurrentEmailVerification('123456')],
]

test.each(operations)('%s fails without a connection or a session', async (_name, operate) => {
  fakeHttp.answer = () => 'offline'
  // After a lost response, an operation may look with GET requests whether the change was made
  // after all. Those don't count as changes.
  const changes = () => fakeHttp.requests.filter(({ method }) => method !== 'GET')
  expect(await operate()).toEqual(OFFLINE)
  // Losing the connection must not lead on to the next address: the first request may have reached
  // the service.
  expect(changes()).toHaveLength(1)
  expect(fakeHttp.requests[0]!.headers).toMatchObject({
    Authorization: 'Bearer token-1',
    'x-access-token': 'token-1',
    'auth-token': 'token-1',
  })
  useAuthStore.setState({ user: null, token: null })
  expect(await operate()).toEqual(NO_SESSION)
  // Still the one from before: without a session nothing is sent.
  expect(changes()).toHaveLength(1)
})

// Each input breaks one rule that is checked on the device. The code ' 123 ' has five characters,
// but three after trimming, and four are needed.
test.each<[string, () => Promise<AccountActionResult>, string]>([
  [
    'a first name without a last name',
    () => store().updateProfileBasics({ firstName: 'Ewa' }),
    'Brak zmian do zapisu.',
  ],
  [
    'a phone without a country code',
    () => store().updateProfileBasics({ phone: '500600700' }),
    'Podaj prawidłowy numer telefonu (z kodem kraju).',
  ],
  [
    "a phone of a country that isn't allowed",
    () => store().updateProfileBasics({ phone: '+7 912 345 67 89' }),
    'Ten kraj nie jest dostępny przy numerze telefonu w aplikacji.',
  ],
  ['a blank password', () => store().deleteAccount('  '), 'Hasło jest wymagane.'],
  ['an invalid email address', () => store().requestProfileEmailChange('b'), 'Podaj poprawny adres e-mail.'],
  [
    'a short code for a new email address',
    () => store().confirmProfileEmailChange('b@x.pl', ' 123 '),
    'Podaj nowy e-mail i kod z wiadomości.',
  ],
  [
    'a short code for the current email address',
    () => store().confirmCurrentEmailVerification('123'),
    'Wpisz kod z wiadomości.',
  ],
])('refuses %s before any request', async (_case, operate, error) => {
  expect(await operate()).toEqual({ ok: false, error })
  expect(fakeHttp.requests).toEqual([])
})

describe('name and phone', () => {
  test('are saved through the first endpoint that the service knows', async () => {
    // PATCH user/me isn't listed and gets 404, PATCH user/profile gets 405. Both mean that the
    // next address is tried, until PUT user/me accepts the change.
    const reply: Record<string, Reply> = {
      'PATCH user/profile': { status: 405 },
      'PUT user/me': { json: { user: { ...anna, name: 'Ewa Lis' } } },
    }
    fakeHttp.answer = request => reply[pathOf(request)] ?? { status: 404 }
    expect(await store().updateProfileBasics({ firstName: ' Ewa', lastName: 'Lis ' })).toEqual({ ok: true })
    expect(paths()).toEqual(['PATCH user/me', 'PATCH user/profile', 'PUT user/me'])
    expect(sent()[2]).toEqual({ firstName: 'Ewa', lastName: 'Lis', name: 'Ewa Lis' })
    // The reply has only the full name changed, so the first name in the store is derived from it.
    expect(store().user?.firstName).toBe('Ewa')
    expect(JSON.parse(fakeStorage.values.user_data!).firstName).toBe('Ewa')
  })

  // The first response has no user. The second has one with nothing but a name, which isn't enough
  // for a user either.
  test.each([[{}], [{ user: { name: 'Ewa Lis' } }]])('are refetched after the incomplete response %j', async json => {
    // The first answer is for the change, the second for the refetch.
    const answers: Reply[] = [{ json }, { json: { user: { ...anna, name: 'Ewa Lis' } } }]
    fakeHttp.answer = () => answers.shift() ?? 'offline'
    await store().updateProfileBasics({ firstName: 'Ewa', lastName: 'Lis' })
    expect(store().user).toMatchObject({ firstName: 'Ewa', email: anna.email })
  })

  test('count as saved after a lost response if the service has them', async () => {
    // The answer reads this variable at each request, so changing it below changes what the
    // service reports.
    let user: object = anna
    fakeHttp.answer = ({ method }) => (method === 'GET' ? { json: { user } } : 'offline')
    const name = { firstName: 'Ewa', lastName: 'Lis' }
    // The lookup after the lost response still finds the old name, so the failure stands. The
    // second attempt finds the new one and succeeds, though its own response is lost as well.
    expect(await store().updateProfileBasics(name)).toEqual(OFFLINE)
    user = { ...anna, name: 'Ewa Lis' }
    expect(await store().updateProfileBasics(name)).toEqual({ ok: true })
    expect(store().user).toMatchObject(name)
  })

  test('a new number has to be verified again', async () => {
    // Left from the verification of the old number. If it stayed, this device would go on vouching
    // for a number that nobody has confirmed.
    fakeStorage.values['@brontavi_phone_verified_1'] = '1'
    const user = { ...anna, phone: '+48501600700', phoneVerified: false }
    fakeHttp.answer = () => ({ json: { user } })
    expect(await store().updateProfileBasics({ phone: '+48 501 600 700' })).toEqual({ ok: true })
    // The number goes out without blanks and under two field names, while the store keeps it with
    // blanks for display.
    expect(sent()).toEqual([{ phone: '+48501600700', contactPhone: '+48501600700' }])
    expect(store().user).toMatchObject({ phone: '+48 501 600 700', isVerifiedPhone: false })
    expect(fakeStorage.values).not.toHaveProperty('@brontavi_phone_verified_1')
  })

  // The name alone would be valid, but the change is refused as a whole, so nothing is saved by
  // halves.
  test("a verified number can't be changed, not even together with the name", async () => {
    signIn({ ...anna, phoneVerified: true })
    const changes = { firstName: 'Ewa', lastName: 'Lis', phone: '+48501600700' }
    expect(await store().updateProfileBasics(changes)).toMatchObject({ ok: false })
    expect(fakeHttp.requests).toEqual([])
  })
})

describe('deleting the account', () => {
  // Shows the order in which a message is chosen: the service's own text comes first, where a
  // blank error gives way to message. Without a text, 403 has its own explanation, and other
  // statuses are put into a general one. A reply of success: false counts as a failure despite its
  // good status.
  test.each<[Reply, string]>([
    [
      { status: 403 },
      'To konto nie ma hasła w systemie (np. tylko Passkey) albo jest kontem administratora — ustaw hasło albo skontaktuj się z pomocą Brontavi.',
    ],
    [{ status: 403, json: { error: ' ', message: 'Nie wolno.' } }, 'Nie wolno.'],
    [{ status: 418 }, 'Serwer odrzucił żądanie (418).'],
    [{ json: { success: false } }, 'Operacja nie powiodła się.'],
  ])('fails and keeps the session after the response %j', async (reply, error) => {
    fakeHttp.answer = () => reply
    expect(await store().deleteAccount('secret')).toEqual({ ok: false, error })
    expect(store().user?.id).toBe(1)
  })

  const fillDevice = () => {
    fakeSecureStorage.values = { mobile_token: 'token-1' }
    fakeStorage.values = { user_data: '{}', '@passkey_1': 'active', '@brontavi_favorites': '[]' }
  }

  test("sends the password as typed and removes the user's data from the device", async () => {
    fillDevice()
    fakeHttp.answer = () => ({ status: 204 })
    expect(await store().deleteAccount(' secret ')).toEqual({ ok: true })
    // Blanks may belong to a password, so it isn't trimmed, although one made of blanks alone is
    // refused.
    expect(sent()[0]).toEqual({ password: ' secret ' })
    // The passkey is revoked after the deletion, not before: a failed deletion must leave it
    // usable.
    expect(paths()[1]).toBe('POST /api/passkey/revoke')
    expect(store().user).toBeNull()
    expect([fakeSecureStorage.values, fakeStorage.values]).toEqual([{}, {}])
  })

  const gone = { status: 401 }
  const unknown = { status: 404 }
  // The three replies are for the deletion, the check of the session and the public profile. Only
  // a 401 for the session together with a 404 for the profile proves that the account is gone. In
  // the third case the profile gives 401, in the fourth the session gives 404, so neither is
  // proof.
  test.each<[string, Reply, Reply, Reply, boolean]>([
    ['the account is gone', 'offline', gone, unknown, true],
    ['only the session has ended', 'offline', gone, { json: { user: anna } }, false],
    ['a gateway responds 401 to every request', gone, gone, gone, false],
    ['a gateway responds 404 to every check', 'offline', unknown, unknown, false],
  ])(
    'checks after a failure whether the account still exists: %s',
    async (_case, deletion, session, profile, isDone) => {
      fillDevice()
      fakeHttp.answer = request =>
        ({ 'DELETE user/me': deletion, 'GET auth': session, 'GET /api/users/1/public': profile })[pathOf(request)] ??
        unknown
      expect(await store().deleteAccount('secret')).toMatchObject({ ok: isDone })
      expect(store().user?.id).toBe(isDone ? undefined : 1)
    },
  )

  test("doesn't sign out another user who has signed in before the response", async () => {
    fillDevice()
    // The other user signs in while the deletion is still under way.
    fakeHttp.answer = () => {
      signIn({ id: 2 }, 'token-2')
      return { status: 204 }
    }
    await store().deleteAccount('secret')
    expect(store()).toMatchObject({ user: { id: 2 }, token: 'token-2' })
    expect(Object.keys(fakeStorage.values)).toEqual(['user_data', '@brontavi_favorites'])
  })
})

describe('the email address', () => {
  // The 404 replies carry the text 'Nie ma.', but the message about the missing endpoint takes
  // precedence over it.
  test("can't be changed if the service has no endpoint for it, and the error says so", async () => {
    expect(await store().requestProfileEmailChange('B@x.pl ')).toEqual({
      ok: false,
      error:
        'Wysłanie kodu nie powiodło się — backend musi udostępnić endpoint zmiany e-mail (np. POST /api/mobile/v1/user/me/email-change/request).',
    })
    // Three addresses are tried in turn, each with its own form of body. The address is trimmed
    // and in lower case in each.
    expect(sent()).toEqual([{ newEmail: 'b@x.pl' }, { action: 'request', newEmail: 'b@x.pl' }, { email: 'b@x.pl' }])
  })

  test('counts as verified on this device after a confirmed change', async () => {
    fakeHttp.answer = () => ({ json: { user: { ...anna, email: 'b@x.pl', emailVerified: true } } })
    expect(await store().confirmProfileEmailChange('b@x.pl', ' 123456 ')).toEqual({ ok: true })
    expect(store().user).toMatchObject({ email: 'b@x.pl', isEmailVerified: true })
    expect(fakeStorage.values['@brontavi_email_verified_1']).toBe('1')
  })

  // The refusals at the end speak of verification without saying that it's done. In 'Adres nie
  // jest potwierdzony' the "nie" separates the noun from the verb, so the pattern doesn't match.
  test.each([
    ['E-mail jest już potwierdzony.', true],
    ['This e-mail is already verified', true],
    ['The address has already been confirmed.', true],
    ['EMAIL_ALREADY_VERIFIED', true],
    ['The address is verified', true],
    ['Adres jest potwierdzony', true],
    ['Adres nie jest potwierdzony', false],
    ['Verification failed', false],
    ['Nie udało się potwierdzić adresu', false],
    ['Kod został już użyty. Poproś o nowy, aby potwierdzić adres.', false],
  ])('counts as verified after the refusal "%s": %p', async (error, isConfirmed) => {
    fakeHttp.answer = () => ({ status: 400, json: { error } })
    expect(await store().confirmCurrentEmailVerification('123456')).toEqual(
      isConfirmed ? { ok: true } : { ok: false, error },
    )
    expect(store().user?.isEmailVerified).toBe(isConfirmed)

    // Makes the user in the store unverified again, so that the second operation starts like the
    // first. The flag on the device stays.
    signIn()
    // The same refusal is a success when confirming, but an error when asking for a code, because
    // no code will come. alreadyVerified lets the caller tell the two apart.
    expect(await store().sendCurrentEmailVerification()).toEqual(
      isConfirmed ? { ok: false, error: 'E-mail jest już potwierdzony.', alreadyVerified: true } : { ok: false, error },
    )
    expect(fakeStorage.values['@brontavi_email_verified_1']).toBe(isConfirmed ? '1' : undefined)
  })
})

// An address on the service or the web is taken as it is, whatever the case of its scheme. Only
// image data has to be uploaded.
test.each([
  ['/uploads/a.jpg', 0],
  ['HTTPS://x.pl/a.jpg', 0],
  ['data:image/png;base64,AA', 1],
])('the avatar %s shows at once and is uploaded %i times', async (avatar, calls) => {
  // Even a failed upload leaves the chosen picture in the store.
  fakeHttp.answer = () => 'offline'
  await store().updateAvatar(` ${avatar} `)
  expect(store().user).toMatchObject({ avatar, image: avatar })
  expect(paths()).toEqual(Array(calls).fill('POST user/avatar'))
})
