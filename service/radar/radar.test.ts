/*
 * Tests the score of a listing for a radar, then the decision whether it matches, then radars in a
 * running service. The score tests change a few criteria of a radar that accepts anything, so the
 * points lost come from those criteria alone. The service tests share one database, clock and
 * outbox, and what one of them stores or sends is still there for the next. They therefore use
 * different users or look only at their own rows and pushes.
 */
import { SECOND } from '../lib/time'
import { type ListingRow } from '../listings/store'
import { type TestService, startService } from '../testing/startService'
import { isMatch, matchScore } from './match'
import { type RadarPreference } from './preference'

/**
 * Holds just the fields that these tests need, hence the cast. Its round numbers make the expected
 * scores easy to work out.
 */
const flat = {
  transactionType: 'SELL',
  propertyType: 'FLAT',
  city: 'Kraków',
  district: 'Dębniki',
  lat: 50,
  lng: 20,
  pricePln: 500_000,
  area: 50,
  yearBuilt: 2000,
  hasBalcony: 1,
  hasGarden: 0,
} as ListingRow

/**
 * No criterion is set, so a listing loses no points. The threshold of 100 makes `isMatch` strict:
 * a test that wants to allow a deviation has to lower it.
 */
const anything: RadarPreference = {
  userId: 4,
  transactionType: 'SELL',
  propertyType: null,
  city: '',
  selectedDistricts: [],
  maxPrice: null,
  minArea: null,
  minYear: null,
  lat: null,
  lng: null,
  radius: null,
  requireBalcony: false,
  requireGarden: false,
  requireElevator: false,
  requireParking: false,
  requireFurnished: false,
  requireTwoLevel: false,
  pushNotifications: true,
  minMatchThreshold: 100,
}

// A degree of latitude is 111.19 km.
const around = (km: number) => ({ lat: 50 + km / 111.195, lng: 20, radius: 10 })

// The third value is what remains of 100 points. A price 10 % too high costs 12.5 points and one
// 25 % too high costs 25. Half the minimum area costs 10.5, a wrong district 15, and a missing
// feature out of two required ones 10. A different transaction or property type gives 0 at once,
// whatever else fits. Scores are compared to one decimal, since prices such as 500,000 / 1.1 and
// the distances aren't exact.
test.each<[string, Partial<RadarPreference>, number]>([
  ['a radar without criteria', {}, 100],
  ['another transaction type', { transactionType: 'RENT' }, 0],
  ['another property type', { propertyType: 'COMMERCIAL' }, 0],
  ['a price 10 % above the maximum', { maxPrice: 500_000 / 1.1 }, 87.5],
  ['a price 25 % above the maximum', { maxPrice: 400_000 }, 75],
  ['an area 10 % below the minimum', { minArea: 50 / 0.9 }, 97],
  ['half the minimum area', { minArea: 100 }, 89.5],
  ['a home 15 years too old', { minYear: 2015 }, 96],
  ['a home 50 years too old', { minYear: 2050 }, 90],
  ['one of two required features', { requireBalcony: true, requireGarden: true }, 90],
  ['a district typed without accents', { city: 'KRAKOW', selectedDistricts: ['Debniki'] }, 100],
  ['another district', { city: 'kraków', selectedDistricts: ['Podgórze'] }, 85],
  ['a location at the edge of the radius', around(9.99), 100],
  ['a location half a radius outside', around(15), 92.5],
])('the score for %s (%j) is %d', (_case, wish, score) =>
  expect(matchScore(flat, { ...anything, ...wish })).toBeCloseTo(score, 1),
)

// At 4,950,000 the villa is about 82 % too dear and loses 25 points, no more than the flat that
// was 25 % too dear. At 5,000,000 it is 80 % above the maximum and loses nothing.
test('a maximum price at the end of the range means no limit', () => {
  const villa = { ...flat, pricePln: 9_000_000 }
  expect(matchScore(villa, { ...anything, maxPrice: 4_950_000 })).toBe(75)
  expect(matchScore(villa, { ...anything, maxPrice: 5_000_000 })).toBe(100)
})

