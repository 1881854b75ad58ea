import { useAuthStore } from '@/core/session'
import { normalizeUser } from '@/core/user'
import { DEFAULT_ADVANCED_FILTERS } from '@/domain/search'
import { type Replies, sentTo, serve, wait } from '@/testing/screens'

import { logAdvancedMapSearch } from './searchHistory'

const PATH = '/api/radar/search-history'
const mapBounds = { centerLat: 50, centerLng: 20, radiusKm: 2.5 }

test('a search is logged under either address when it says something', async () => {
  jest.useFakeTimers()
  const replies: Replies = { [PATH]: { json: {} } }
  serve(replies)
  const search = (fields: object) => logAdvancedMapSearch({ ...DEFAULT_ADVANCED_FILTERS, ...fields })
  search({ city: 'Hel' })
  useAuthStore.setState({ user: normalizeUser({ id: 7 }), token: 't7' })
  search({ minRooms: 3 })
  delete replies[PATH]
  search({ minPrice: 0, priceCurrency: 'EUR', mapBounds })
  await wait(0)
  const logged = { source: 'advanced_search', userId: 7, minPrice: 0, priceCurrency: 'EUR', mapBounds: null }
  expect(sentTo(PATH)).toEqual([expect.objectContaining(logged)])
  expect(sentTo('/api/mobile/v1/radar/search-history')).toHaveLength(1)
})
