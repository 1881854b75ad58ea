import { AMENITIES, amenityFlags, eachAmenity, readListing } from '@/domain/listing'

import { createService } from '../service/createService'
import { toBriefOffer, toOffer } from '../service/listings/offer'
import { findListings } from '../service/listings/store'
import { guest } from '../service/listings/viewer'

const app = createService()
afterAll(() => app.close())

test('readListing returns the same for the brief record of lists as for the full one', () => {
  const { db, clock } = app.service
  db.update(
    'listings',
    1,
    eachAmenity(() => true),
  )
  const now = clock.now()
  const listings = findListings(db, 'publishedAt IS NOT NULL')
  const read = (toRecord: typeof toBriefOffer) => listings.map(listing => readListing(toRecord(listing, guest, now)))
  const found = read(toBriefOffer)
  expect(found).toEqual(read(toOffer))
  expect(found.find(listing => listing?.id === 1)?.amenities).toBe(amenityFlags(AMENITIES))
})
