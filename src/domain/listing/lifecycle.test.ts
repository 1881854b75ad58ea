import { getOfferLifecycleState, isOfferClosed, isOfferNewListing, OFFER_NEW_LISTING_WINDOW_MS } from './lifecycle'

const NOW = Date.parse('2025-03-10T12:00:00Z')
const YESTERDAY = '2025-03-09T12:00:00Z'
const TOMORROW = '2025-03-11T12:00:00Z'

test.each([
  [{ isSold: true, status: 'ACTIVE' }, 'SOLD', 'SOLD'],
  [{ isArchived: true, status: 'ACTIVE' }, 'ARCHIVED', 'ACTIVE'],
  [{ archived: true }, 'ARCHIVED', 'ARCHIVED'],
  [{ status: 'sold', state: 'ACTIVE' }, 'SOLD', 'SOLD'],
  [{ status: ' off  market' }, 'ARCHIVED', 'OFF_MARKET'],
  [{ status: 'CANCELED' }, 'INACTIVE', 'CANCELED'],
  [{ status: 'PENDING', expiresAt: YESTERDAY }, 'EXPIRED', 'EXPIRED'],
  [{ status: 'ACTIVE', expiresAt: TOMORROW, validUntil: YESTERDAY }, 'EXPIRED', 'EXPIRED'],
])('the listing %j is closed as %s', (offer, reason, rawStatus) => {
  expect(getOfferLifecycleState(offer, NOW)).toMatchObject({ isClosed: true, isPending: false, reason, rawStatus })
  expect(isOfferClosed(offer, NOW)).toBe(true)
})

test.each([
  [{ isSold: 1, sold: 'true', status: 'ACTIVE', expiresAt: 'soon' }, 'ACTIVE', false],
  [{ status: '', state: 'SOLD' }, '', false],
  [{ status: 'off-market' }, 'OFF-MARKET', false],
  [{ status: 'under review' }, 'UNDER_REVIEW', true],
  [null, '', false],
])('the listing %j is open', (offer, rawStatus, isPending) => {
  expect(getOfferLifecycleState(offer, NOW)).toEqual({ isClosed: false, isPending, rawStatus })
})

test('returns a headline and an explanation for a closed listing', () => {
  expect(getOfferLifecycleState({ status: 'FINALIZED' })).toMatchObject({
    headline: 'Transakcja sfinalizowana',
    subline: 'Sprzedaż została zamknięta. Oferta trafiła do archiwum.',
  })
})

test('a listing is new for 48 hours after its activation', () => {
  const activatedAgo = (ms: number) => ({ activatedAt: 'x', publishedAt: new Date(NOW - ms).toISOString() })
  const isNew = (offer: unknown) => isOfferNewListing(offer, NOW)
  expect(isNew({ status: 'active', ...activatedAgo(OFFER_NEW_LISTING_WINDOW_MS) })).toBe(true)
  expect(isNew({ status: 'active', ...activatedAgo(OFFER_NEW_LISTING_WINDOW_MS + 1) })).toBe(false)
  expect(isNew({ status: 'NEW', ...activatedAgo(0) })).toBe(false)
  expect(isNew({ status: 'ACTIVE' })).toBe(false)
})
