/*
 * Checks the query layer through rendered hooks and the shared `queryClient`: which response wins,
 * whose data may be shown, when a fetch is repeated and how many run at once. Tests about order
 * take `load` from `askLater` and answer each request by hand; tests about time use fake timers.
 * The cache outlives a single test, so it is emptied after each one.
 */
import { act, renderHook } from '@testing-library/react-native'

import { fakeAppState } from '@/platform/appState/fake'

import { type Result } from '../api'
import { useAuthStore } from '../session'
import {
  connectQueriesToAppState,
  fetchSharedQuery,
  queryClient,
  shareRecordsById,
  useServiceQuery,
  useUserQueries,
  useUserQuery,
} from '.'

/** TanStack Query notifies components a moment after the response. */
const settle = (run = () => {}) =>
  act(async () => {
    run()
    // This is a real timer. Tests with fake timers can't use `settle`, because it would never
    // finish, and advance the clock inside `act` instead.
    await new Promise(resolve => setTimeout(resolve, 50))
  })

type Answer = (value: string) => Promise<void>

/** `load` stays pending until the test responds through `answers`. */
function askLater() {
  const answers: Answer[] = []
  const load = () =>
    new Promise<Result<string>>(resolve => {
      // The index in `answers` is the order of the `load` calls, so `answers[1]` responds to the
      // second request, whenever that happens.
      answers.push(value => settle(() => resolve({ ok: true, value })))
    })
  return { answers, load }
}

const signIn = (id: number) => act(() => useAuthStore.setState({ user: { id } as never, token: `key-${id}` }))

// With `gcTime: Infinity` as the default, nothing else would remove the data.
afterEach(() => queryClient.clear())

test('ignores the response to an older request that arrives after a newer one', async () => {
  const { answers, load } = askLater()
  const { result } = renderHook(() => useServiceQuery({ key: ['greeting'], load }))
  await answers[0]?.('first')
  // TanStack Query re-renders a component only for properties that it has read.
  expect(result.current.data).toBe('first')
  // By default, `refetch` drops a running request and starts another, but only if the query
  // already has data. Hence the first answer above: these two calls then make two separate
  // requests, 1 and 2.
  act(() => void result.current.refetch())
  act(() => void result.current.refetch())
  await answers[2]?.('newer')
  await answers[1]?.('older')
  expect(result.current.data).toBe('newer')
})

test("drops a user's data, also of pending requests, after another user has signed in", async () => {
  const { answers, load } = askLater()
  signIn(1)
  const { result } = renderHook(() => useUserQuery({ key: ['letters'], load }))
  await answers[0]?.("Anna's")
  expect(result.current.data).toBe("Anna's")
  // Leaves user 1's request open while user 2 signs in. Its response arrives as `answers[1]` and
  // must not appear; `answers[2]` is user 2's own request.
  act(() => void result.current.refetch())
  signIn(2)
  expect(result.current.data).toBeUndefined()
  await answers[1]?.("Anna's newer ones")
  expect(result.current.data).toBeUndefined()
  await answers[2]?.("Jan's")
  expect(result.current.data).toBe("Jan's")
  signIn(1)
  // User 1 has the same key as at the start, so the missing data shows that the change of user
  // removed it from the cache instead of only hiding it under another key.
  expect(result.current.data).toBeUndefined()
})

test('keepPreviousData shows the data of the previous key, but never of another user', async () => {
  const { answers, load } = askLater()
  signIn(1)
  const { result, rerender } = renderHook(
    ({ page }: { page: number }) => useUserQuery({ key: ['page', page], load, keepPreviousData: true }),
    { initialProps: { page: 1 } },
  )
  await answers[0]?.('first page')
  rerender({ page: 2 })
  expect(result.current.data).toBe('first page')
  await answers[1]?.('second page')
  signIn(2)
  expect(result.current.data).toBeUndefined()
  act(() => useAuthStore.setState({ user: null, token: null }))
  const asked = act(() => result.current.refetch())
  expect(await asked).toMatchObject({ data: undefined, error: { kind: 'signedOut' } })
  // The three requests are user 1's two pages and user 2's page. The refetch after the sign-out
  // fails without calling `load`.
  expect(answers).toHaveLength(3)
})

