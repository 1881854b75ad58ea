import { hasAmenity } from './amenities'
import { isListingClosed } from './listing'
import { readListing } from './readListing'

test('reads the fields of a listing under any name that the service uses', () => {
  const listing = readListing({
    id: '7',
    name: 'Willa',
    ownerId: 0,
    seller: { id: '4' },
    offerType: 'rental',
    type: 'apartment',
    metrage: '45,5 m²',
    roomsCount: '3+',
    buildYear: '1998/2004',
    hasBalcony: 'false',
    hasGarden: '1',
    price: '1\u00a0250 000,50 zł',
    location: { city: ' Łódź', district: 'Bałuty', lat: '51.8', lon: 19.4 },
    published_at: '2026-12-01T10:00:00Z',
    legalVerification: { status: 'verified' },
    thumbnail: '/uploads/a.jpg',
  })
  expect(listing).toMatchObject({
    id: 7,
    title: 'Willa',
    ownerIds: [4],
    transactionType: 'RENT',
    propertyType: 'FLAT',
    area: 45.5,
    rooms: 3,
    yearBuilt: 1998,
    price: { amount: 1_250_000.5, currency: 'PLN', servicePln: 0 },
    cityKey: 'lodz',
    districtKey: 'baluty',
    countryIso: 'PL',
    spot: { lat: 51.8, lng: 19.4 },
    publishedAt: Date.UTC(2026, 11, 1, 10),
    isLegallyVerified: true,
    cover: expect.stringMatching(/^http.*a\.jpg$/),
  })
  expect([hasAmenity(listing!, 'hasBalcony'), hasAmenity(listing!, 'hasGarden')]).toEqual([false, true])
})

test('uses empty defaults for missing fields, and returns null without a valid id', () => {
  expect([null, [], {}, { id: 'x' }].map(readListing)).toEqual([null, null, null, null])
  expect(readListing({ id: 1, lat: 52 })).toMatchObject({ transactionType: null, area: 0, spot: null, cover: null })
})

test.each([
  [{ status: 'sold' }, true],
  [{ isArchived: true }, true],
  [{ expiresAt: '2026-01-01' }, true],
  [{ status: 'ACTIVE', expiresAt: '2099-01-01' }, false],
  [{}, false],
])('a listing with %j is closed: %s', (fields, isClosed) => {
  expect(isListingClosed(readListing({ id: 1, ...fields })!, Date.UTC(2027, 0, 1))).toBe(isClosed)
})
