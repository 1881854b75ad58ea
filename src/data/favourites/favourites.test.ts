import { renderHook } from '@testing-library/react-native'

import { FAVORITES_STORAGE_KEY, useAuthStore } from '@/core/session'
import { fakeAppState } from '@/platform/appState/fake'
import { fakeHttp, type Reply } from '@/platform/http/fake'
import { fakeStorage } from '@/platform/storage/fake'

import { useFavouriteStore } from './favouriteStore'
import { loadFavorites, toggleFavorite, useFavouriteSync } from '.'

const settle = () => new Promise(resolve => setTimeout(resolve))
const shown = () => useFavouriteStore.getState().ids
const storedIds = () => JSON.parse(fakeStorage.values[FAVORITES_STORAGE_KEY] ?? 'null')

/** Fake service with the user's favourites; if `reply` is set, every request gets it. */
function startService(hearts: number[], reply?: Reply) {
  const service = { hearts, reply }
  fakeHttp.requests = []
  fakeHttp.answer = ({ method, url }) => {
    if (service.reply) return service.reply
    const id = Number(/offers\/(\d+)/.exec(url)?.[1])
    if (method === 'POST') service.hearts = [...service.hearts, id]
    if (method === 'DELETE') service.hearts = service.hearts.filter(heart => heart !== id)
    return { json: { offerIds: service.hearts } }
  }
  return service
}

async function signIn(id: number | null) {
  useAuthStore.setState(id ? { user: { id } as never, token: `key-${id}` } : { user: null, token: null })
  await settle()
}

beforeEach(async () => {
  startService([])
  await signIn(null)
  useFavouriteStore.setState({ ids: [], pending: {} })
})

test("the service's list counts; without one the device's own stays", async () => {
  fakeStorage.values[FAVORITES_STORAGE_KEY] = JSON.stringify([3, '3', 0, -2, 'x', 7])
  await loadFavorites()
  expect(shown()).toEqual([3, 7])
  const service = startService([1], 'offline')
  await signIn(5)
  expect(shown()).toEqual([3, 7])
  service.reply = undefined
  await loadFavorites()
  expect([shown(), storedIds()]).toEqual([[1], [1]])
})

test("a guest's hearts go along into the account once, and nobody else's", async () => {
  toggleFavorite(7)
  toggleFavorite(8)
  toggleFavorite(8)
  const service = startService([1])
  await signIn(5)
  expect([shown(), service.hearts]).toEqual([
    [1, 7],
    [1, 7],
  ])
  const other = startService([2])
  await signIn(6)
  expect([shown(), other.hearts]).toEqual([[2], [2]])
})

test('hearts that a guest gave in another browser tab stay', async () => {
  const PENDING = '@brontavi_favorite_wishes_v1'
  fakeStorage.values[PENDING] = JSON.stringify({ guest: { 9: true } })
  toggleFavorite(7)
  toggleFavorite(8)
  await settle()
  expect(JSON.parse(fakeStorage.values[PENDING]!)).toEqual({ guest: { 7: true, 8: true, 9: true } })
})

test('a heart given without a connection is kept and sent later; the last wish counts', async () => {
  const service = startService([1])
  await signIn(5)
  service.reply = 'offline'
  for (const id of [7, 8, 8, 1]) toggleFavorite(id)
  await settle()
  await loadFavorites()
  expect([shown(), service.hearts]).toEqual([[7], [1]])
  service.reply = undefined
  await loadFavorites()
  expect([shown(), service.hearts]).toEqual([[7], [7]])
})

test('hearts of another device show when the app comes back', async () => {
  const service = startService([1])
  await signIn(5)
  renderHook(useFavouriteSync)
  service.hearts = [2]
  fakeAppState.change('active')
  await settle()
  expect(shown()).toEqual([2])
})

test('a list that the service made before a tap does not undo it', async () => {
  startService([1])
  await signIn(5)
  const { answer: usual } = fakeHttp
  let answer = (_reply: Reply) => {}
  fakeHttp.answer = request => {
    if (request.method !== 'GET') return usual(request)
    fakeHttp.answer = usual
    return new Promise<Reply>(resolve => (answer = resolve))
  }
  const loading = loadFavorites()
  await settle()
  toggleFavorite(7)
  answer({ json: { offerIds: [1] } })
  await loading
  expect(shown()).toEqual([1, 7])
})
