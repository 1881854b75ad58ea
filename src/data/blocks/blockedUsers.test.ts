import { fakeHttp, type Reply } from '@/platform/http/fake'
import { fakeStorage } from '@/platform/storage/fake'

import { userQueryCache } from '@/core/query'
import { useAuthStore } from '@/core/session'
import { normalizeUser } from '@/core/user'
import { useBlockedUsersStore } from './blockedUsers'

const store = () => useBlockedUsersStore.getState()
const blocked = () => [...store().blockedIds]
const saved = (userId = 3) => fakeStorage.values[`@brontavi_blocked_v1_${userId}`]
const settle = () => new Promise(resolve => setTimeout(resolve))

const signIn = (userId: number, token: string) =>
  useAuthStore.setState({ token, user: normalizeUser({ id: userId, name: 'Anna Nowak' }) })

/** Answers writes with `reply`, and reads with `blocks`. */
const answerWith = (reply: Reply, blocks: unknown = []) => {
  fakeHttp.answer = ({ method }) => (method === 'GET' ? { json: { blocks } } : reply)
}

/** Holds back the response until the returned function is called. */
function holdAnswer() {
  let reply = (_reply: Reply) => {}
  fakeHttp.answer = () => new Promise<Reply>(resolve => (reply = resolve))
  return (answer: Reply) => {
    reply(answer)
    return settle()
  }
}

beforeEach(() => {
  useAuthStore.setState({ token: null, user: null })
  signIn(3, 'token')
})

test('reads the list of the service in all its forms', async () => {
  const blocks = [
    { blockedUserId: '5', blockedUser: { firstName: 'Jan' } },
    { target: { id: 6, fullName: 'Ewa Lis', role: 'AGENT', companyName: 'Lis' } },
    { id: 7 },
    { user: { name: 'Nobody' } },
    'damaged',
  ]
  for (const json of [blocks, { blocks }, { items: blocks }]) {
    fakeHttp.answer = () => ({ json })
    await store().syncFromBackend('token')
    expect([...store().usersById.values()]).toEqual([
      { id: 5, name: 'Jan', role: null, companyName: null },
      { id: 6, name: 'Ewa Lis', role: 'AGENT', companyName: 'Lis' },
      { id: 7, name: 'Użytkownik #7', role: null, companyName: null },
    ])
  }
  for (const reply of ['offline', { status: 500, json: [] }] as const) {
    fakeHttp.answer = () => reply
    await store().syncFromBackend('token')
    expect(blocked()).toEqual([5, 6, 7])
  }
  expect(store().isSyncing).toBe(false)
})

test.each([
  [{ status: 400, json: { error_code: 'CANNOT_BLOCK_SELF' } }, { ok: false, error: 'CANNOT_BLOCK_SELF' }, '[]'],
  [{ status: 409 }, { ok: false, error: 'UNKNOWN' }, '[]'],
  [{ status: 404 }, { ok: true }, '[12]'],
  [{ status: 503 }, { ok: true }, '[12]'],
  ['offline', { ok: true }, '[12]'],
] as const)('a block that gets %j', async (reply, result, kept) => {
  answerWith(reply)
  const blocking = store().block('12abc', 'token', 3)
  expect(blocked()).toEqual([12])
  expect(await blocking).toEqual(result)
  expect(JSON.stringify(blocked())).toBe(kept)
  expect(saved()).toBe(kept)
})

test('a refused block takes back nothing but itself', async () => {
  answerWith({ status: 409 })
  useBlockedUsersStore.setState({ blockedIds: new Set([1]) })
  await store().block(1, 'token', 3)
  expect(blocked()).toEqual([1])

  const answer = holdAnswer()
  const refused = store().block(2, 'token', 3)
  const answerSecond = holdAnswer()
  const unreachable = store().block(4, 'token', 3)
  await answer({ status: 409 })
  await answerSecond('offline')
  await Promise.all([refused, unreachable])
  expect(blocked()).toEqual([1, 4])
  expect(saved()).toBe('[1,4]')
})

test('a block that did not arrive is sent again before the next list, also after a restart', async () => {
  answerWith({ status: 503 }, [{ id: 1 }])
  await store().block(6, 'token', 3)
  await store().syncFromBackend('token')
  expect(blocked()).toEqual([1, 6])

  signIn(4, 'other')
  signIn(3, 'new token')
  await store().hydrate(3)
  answerWith({}, [{ id: 6 }])
  const asked = fakeHttp.requests.length
  await store().syncFromBackend('new token')
  await store().syncFromBackend('new token')
  expect(fakeHttp.requests.slice(asked).map(({ method }) => method)).toEqual(['POST', 'GET', 'GET'])
  expect(blocked()).toEqual([6])

  answerWith('offline')
  await store().block(7, 'new token', 3)
  answerWith({ status: 400 }, [{ id: 6 }])
  await store().syncFromBackend('new token')
  expect(blocked()).toEqual([6])
})

test('a list from before a block arrived does not take it away', async () => {
  const answer = holdAnswer()
  const blocking = store().block(6, 'token', 3)
  const answerSync = holdAnswer()
  const syncing = store().syncFromBackend('token')
  answerWith({}, [{ id: 6 }])
  await answer({})
  await answerSync({ json: [] })
  await Promise.all([blocking, syncing])
  expect(blocked()).toEqual([6])
  expect(fakeHttp.requests.filter(({ method }) => method === 'POST')).toHaveLength(1)
})

