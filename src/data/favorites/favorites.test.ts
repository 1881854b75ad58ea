import { act, renderHook } from '@testing-library/react-native'

import { FAVORITES_STORAGE_KEY, useAuthStore } from '@/core/session'
import { fakeHttp, type Reply } from '@/platform/http/fake'
import { fakeStorage } from '@/platform/storage/fake'

import { loadFavorites, toggleFavorite, useFavoriteIds } from '.'

/** Fake service with the user's favorites; if `reply` is set, every request gets it. */
function startService(hearts: number[], reply?: Reply) {
  const service = { hearts, reply }
  fakeHttp.answer = ({ method, url }) => {
    if (service.reply) return service.reply
    const id = Number(/offers\/(\d+)/.exec(url)?.[1])
    if (method === 'POST') service.hearts = [...service.hearts, id]
    if (method === 'DELETE') service.hearts = service.hearts.filter(heart => heart !== id)
    return { json: { offerIds: service.hearts } }
  }
  return service
}

const stored = () => JSON.parse(fakeStorage.values[FAVORITES_STORAGE_KEY]!)
const settle = () => act(() => new Promise(resolve => setTimeout(resolve, 10)))
async function tap(...ids: number[]) {
  act(() => ids.forEach(toggleFavorite))
  await settle()
}

async function signIn(id: number | null) {
  act(() => useAuthStore.setState(id ? { user: { id } as never, token: `key-${id}` } : { user: null, token: null }))
  await settle()
}

async function show() {
  const { result } = renderHook(useFavoriteIds)
  await settle()
  return () => result.current
}

beforeEach(async () => {
  // Reads the device's lists anew.
  await signIn(99)
  await signIn(null)
})

test("shows the favorites stored on the device until the service's list has loaded", async () => {
  fakeStorage.values[FAVORITES_STORAGE_KEY] = JSON.stringify([3, '3', 0, -2, 'x', 7])
  const service = startService([1], 'offline')
  await signIn(5)
  const shown = await show()
  expect(shown()).toEqual([3, 7])
  service.reply = undefined
  await act(() => loadFavorites())
  expect([shown(), stored()]).toEqual([[1], [1]])
  await signIn(null)
  expect(shown()).toEqual([1])
})

test("doesn't re-render if a refetch returns the same favorites", async () => {
  startService([1])
  await signIn(5)
  const render = jest.fn(useFavoriteIds)
  renderHook(render)
  await settle()
  render.mockClear()
  await loadFavorites()
  await settle()
  expect([fakeHttp.requests.at(-1)?.method, render.mock.calls]).toEqual(['GET', []])
})

test("adds a guest's favorites to the account that signs in next, and to no other", async () => {
  const shown = await show()
  await tap(7, 8, 8)
  expect([shown(), stored()]).toEqual([[7], [7]])
  const service = startService([1])
  await signIn(6)
  expect([shown(), service.hearts]).toEqual([
    [1, 7],
    [1, 7],
  ])
  const other = startService([2])
  await signIn(7)
  expect([shown(), other.hearts]).toEqual([[2], [2]])
})

test('keeps changes made offline and sends them later; the last one for each listing counts', async () => {
  const service = startService([1])
  await signIn(8)
  const shown = await show()
  service.reply = 'offline'
  await tap(7, 8, 8, 1)
  expect([shown(), service.hearts]).toEqual([[7], [1]])
  service.reply = undefined
  await act(() => loadFavorites())
  await settle()
  expect([shown(), service.hearts]).toEqual([[7], [7]])
})

test('keeps a new favorite when an older response arrives, and removes one that the service refuses', async () => {
  const service = startService([1])
  await signIn(9)
  const shown = await show()
  const { answer: usual } = fakeHttp
  let answer = (_reply: Reply) => {}
  fakeHttp.answer = () => new Promise<Reply>(resolve => (answer = resolve))
  void loadFavorites()
  await settle()
  await tap(7)
  fakeHttp.answer = usual
  answer({ json: { offerIds: [1] } })
  await settle()
  expect([shown(), service.hearts]).toEqual([
    [1, 7],
    [1, 7],
  ])

  // The listing has gone.
  fakeHttp.answer = request => (request.method === 'GET' ? usual(request) : { status: 404 })
  await tap(8)
  fakeHttp.requests = []
  await act(() => loadFavorites())
  expect([shown(), fakeHttp.requests.length]).toEqual([[1, 7], 1])
})
