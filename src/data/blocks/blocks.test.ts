import { act, renderHook } from '@testing-library/react-native'

import { useAuthStore } from '@/core/session'
import { fakeHttp, type Reply } from '@/platform/http/fake'
import { fakeStorage } from '@/platform/storage/fake'

import { blockUser, unblockUser, useBlockedIds, useBlockedUsers } from '.'

const settle = () => act(() => new Promise(resolve => setTimeout(resolve, 10)))

/** Answers writes with `reply`, and reads with `blocks`. */
const answerWith = (reply: Reply, blocks: unknown = []) => {
  fakeHttp.answer = ({ method }) => (method === 'GET' ? { json: blocks } : reply)
}
const told = () => fakeHttp.requests.map(({ method }) => method).filter(method => method !== 'GET')

const signIn = (id: number) => act(() => useAuthStore.setState({ token: `key-${id}`, user: { id } as never }))

let users = 2
const stored = (user = users) => fakeStorage.values[`@brontavi_blocked_v1_${user}`]
async function show() {
  users++
  signIn(users)
  const { result } = renderHook(() => ({ ids: useBlockedIds(), users: useBlockedUsers()?.usersById }))
  await settle()
  return { blocked: () => [...result.current.ids], users: () => result.current.users }
}

test('reads blocked users in every format that the service sends', async () => {
  const blocks = [
    { blockedUserId: '5', blockedUser: { firstName: 'Jan' } },
    { target: { id: 6, fullName: 'Ewa Lis', role: 'AGENT', companyName: 'Lis' } },
    { id: 7 },
    { user: { name: 'Nobody' } },
    'damaged',
  ]
  for (const json of [blocks, { blocks }, { items: blocks }]) {
    answerWith({}, json)
    const { blocked, users } = await show()
    expect(blocked()).toEqual([5, 6, 7])
    expect([...users()!.values()]).toEqual([
      { id: 5, name: 'Jan', role: null, companyName: null },
      { id: 6, name: 'Ewa Lis', role: 'AGENT', companyName: 'Lis' },
      { id: 7, name: 'Użytkownik #7', role: null, companyName: null },
    ])
  }
})

test.each([
  [{ status: 400, json: { error_code: 'CANNOT_BLOCK_SELF' } }, { ok: false, error: 'CANNOT_BLOCK_SELF' }, []],
  [{ status: 409 }, { ok: false, error: 'UNKNOWN' }, []],
  [{ status: 401 }, { ok: false, error: 'UNKNOWN' }, []],
  [{ status: 404 }, { ok: true }, [12]],
  [{ status: 503 }, { ok: true }, [12]],
  ['offline', { ok: true }, [12]],
] as const)('blocking a user with the response %j returns %j and leaves %j blocked', async (reply, result, kept) => {
  answerWith(reply)
  const { blocked } = await show()
  let blocking: unknown
  act(() => void (blocking = blockUser('12abc')))
  expect([blocked(), stored()]).toEqual([[12], '[12]'])
  await settle()
  expect(await blocking).toEqual(result)
  expect([blocked(), stored()]).toEqual([kept, JSON.stringify(kept)])
})

test('keeps a user blocked if a repeated block is refused', async () => {
  answerWith({ status: 409 }, [{ id: 1 }])
  const { blocked } = await show()
  fakeHttp.answer = ({ method }) => (method === 'GET' ? 'offline' : { status: 409 })
  await act(() => blockUser(1))
  expect(blocked()).toEqual([1])
})

test('keeps an unsent block for its user, and sends it after the next sign-in', async () => {
  fakeHttp.answer = () => 'offline'
  const { blocked } = await show()
  const user = users
  await act(async () => Promise.all([blockUser(6), blockUser(7)]))
  signIn(1000)
  await settle()
  expect([blocked(), stored(1000)]).toEqual([[], undefined])
  fakeHttp.answer = () => ({ status: 401 })
  signIn(user)
  await settle()
  expect([blocked(), stored(user)]).toEqual([[6, 7], '[6,7]'])

  fakeHttp.requests = []
  answerWith({}, [{ id: 6 }, { id: 7 }])
  signIn(1000)
  signIn(user)
  await settle()
  expect([blocked(), told()]).toEqual([
    [6, 7],
    ['POST', 'POST'],
  ])
})

test('useBlockedIds returns the same set to all components', async () => {
  const { result } = renderHook(() => [useBlockedIds(), useBlockedIds()])
  expect(result.current[0]).toBe(result.current[1])
})

test('sends a block after an earlier unblock of the same user', async () => {
  answerWith({}, [{ id: 1 }])
  const { blocked } = await show()
  fakeHttp.requests = []
  act(() => void Promise.all([unblockUser(1), blockUser(1)]))
  await settle()
  expect(blocked()).toEqual([1])
  expect(told().at(-1)).toBe('POST')
})
