import { httpStandIn, type RecordedRequest, type Reply } from '@/platform/http/standIn'

import { API_URL, callFirstKnown, callService, mobileFetch, mobileFetchJson } from '.'

const URL = 'https://service.example/api/offers'

beforeEach(() => jest.useFakeTimers())

const roads = () => httpStandIn.requests.map(request => request.via)

/** What a call comes to once all waits are over. */
async function outcome(call: Promise<{ status: number }>) {
  const settled = call.then(
    ({ status }) => status,
    (error: Error) => error.message,
  )
  await jest.runAllTimersAsync()
  return settled
}

describe('a read', () => {
  test.each<[Partial<Record<RecordedRequest['via'], Reply>>, number | string, string[]]>([
    [{ download: { status: 404 } }, 404, ['download']],
    [{ fetch: { status: 200 } }, 200, ['download', 'fetch']],
    [{ download: 'timeout', requestRaw: { status: 500 } }, 500, ['download', 'fetch', 'requestRaw']],
    [{}, 'Network request failed', ['download', 'fetch', 'requestRaw']],
    [{ requestRaw: 'timeout' }, 'Przekroczono limit czasu połączenia', ['download', 'fetch', 'requestRaw']],
  ])('with the roads %j gives %p', async (replies, expected, tried) => {
    httpStandIn.answer = ({ via }) => replies[via] ?? 'offline'
    expect(await outcome(mobileFetch(URL))).toBe(expected)
    expect(roads()).toEqual(tried)
  })
})

describe('a write', () => {
  test('is sent up to three times, with growing waits, until somebody answers', async () => {
    const sentAt: number[] = []
    httpStandIn.answer = () => (sentAt.push(Date.now()) < 3 ? 'offline' : { status: 500 })
    expect(await outcome(mobileFetch(URL, { method: 'post' }))).toBe(500)
    expect(sentAt.map(time => time - sentAt[0]!)).toEqual([0, 400, 1200])

    httpStandIn.answer = () => 'offline'
    expect(await outcome(mobileFetch(URL, { method: 'DELETE' }))).toBe('Network request failed')
    expect(roads()).toHaveLength(6)
  })

  test('gives every attempt its own time, and ends when the caller cancels', async () => {
    httpStandIn.answer = () => new Promise(() => {})
    const startedAt = Date.now()
    expect(await outcome(mobileFetch(URL, { method: 'POST', timeoutMs: 15_000 }))).toMatch(/abort/i)
    expect(Date.now() - startedAt).toBe(3 * 15_000 + 1200)

    const caller = new AbortController()
    const call = outcome(mobileFetch(URL, { method: 'POST', signal: caller.signal }))
    caller.abort()
    expect(await call).toMatch(/abort/i)
    expect(Date.now() - startedAt).toBe(3 * 15_000 + 2 * 1200)
  })
})

test("the caller's headers lie over the defaults, in whatever form they come", async () => {
  httpStandIn.answer = () => ({})
  const own: [string, string][] = [
    ['user-agent', 'Own'],
    ['X-Kind', 'test'],
  ]
  for (const headers of [Object.fromEntries(own), own, new Headers(own)]) {
    await mobileFetch(URL, { method: 'POST', headers })
    const sent = Object.entries(httpStandIn.requests.at(-1)!.headers).map(([name, value]) => [
      name.toLowerCase(),
      value,
    ])
    expect(Object.fromEntries(sent)).toEqual({
      accept: 'application/json',
      'cache-control': 'no-cache',
      pragma: 'no-cache',
      'user-agent': 'Own',
      'x-kind': 'test',
    })
    expect(sent).toHaveLength(5)
  }
})

test.each([
  ['{"a":1}', { a: 1 }],
  ['', null],
  ['<html>', null],
])('the body %p reads as %j', async (text, data) => {
  httpStandIn.answer = () => ({ status: 502, text })
  expect(await mobileFetchJson(URL)).toMatchObject({ response: { status: 502 }, data })
})

test('a plain call carries the token and a JSON body, once', async () => {
  await expect(callService('/api/x', { method: 'POST', token: 'abc', body: { a: 1 } })).rejects.toThrow('Network')
  expect(httpStandIn.requests).toMatchObject([
    {
      via: 'fetch',
      url: `${API_URL}/api/x`,
      method: 'POST',
      headers: { Authorization: 'Bearer abc', 'Content-Type': 'application/json' },
      body: '{"a":1}',
    },
  ])
})

test.each([
  [[404, 405, 200], 200],
  [[404, 400, 200], 400],
  [[405, 404, 404], 404],
])('of paths that answer %j, the one that counts says %i', async (statuses, expected) => {
  httpStandIn.answer = ({ url }) => ({ status: statuses[Number(url.at(-1))] })
  const { response } = await callFirstKnown([{ path: '/0' }, { path: '/1' }, { path: '/2' }])
  expect(response.status).toBe(expected)
})