test('unblocking holds at once, and asks the service only when there is something to lift', async () => {
  answerWith('offline')
  useBlockedUsersStore.setState({ blockedIds: new Set([1, 2]) })
  const unblocking = store().unblock('1', 'token', 3)
  expect(blocked()).toEqual([2])
  expect(await unblocking).toEqual({ ok: true })
  expect(await store().unblock(9, 'token', 3)).toEqual({ ok: true })
  expect(await store().unblock('abc', 'token', 3)).toEqual({ ok: false, error: 'INVALID_USER_ID' })
  expect(fakeHttp.requests.map(({ method, url }) => method + new URL(url).pathname)).toEqual([
    'DELETE/api/mobile/v1/blocks/1',
  ])
  expect(saved()).toBe('[2]')
})

test('an unblocking that did not arrive holds, and is told before the next list, also after a restart', async () => {
  useBlockedUsersStore.setState({ blockedIds: new Set([1, 2]) })
  answerWith('offline', [{ id: 1 }, { id: 2 }])
  await store().unblock(1, 'token', 3)
  await store().syncFromBackend('token')
  expect(blocked()).toEqual([2])

  signIn(4, 'other')
  signIn(3, 'new token')
  await store().hydrate(3)
  answerWith({}, [{ id: 2 }])
  const asked = fakeHttp.requests.length
  await store().syncFromBackend('new token')
  await store().syncFromBackend('new token')
  expect(fakeHttp.requests.slice(asked).map(({ method }) => method)).toEqual(['DELETE', 'GET', 'GET'])
  expect(blocked()).toEqual([2])
})

test('once the service knows, what it left out is asked for anew', async () => {
  useBlockedUsersStore.setState({ blockedIds: new Set([1]) })
  const load = jest.fn(async () => ({ ok: true, value: [] }) as const)
  const readThreads = () => userQueryCache('threads').ensure(load)
  await readThreads()
  answerWith('offline')
  await store().unblock(1, 'token', 3)
  await readThreads()
  expect(load).toHaveBeenCalledTimes(1)
  answerWith({})
  await store().syncFromBackend('token')
  await readThreads()
  expect(load).toHaveBeenCalledTimes(2)
})

test('a list from before an unblocking does not bring the user back', async () => {
  useBlockedUsersStore.setState({ blockedIds: new Set([1, 2]) })
  const answer = holdAnswer()
  const syncing = store().syncFromBackend('token')
  answerWith({}, [{ id: 2 }])
  await store().unblock(1, 'token', 3)
  await answer({ json: [{ id: 1 }, { id: 2 }] })
  await syncing
  expect(blocked()).toEqual([2])
})

test('nor does a list that the service made while it was being told', async () => {
  useBlockedUsersStore.setState({ blockedIds: new Set([1, 2]) })
  const answer = holdAnswer()
  const unblocking = store().unblock(1, 'token', 3)
  answerWith({}, [{ id: 1 }, { id: 2 }])
  await store().syncFromBackend('token')
  answerWith({}, [{ id: 2 }])
  await answer({})
  await unblocking
  await settle()
  expect(blocked()).toEqual([2])
})

test('who is blocked again right after an unblocking stays blocked: the service hears of it last', async () => {
  useBlockedUsersStore.setState({ blockedIds: new Set([1]) })
  const answer = holdAnswer()
  const changes = [store().unblock(1, 'token', 3), store().block(1, 'token', 3)]
  answerWith({}, [{ id: 1 }])
  await settle()
  const told = () => fakeHttp.requests.map(({ method }) => method).filter(method => method !== 'GET')
  expect(told()).toEqual(['DELETE'])
  await answer({})
  await Promise.all(changes)
  expect(told()).toEqual(['DELETE', 'POST'])
  expect(blocked()).toEqual([1])
})

test('a block that was taken back while others were being sent is not sent', async () => {
  answerWith('offline')
  await store().block(6, 'token', 3)
  await store().block(7, 'token', 3)
  const asked = fakeHttp.requests.length
  const answer = holdAnswer()
  const syncing = store().syncFromBackend('token')
  answerWith({})
  await store().unblock(7, 'token', 3)
  await answer({})
  await syncing
  const told = fakeHttp.requests.slice(asked).map(({ method, url }) => method + new URL(url).pathname)
  expect(told.filter(call => !call.startsWith('GET'))).toEqual([
    'POST/api/mobile/v1/blocks',
    'DELETE/api/mobile/v1/blocks/7',
  ])
})

test('what the next user has unblocked is never told in the name of the last one', async () => {
  answerWith('offline')
  await store().block(6, 'token', 3)
  const answer = holdAnswer()
  const syncing = store().syncFromBackend('token')
  const asked = fakeHttp.requests.length
  signIn(4, 'other')
  useBlockedUsersStore.setState({ unliftedIds: new Set([9]) })
  answerWith({})
  await answer({})
  await syncing
  expect(fakeHttp.requests.slice(asked).map(({ method }) => method)).not.toContain('DELETE')
})

test.each([
  ['[5,"6",0,null]', [5, 6]],
  ['no json', []],
  [undefined, []],
])('the stored list %s hydrates %j', async (text, ids) => {
  fakeStorage.values['@brontavi_blocked_v1_3'] = text
  await store().hydrate(3)
  expect(blocked()).toEqual(ids)
  expect(store().isHydrated).toBe(true)
})

test('what comes after the user has left is dropped', async () => {
  fakeStorage.values['@brontavi_blocked_v1_3'] = '[5]'
  await store().hydrate(3)
  const reading = store().hydrate(3)
  const answerSync = holdAnswer()
  const syncing = store().syncFromBackend('token')
  const answerBlock = holdAnswer()
  const blocking = store().block(6, 'token', 3)

  signIn(4, 'other')
  await answerSync({ json: [{ id: 8 }] })
  await answerBlock({ status: 409 })
  await Promise.all([reading, syncing, blocking])
  expect(blocked()).toEqual([])
  expect(saved(4)).toBeUndefined()
  expect(saved()).toBe('[5]')
})