test("the score doesn't reveal a hidden address, however small the radius is", () => {
  // About 53 m from the centre of the search, so clearly outside the radius of 0.01 km, which is
  // 10 m.
  const pin = { lat: 50.0004, lng: 19.9996 }
  const scoreOf = (isExactLocation: number) =>
    matchScore({ ...flat, ...pin, isExactLocation }, { ...anything, lat: 50, lng: 20, radius: 0.01 })
  // An exact location outside the circle costs 30 points. A hidden one must keep the full 100, or
  // moving a tiny circle around the map would show where the home is.
  expect([scoreOf(0), scoreOf(1)]).toEqual([100, 70])
})

// With a radius of 10 km and a threshold of 75, a home 14 km away is found and one 16 km away
// isn't, so the limit lies between them. The district is stricter: the score of 85 for another
// district in the table above exceeds the threshold of 50, and still the flat isn't found.
test('a lower threshold widens the search radius, but never adds districts', () => {
  const isFound = (wish: Partial<RadarPreference>) => isMatch(flat, { ...anything, ...wish })
  expect(isFound({ ...around(14), minMatchThreshold: 100 })).toBe(false)
  expect(isFound({ ...around(14), minMatchThreshold: 75 })).toBe(true)
  expect(isFound({ ...around(16), minMatchThreshold: 75 })).toBe(false)
  expect(isFound({ city: 'Kraków', selectedDistricts: ['Podgórze'], minMatchThreshold: 50 })).toBe(false)
})

