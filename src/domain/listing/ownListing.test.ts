import { API_URL } from '@/core/api'
import { makeSampleOffer } from '@/testing/fixtures'

import { daysLeftOf, readOwnListing } from './ownListing'

const now = Date.parse('2025-03-20T10:00:00Z')
const createdAt = '2025-03-01T12:00:00Z'

test.each([
  [{ expiresAt: '2025-03-21T11:00:00Z' }, 2],
  [{ expiresAt: null, createdAt, status: 'in review' }, 12],
  [{ expiresAt: '2025-03-19T10:00:00Z' }, 0],
  [{ expiresAt: '2025-04-01T10:00:00Z', status: 'off market' }, 0],
  [{ expiresAt: null, createdAt: null }, 0],
])('a listing with %j has %i days left', (fields, days) => {
  expect(daysLeftOf(readOwnListing(makeSampleOffer(1, fields))!, now)).toBe(days)
})

test('reads the cover from a comma-separated list of photos', () => {
  const listing = readOwnListing(makeSampleOffer(1, { images: 'uploads/a.jpg, b.jpg', views: '12' }))
  expect(listing).toMatchObject({ cover: `${API_URL}/uploads/a.jpg`, views: 12, statusGroup: 'ACTIVE' })
})
