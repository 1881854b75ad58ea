import { useAuthStore } from '@/core/session'
import { makeSampleOffer, SELLER } from '@/testing/fixtures'
import { fakeResponses, requestBodies } from '@/testing/renderScreen'

import { archiveSoldListing } from './archiveSoldListing'

const SOLD_AT = Date.parse('2026-01-10T10:00:00Z')

test.each([
  ['archives a sold listing once', { publishedAt: '2026-01-01T10:00:00Z' }, 1],
  ["doesn't archive a listing that was published again after the sale", { publishedAt: '2026-01-11T10:00:00Z' }, 0],
  ["doesn't archive a listing that is already closed", { status: 'ARCHIVED' }, 0],
])('%s', async (_, fields, count) => {
  useAuthStore.setState({ user: { id: SELLER } as never, token: 'abc' })
  const listing = makeSampleOffer(1, fields)
  const replies = {
    '/api/mobile/v1/offers': { json: { offers: [listing] } },
    '/api/mobile/v1/offers/1': { json: {} },
  }
  fakeResponses(replies)
  const archive = () => archiveSoldListing({ dealId: 7, offerId: 1, soldAt: SOLD_AT })
  await archive()
  await archive()
  // GET requests have no body.
  expect(requestBodies('/api/mobile/v1/offers/1').filter(Boolean)).toHaveLength(count)
})
