/*
 * Checks how raw records become records for the map, which of them have no place there, which
 * photo becomes the cover, and who counts as an owner.
 */
import { API_URL } from '@/core/api'
import { setAppLocale } from '@/core/i18n'

import { toMapOffer } from './mapOffer'
import { isBlockedRawOffer, isMapOfferOwnedByUser } from './ownership'

// The locale is shared state: without the reset, the English set in the first test would leak into
// the next ones.
afterEach(() => setAppLocale('pl'))

test('a listing becomes a record for the map, in the language of the moment', () => {
  // The latitude is text and the longitude 0: both are valid, as zero isn't a missing coordinate.
  // The empty district gives way to the city.
  const raw = { id: '7', lat: '52.1', lng: 0, propertyType: 'FLAT', city: 'Łódź', district: '', area: 45.5, rooms: 2 }
  const shown = { id: '7', price: '', lat: 52.1, lng: 0, area: '45.5 m²', image: null, raw }
  expect(toMapOffer(raw)).toEqual({ ...shown, type: 'Mieszkanie • Łódź', rooms: '2 pok.' })
  setAppLocale('en')
  expect(toMapOffer(raw)).toEqual({ ...shown, type: 'Apartment • Łódź', rooms: '2 rm.' })
  expect(toMapOffer({ lat: 0, lng: 0 })).toMatchObject({ type: 'Commercial • Location', area: '0 m²', rooms: '- rm.' })
})

// `Number` turns null and a blank into 0, so a plain conversion would put such listings on the
// equator or the zero meridian.
test.each([null, {}, { lat: 52 }, { lat: null, lng: 21 }, { lat: 52, lng: ' ' }, { lat: 'north', lng: 21 }])(
  'no place on the map: %j',
  offer => expect(toMapOffer(offer)).toBeNull(),
)

test.each([
  ['["/uploads/a.jpg", "/uploads/b.jpg"]', `${API_URL}/uploads/a.jpg`],
  [['https://photos.example/a.jpg'], 'https://photos.example/a.jpg'],
  ['["/uploads/a.jpg"', null],
  [[], null],
])('cover photo of %j', (images, image) => {
  expect(toMapOffer({ lat: 52, lng: 21, images })).toMatchObject({ image })
})

test('owners are found under every name, and nobody owns a listing without one', () => {
  const offer = { lat: 52, lng: 21, userId: '', sellerId: '7', createdBy: { id: 9 } }
  // Ids match across text and number, '7' with 7. The empty `userId` must not be read as 0, or
  // user 0 would own the listing.
  const ownedBy = (userId: number | null) => isMapOfferOwnedByUser(toMapOffer(offer)!, userId)
  expect([7, 9, 8, 0, null].map(ownedBy)).toEqual([true, true, false, false, false])
  expect([[9], [8], []].map(ids => isBlockedRawOffer(offer, new Set(ids)))).toEqual([true, false, false])
})