test('keeps the data after a failed refetch', async () => {
  let answer: Result<string> = { ok: true, value: 'known' }
  const { result } = renderHook(() => useServiceQuery({ key: ['kept'], load: async () => answer }))
  await settle()
  expect(result.current).toMatchObject({ data: 'known', error: null })
  answer = { ok: false, kind: 'offline', status: 0 }
  await settle(() => void result.current.refetch())
  // `data` and `error` can be set together, so an error doesn't mean that there is nothing to
  // show.
  expect(result.current).toMatchObject({ data: 'known', error: { kind: 'offline' } })
})

test('retries a visible query that failed offline', async () => {
  jest.useFakeTimers()
  let answer: Result<string> = { ok: false, kind: 'offline', status: 0 }
  const { result } = renderHook(() => useServiceQuery({ key: ['lost'], load: async () => answer }))
  await act(() => jest.advanceTimersByTimeAsync(10))
  expect(result.current.error).toMatchObject({ kind: 'offline' })
  answer = { ok: true, value: 'there' }
  // The client sets `retry: false`, so this isn't the library's usual retry of a failed fetch. A
  // new request must follow within these five seconds without any action by the user.
  await act(() => jest.advanceTimersByTimeAsync(5000))
  expect(result.current).toMatchObject({ data: 'there', error: null })
  jest.useRealTimers()
})

test('refetches visible queries when the app becomes active, unless their data is fresh', async () => {
  jest.useFakeTimers()
  const stop = connectQueriesToAppState()
  const load = jest.fn(async () => ({ ok: true, value: 'price' }) as const)
  renderHook(() => useServiceQuery({ key: ['price'], load }))
  const awayFor = async (ms: number) => {
    fakeAppState.change('background')
    await act(() => jest.advanceTimersByTimeAsync(ms))
    fakeAppState.change('active')
    await act(() => jest.advanceTimersByTimeAsync(10))
  }
  // The fake clock also moves `Date.now()`, which gives the age of the data. About 2 seconds is
  // below the limit of 10 seconds, so nothing is fetched; after another minute it is well above.
  await awayFor(2000)
  expect(load).toHaveBeenCalledTimes(1)
  await awayFor(60_000)
  expect(load).toHaveBeenCalledTimes(2)
  // Otherwise the listener would go on refetching in later tests.
  stop()
  jest.useRealTimers()
})

test('keeps the data of unused queries in the cache, unless they set gcTime', async () => {
  jest.useFakeTimers()
  const load = async () => ({ ok: true, value: 'answer' }) as const
  // No component uses these two queries, so the time until their removal starts at once. An hour
  // is far beyond the 60 seconds of the second.
  await fetchSharedQuery({ key: ['lasting'], load })
  await fetchSharedQuery({ key: ['passing'], load, gcTime: 60_000 })
  await jest.advanceTimersByTimeAsync(3_600_000)
  expect([queryClient.getQueryData(['lasting']), queryClient.getQueryData(['passing'])]).toEqual(['answer', undefined])
  jest.useRealTimers()
})

test('useUserQueries runs at most three queries at a time, and finally all of them', async () => {
  const { answers, load } = askLater()
  const keyOf = (id: number) => ['card', id]
  signIn(1)
  const { result } = renderHook(() => useUserQueries({ ids: [1, 2, 3, 4, 5], keyOf, load }))
  await settle()
  expect(answers).toHaveLength(3)
  // Each answer frees a place for a waiting query: the first one lets card 4 start, the second
  // card 5. By the time the loop reaches `answers[3]`, that request exists.
  for (let next = 0; next < 5; next++) {
    expect(result.current.isAllFetched).toBe(false)
    await answers[next]?.(`card ${next + 1}`)
  }
  expect(result.current).toEqual({ isAllFetched: true, known: new Map([1, 2, 3, 4, 5].map(id => [id, `card ${id}`])) })
})

test('shareRecordsById reuses the equal records after a new one in front', () => {
  const earlier = [
    { id: 1, place: { city: 'Łódź' } },
    { id: 2, place: { city: 'Lublin' } },
  ]
  // Gives equal contents in new objects, as a new response would. `toBe` can then pass only if the
  // earlier objects were reused.
  const copy = (list: typeof earlier) => JSON.parse(JSON.stringify(list)) as typeof earlier
  expect(shareRecordsById(earlier, copy(earlier))).toBe(earlier)
  // The record in front moves the others by one place, so a comparison by place would pair Gdynia
  // with Łódź and reuse neither earlier record whole.
  const [first, ...others] = shareRecordsById(earlier, copy([{ id: 3, place: { city: 'Gdynia' } }, ...earlier]))
  expect(first?.id).toBe(3)
  expect(others).toEqual(earlier)
  expect(others[0]).toBe(earlier[0])
})
