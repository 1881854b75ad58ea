/*
 * Checks against recorded fake requests when `requestIdempotent` reuses an `Idempotency-Key`, when
 * it consults `find`, and whose token it sends. `bid` sets the reply, sends a `POST` and reduces
 * the result to its value or failure kind; `names` then lists the keys in sending order.
 * Unanswered changes are kept in module state, so the attempts within a test build on each other
 * and their order matters.
 */
import { fakeHttp, type Reply } from '@/platform/http/fake'

import { useAuthStore } from '../session'
import { forgetIdempotencyKeys, requestIdempotent } from '.'

const PATH = '/api/bids'
const signIn = (id: number, token: string) => useAuthStore.setState({ user: { id } as never, token })
const names = () => fakeHttp.requests.map(({ headers }) => headers['Idempotency-Key'])

const bid = async (amount: number, reply: Reply, find?: () => Promise<string | null | undefined>) => {
  fakeHttp.answer = () => reply
  const answer = await requestIdempotent<unknown>(PATH, { method: 'POST', body: { amount }, find })
  return answer.ok ? answer.value : answer.kind
}

beforeEach(() => {
  jest.useFakeTimers()
  // Pending changes would otherwise carry over into the next test. They are dropped by path,
  // whichever user they belong to.
  forgetIdempotencyKeys(PATH)
  signIn(1, 'first')
})

test('reuses the idempotency key only for the same content soon after a lost response', async () => {
  await bid(5, 'offline')
  await bid(6, { status: 502, text: '<html>' })
  expect(await bid(5, { json: 'done' })).toBe('done')
  await bid(5, 'timeout')
  // Ten minutes exceed the two of `SECOND_TRY_MS`, so without `find` the next attempt counts as a
  // new change.
  jest.setSystemTime(Date.now() + 10 * 60_000)
  await bid(5, 'timeout')
  forgetIdempotencyKeys(PATH)
  await bid(5, { status: 409 })
  // `later` holds three keys: after the success, after ten minutes and after forgetting. With
  // `first` and `other` that makes five.
  const [first, other, again, ...later] = names()
  expect(again).toBe(first)
  expect(new Set([first, other, ...later]).size).toBe(5)
})

test('keeps the idempotency key if the session ends between two attempts', async () => {
  await bid(5, 'timeout')
  // A 401 leaves the pending entry in place. It is filed under the user id, not the token, so the
  // attempt with 'second' finds it.
  expect(await bid(5, { status: 401, json: {} })).toBe('signedOut')
  signIn(1, 'second')
  await bid(5, { json: 'done' })
  expect(new Set(names()).size).toBe(1)
})

test('keeps the idempotency key of an upload for hours, even while another user is signed in', async () => {
  const session = { userId: 1, token: 'first' }
  const send = () => requestIdempotent(PATH, { method: 'POST', form: [{ name: 'file', value: 'a.jpg' }] }, session)
  await send()
  signIn(2, 'other')
  // The two-minute limit doesn't apply to a `form`, and the user id comes from the passed
  // `session`, not from the store.
  jest.setSystemTime(Date.now() + 5 * 60 * 60_000)
  await send()
  expect(new Set(names()).size).toBe(1)
})

test('looks for a change whose response was lost, right away and again before a retry', async () => {
  expect(await bid(5, 'timeout', async () => 'found')).toBe('found')
  expect(await bid(5, 'timeout', async () => null)).toBe('timeout')
  // The `null` before left the change pending, so `find` runs first and settles it without a
  // request: three calls, two keys.
  expect(await bid(5, { json: 'done' }, async () => 'found')).toBe('found')
  expect(names()).toHaveLength(2)
  // `find` isn't called after a refusal.
  expect(await bid(5, { status: 409, json: {} }, async () => 'found')).toBe('refused')
})

test('uses a new idempotency key if the earlier change has been undone', async () => {
  await bid(5, 'timeout', async () => undefined)
  await bid(5, 'timeout', async () => undefined)
  // Unlike `undefined`, `null` rules out the earlier change, so a new key is made even within the
  // two minutes.
  await bid(5, { json: 'done' }, async () => null)
  const [first, again, anew] = names()
  expect(again).toBe(first)
  expect(anew).not.toBe(first)
})

test('sends requests for the user who started them, with their latest token', async () => {
  const session = { userId: 1, token: 'first' }
  const send = async () => {
    await requestIdempotent(PATH, { method: 'POST' }, session)
    return fakeHttp.requests.at(-1)!.headers.Authorization
  }
  signIn(1, 'second')
  expect(await send()).toBe('Bearer second')
  signIn(2, 'other')
  expect(await send()).toBe('Bearer second')
  signIn(1, 'third')
  expect(await send()).toBe('Bearer third')

  // Also if the session ends while the call is on its way.
  fakeHttp.answer = ({ headers }) => {
    if (headers.Authorization === 'Bearer fourth') return { json: 'done' }
    // The sign-in changes before the 401 arrives, so 'done' can only come from a request with the
    // new token.
    signIn(1, 'fourth')
    return { status: 401 }
  }
  expect(await requestIdempotent(PATH, { method: 'POST' }, session)).toEqual({ ok: true, value: 'done' })
})
