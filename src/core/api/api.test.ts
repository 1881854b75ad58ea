import { fakeHttp, type RecordedRequest, type Reply } from '@/platform/http/fake'

import { API_URL, type Failure, failureText, request, type Request } from '.'

const PATH = '/api/offers'
const patiently = (call: Request<unknown> = {}) => request(PATH, { hasRetries: true, ...call })

beforeEach(() => jest.useFakeTimers())

const roads = () => fakeHttp.requests.map(({ via }) => via)

/** Runs all timers, then returns the result of the call in one string. */
async function outcome(call: ReturnType<typeof request>) {
  await jest.runAllTimersAsync()
  const result = await call
  return result.ok ? 'ok' : `${result.kind} ${result.status}`
}

describe('responses', () => {
  test.each<[Reply, string, Partial<Failure>?]>([
    ['offline', 'offline 0'],
    ['timeout', 'timeout 0'],
    [{ status: 204 }, 'ok'],
    [{ text: '{"offers":[{"id":1},{"i' }, 'offline 200'],
    [{ text: '' }, 'offline 200'],
    [{ text: '<html>' }, 'broken 200'],
    [{ status: 401, json: { message: 'Zaloguj się.' } }, 'signedOut 401', { text: 'Zaloguj się.' }],
    [{ status: 404 }, 'unknownPath 404', { text: undefined, data: '' }],
    [
      { status: 409, json: { error: 'CONFLICT', message: ' Zajęte. ' } },
      'refused 409',
      { code: 'CONFLICT', text: 'Zajęte.' },
    ],
    [{ status: 422, json: { error: ' ', error_code: 'VALIDATION' } }, 'refused 422', { code: 'VALIDATION' }],
    [{ json: { success: false, error: 'Nie teraz.' } }, 'refused 200', { text: 'Nie teraz.' }],
    [{ status: 502, text: '<html>' }, 'broken 502', { data: '<html>' }],
    [{ status: 500, json: { error: 'Internal Server Error' } }, 'broken 500', { text: undefined }],
  ])('the response %j has the kind and status "%s"', async (reply, expected, failure = {}) => {
    fakeHttp.answer = () => reply
    const call = request(PATH, { token: 'abc' })
    expect(await outcome(call)).toBe(expected)
    expect(await call).toMatchObject(failure)
  })

  test('returns what the reader returns, even 0, unless the response is HTML', async () => {
    const read = (data: unknown) => (Array.isArray(data) ? data.length : null)
    fakeHttp.answer = () => ({ json: [] })
    expect(await request(PATH, { read })).toEqual({ ok: true, value: 0 })
    fakeHttp.answer = () => ({ text: '<html>' })
    expect(await outcome(request(PATH, { read }))).toBe('broken 200')
  })

  test("failureText prefers the service's message to the default, unless the device is offline", () => {
    const told = (failure: Partial<Failure>) =>
      failureText({ kind: 'refused', status: 400, ...failure }, 'Nie udało się zapisać.')
    expect(told({})).toBe('Nie udało się zapisać.')
    expect(told({ text: 'Za późno.' })).toBe('Za późno.')
    expect(told({ kind: 'offline', text: 'Za późno.' })).toMatch(/^Brak połączenia/)
  })
})

test('sends the token, the language and the body, as JSON or as a form', async () => {
  await request(PATH, { method: 'POST', token: 'abc', body: { a: 1 } })
  const parts = [{ name: 'a', value: '1' }]
  await request(PATH, { token: 'abc', form: parts })
  const common = { url: API_URL + PATH, method: 'POST' }
  const headers = { Authorization: 'Bearer abc', 'Accept-Language': 'pl' }
  expect(fakeHttp.requests).toEqual([
    {
      ...common,
      via: 'fetch',
      headers: { ...headers, 'Content-Type': 'application/json' },
      body: '{"a":1}',
    },
    { ...common, via: 'upload', headers, parts },
  ])

  await request(PATH, { origin: 'https://example.com' })
  expect(fakeHttp.requests.at(-1)!.headers).toEqual({})
})

test('ends a call that times out or is aborted', async () => {
  fakeHttp.answer = () => new Promise(() => {})
  expect(await outcome(request(PATH))).toBe('timeout 0')
  const caller = new AbortController()
  const call = request(PATH, { signal: caller.signal })
  caller.abort()
  expect(await call).toMatchObject({ kind: 'offline' })
})

describe('with several endpoints', () => {
  test.each([
    [[404, 405, 200], false, 'ok', 3],
    [[404, 400, 200], false, 'refused 400', 2],
    [[405, 404, 404], false, 'unknownPath 404', 3],
    [[400, 500, 200], true, 'ok', 3],
  ])(
    'the statuses %j with triesAllEndpoints %p result in "%s"',
    async (statuses, triesAllEndpoints, expected, calls) => {
      fakeHttp.answer = ({ url }) => ({ status: statuses[Number(url.at(-1))], json: {} })
      expect(await outcome(request([{ path: '/0' }, { path: '/1' }, { path: '/2' }], { triesAllEndpoints }))).toBe(
        expected,
      )
      expect(fakeHttp.requests).toHaveLength(calls)
    },
  )
})

describe('with hasRetries', () => {
  test.each<[Partial<Record<RecordedRequest['via'], Reply>>, string, string[]]>([
    [{ download: { status: 404 } }, 'unknownPath 404', ['download']],
    [{ fetch: { json: {} } }, 'ok', ['download', 'fetch']],
    [{ download: 'timeout', requestRaw: { status: 500 } }, 'broken 500', ['download', 'fetch', 'requestRaw']],
    [{}, 'offline 0', ['download', 'fetch', 'requestRaw']],
    [{ requestRaw: 'timeout' }, 'timeout 0', ['download', 'fetch', 'requestRaw']],
  ])('a GET tries three transports until one responds: %j results in "%s"', async (replies, expected, tried) => {
    fakeHttp.answer = ({ via }) => replies[via] ?? 'offline'
    expect(await outcome(patiently())).toBe(expected)
    expect(roads()).toEqual(tried)
  })

  test('other methods are sent up to three times, with growing delays, until a response arrives', async () => {
    const sentAt: number[] = []
    fakeHttp.answer = () => (sentAt.push(Date.now()) < 3 ? 'offline' : { status: 500 })
    expect(await outcome(patiently({ method: 'POST' }))).toBe('broken 500')
    expect(sentAt.map(time => time - sentAt[0]!)).toEqual([0, 400, 1200])

    fakeHttp.answer = () => 'offline'
    expect(await outcome(patiently({ method: 'DELETE' }))).toBe('offline 0')
    expect(roads()).toHaveLength(6)
  })

  test('timeoutMs applies to each attempt', async () => {
    fakeHttp.answer = () => new Promise(() => {})
    const startedAt = Date.now()
    expect(await outcome(patiently({ method: 'POST', timeoutMs: 15_000 }))).toBe('timeout 0')
    expect(Date.now() - startedAt).toBe(3 * 15_000 + 1200)
  })

  test("the caller's headers override the default ones", async () => {
    await patiently({ headers: { 'User-Agent': 'Own', 'X-Kind': 'test' } })
    expect(fakeHttp.requests[0]!.headers).toEqual({
      Accept: 'application/json',
      'Accept-Language': 'pl',
      'Cache-Control': 'no-cache',
      Pragma: 'no-cache',
      'User-Agent': 'Own',
      'X-Kind': 'test',
    })
  })
})