describe('the service', () => {
  let service: TestService
  beforeAll(async () => void (service = await startService()))
  afterAll(() => service.close())

  test('stores one radar per user, and notifies once of a match, after its photos are uploaded', async () => {
    const { call, clock, outbox } = service
    const buyer = await service.signIn('osoba20@example.com')
    const admin = await service.signIn('admin@example.com')
    // The default radar belongs to user 4, so the id is replaced by that of the signed-in buyer.
    const save = (change: object) => call('POST /api/radar/preferences', { ...anything, userId: 20, ...change }, buyer)
    await save({ city: 'Zakopane' })
    // The second save replaces Zakopane with Hel. The reply already has COMMERCIAL for PREMISES,
    // and this is the radar that the shop below has to match.
    const { radarPreference } = (await save({ city: 'Hel', propertyType: 'PREMISES' })).body
    expect(radarPreference).toEqual({ ...anything, userId: 20, city: 'Hel', propertyType: 'COMMERCIAL' })
    // An administrator may read the radar of another user, whereas the buyer gets 403 for user 4.
    expect((await call('GET /api/radar/preferences?userId=20', null, admin)).body).toMatchObject({ radarPreference })
    expect((await call('GET /api/radar/preferences?userId=4', null, buyer)).status).toBe(403)
    // 40 is below the lowest threshold allowed, 50.
    expect((await save({ minMatchThreshold: 40 })).status).toBe(422)

    const seller = await service.signIn('sprzedajacy@example.com')
    const shop = {
      title: 'Sklep na deptaku',
      transactionType: 'SELL',
      propertyType: 'PREMISES',
      area: '40',
      price: '400000',
      city: 'Hel',
      district: 'Inny obszar',
      lat: 54.6,
      lng: 18.8,
      activateOnCreate: true,
    }
    const { offer } = (await call('POST /api/mobile/v1/offers', shop, seller)).body
    /** The pushes after this many more seconds. */
    const toldAfter = async (seconds: number) => {
      // The clock moves before the request, so the service handles the request at the later time.
      // Its reply isn't needed.
      clock.moveTo(clock.now() + seconds * SECOND)
      await call('GET /api/offers')
      return outbox.items('push', 'osoba20@example.com').map(({ data }) => data)
    }
    // Its photos are still being uploaded.
    expect(await toldAfter(300)).toEqual([])
    // Sets `updatedAt` as well, and the wait counts from there: nothing is sent after 60 seconds,
    // but the push is there after 120. Without photos even 300 seconds weren't enough.
    service.db.update('listings', offer.id, { images: '["/uploads/living-1.png"]', updatedAt: clock.now() })
    expect(await toldAfter(60)).toEqual([])
    expect(await toldAfter(60)).toEqual([{ feature: 'radar_match', type: 'radar_match' }])
    // Publishing the shop again must not repeat the push, because `radarNotices` already has a row
    // for this buyer and listing.
    await call(`PATCH /api/mobile/v1/offers/${offer.id}`, { newStatus: 'ARCHIVED' }, seller)
    await call(`POST /api/mobile/v1/offers/${offer.id}/activate`, {}, seller)
    expect(await toldAfter(300)).toHaveLength(1)
  })

  test('notifies once of a match, also after a price cut, and of homes similar to a favorite', async () => {
    const { call, clock, db, outbox } = service
    const [fan, seller] = [await service.signIn('osoba21@example.com'), await service.signIn('sprzedajacy@example.com')]
    const publish = async (title: string, price: number) => {
      const home = { transactionType: 'SELL', propertyType: 'HOUSE', area: '90', city: 'Hel', district: 'Inny obszar' }
      const body = { ...home, title, price: String(price), lat: 54.6, lng: 18.8, activateOnCreate: true }
      const { id } = (await call('POST /api/mobile/v1/offers', body, seller)).body.offer
      db.update('listings', id, { images: '["/uploads/living-1.png"]' })
      // 180 seconds is longer than the wait after an upload, which the test above puts at no more
      // than 120.
      clock.moveTo(clock.now() + 180 * SECOND)
      await call('GET /api/offers')
      return id as number
    }
    const news = () => outbox.items('push', 'osoba21@example.com').map(({ subject, body }) => `${subject}: ${body}`)
    const change = (id: number, body: object) => call(`PATCH /api/mobile/v1/offers/${id}`, body, seller)

    const liked = await publish('Dom z ogrodem', 800_000)
    await call(`POST /api/offers/${liked}/favorite`, null, fan)
    // Price news about favorites is off, so the price cuts below can only lead to pushes from the
    // radar.
    const device = { expoPushToken: 'fan', favorites: { enabled: true, notifyPriceChange: false } }
    await call('POST /api/notifications/device', device, fan)
    const radar = { ...anything, userId: 21, city: 'Hel', propertyType: 'HOUSE', maxPrice: 750_000 }
    await call('POST /api/radar/preferences', radar, fan)
    // A new title is no reason for a push, and at 800,000 the house is still above the maximum of
    // 750,000.
    await change(liked, { title: 'Dom z sadem' })
    expect(news()).toEqual([])
    // The cut to 740,000 makes the house fit for the first time. It then leaves the range at
    // 780,000 and returns to it, which must not send a second push.
    await change(liked, { priceAmount: 740_000 })
    await change(liked, { priceAmount: 780_000 })
    await change(liked, { priceAmount: 740_000 })
    expect(news()).toEqual(['Nowe dopasowanie w radarze: Dom z sadem, Hel'])

    await publish('Dom przy plaży', 745_000)
    // At 790,000 it is too dear for the radar and is announced only as similar to the favorite.
    // The house for 745,000 fits the radar and gets that push alone, not both.
    const dear = await publish('Dom z widokiem', 790_000)
    const all = [
      'Podobna oferta: Nowa oferta podobna do zapisanej: Dom z widokiem',
      'Nowe dopasowanie w radarze: Dom przy plaży, Hel',
      'Nowe dopasowanie w radarze: Dom z sadem, Hel',
    ]
    expect(news()).toEqual(all)
    // The push about a similar home isn't repeated either when the listing returns.
    await change(dear, { newStatus: 'ARCHIVED' })
    await call(`POST /api/mobile/v1/offers/${dear}/activate`, {}, seller)
    expect(news()).toEqual(all)
  })

  test('keeps the newest 200 searches', async () => {
    const token = await service.signIn('osoba21@example.com')
    const search = { userId: 21, source: 'advanced_search', eventType: 'RADAR_SEARCH', city: 'Hel' }
    // Searches run from January 1, one a day. Of 202, the first two are dropped, which leaves
    // January 3 as the oldest.
    for (let day = 0; day < 202; day++) {
      const searchedAt = new Date(Date.UTC(2025, 0, 1 + day)).toISOString()
      await service.call('POST /api/radar/search-history', { ...search, searchedAt }, token)
    }
    const searchedAt = new Date().toISOString()
    // The city alone fills the limit of 10,000 bytes, so the whole body exceeds it. Had this
    // search been stored, it would have pushed out January 3.
    const large = { ...search, searchedAt, city: 'x'.repeat(10_000) }
    expect((await service.call('POST /api/radar/search-history', large, token)).status).toBe(413)
    const sql = 'SELECT count(*) AS n, min(savedAt) AS oldest FROM searchHistory WHERE userId = 21'
    expect(service.db.one(sql)).toEqual({ n: 200, oldest: Date.UTC(2025, 0, 3) })
  })
})
