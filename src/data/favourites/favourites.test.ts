import { FAVORITES_STORAGE_KEY } from '@/core/session'
import { httpStandIn, type Reply } from '@/platform/http/standIn'
import { storageStandIn } from '@/platform/storage/standIn'

import { isFavoriteId, loadFavoriteIds, toggleFavoriteId } from './favourites'
import { findWebOfferById } from '../listing/publicOffers'

const storedIds = () => JSON.parse(storageStandIn.values[FAVORITES_STORAGE_KEY] ?? 'null')
const sent = () => httpStandIn.requests.map(({ method, url }) => `${method} ${new URL(url).pathname}`)
const settle = () => new Promise(resolve => setTimeout(resolve))

test("the service's list replaces the device's; without one the device's stays", async () => {
  storageStandIn.values[FAVORITES_STORAGE_KEY] = JSON.stringify([3, '3', 0, -2, 'x', 7])
  expect(await loadFavoriteIds(null)).toEqual([3, 7])
  httpStandIn.answer = () => ({ status: 500 })
  expect(await loadFavoriteIds('key')).toEqual([3, 7])
  httpStandIn.answer = () => ({ json: { offerIds: [] } })
  expect(await loadFavoriteIds('key')).toEqual([])
  expect(storedIds()).toEqual([])
  expect(sent()).toEqual(['GET /api/favorites', 'GET /api/favorites'])
})

test('a guest keeps favourites on the device', async () => {
  expect(await toggleFavoriteId('7', [3], null)).toEqual({ ids: [3, 7], added: true })
  expect(await toggleFavoriteId('x', [3], null)).toEqual({ ids: [3], added: false })
  expect(storedIds()).toEqual([3, 7])
  expect(httpStandIn.requests).toEqual([])
  expect([isFavoriteId('7', [7]), isFavoriteId(0, [0])]).toEqual([true, false])
})

test('quick taps reach the service one by one, and no older list of the service undoes them', async () => {
  const waiting: ((reply: Reply) => void)[] = []
  httpStandIn.answer = () => new Promise(resolve => waiting.push(resolve))
  const loading = loadFavoriteIds('key')
  await settle()

  // The screen still holds its old list at the second and third tap.
  const taps = await Promise.all([7, 8, 7].map(id => toggleFavoriteId(id, [], 'key')))
  expect(taps.map(({ ids }) => ids)).toEqual([[7], [7, 8], [8]])
  waiting[0]?.({ json: { offerIds: [1] } })
  expect(await loadFavoriteIds('key')).toEqual([8])

  for (const tap of [1, 2, 3]) {
    await settle()
    expect(waiting).toHaveLength(tap + 1)
    waiting[tap]?.({})
  }
  await settle()
  const changes = ['POST /api/offers/7/favorite', 'POST /api/offers/8/favorite', 'DELETE /api/offers/7/favorite']
  expect(sent()).toEqual(['GET /api/favorites', ...changes, 'GET /api/favorites'])
  waiting[4]?.({ json: { offerIds: [1, 8] } })
  expect(await loading).toEqual([1, 8])
})

test('a listing is found in the public list by its number', async () => {
  httpStandIn.answer = () => ({ json: [{ id: 1 }, { id: '12' }] })
  expect(await findWebOfferById(12)).toEqual({ id: '12' })
  httpStandIn.answer = () => ({ json: { offers: [{ id: 12 }] } })
  expect(await findWebOfferById(12)).toBeNull()
  expect(await findWebOfferById(0)).toBeNull()
  expect(httpStandIn.requests).toHaveLength(2)
})
