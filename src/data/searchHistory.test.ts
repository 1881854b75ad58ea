/*
 * Makes three searches in a row and checks that only the last one is sent, and to which addresses.
 */
import { useAuthStore } from '@/core/session'
import { normalizeUser } from '@/core/user'
import { DEFAULT_ADVANCED_FILTERS } from '@/domain/search'
import { fakeResponses, type Replies, requestBodies, wait } from '@/testing/renderScreen'

import { logAdvancedMapSearch } from './searchHistory'

const PATH = '/api/radar/search-history'
const mapBounds = { centerLat: 50, centerLng: 20, radiusKm: 2.5 }

test('logs only searches with a place, price or size, at the second endpoint if the first is unknown', async () => {
  jest.useFakeTimers()
  const replies: Replies = { [PATH]: { json: {} } }
  fakeResponses(replies)
  const search = (fields: object) => logAdvancedMapSearch({ ...DEFAULT_ADVANCED_FILTERS, ...fields })
  // Has a place, but nobody is signed in yet, so nothing is sent.
  search({ city: 'Hel' })
  useAuthStore.setState({ user: normalizeUser({ id: 7 }), token: 't7' })
  // A number of rooms alone doesn't count as a place, price or size.
  search({ minRooms: 3 })
  delete replies[PATH]
  // A price of 0 counts, because the check compares with null. The bounds are dropped unless
  // `locationMode` is "MAP".
  search({ minPrice: 0, priceCurrency: 'EUR', mapBounds })
  // The logger returns no promise, so the request has to be given time to run.
  await wait(0)
  const logged = { source: 'advanced_search', userId: 7, minPrice: 0, priceCurrency: 'EUR', mapBounds: null }
  expect(requestBodies(PATH)).toEqual([expect.objectContaining(logged)])
  expect(requestBodies('/api/mobile/v1/radar/search-history')).toHaveLength(1)
})
