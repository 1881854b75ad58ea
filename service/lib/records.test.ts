import fc from 'fast-check'

import { scaledRuns } from '@/testing/simulation'

import { findListing } from '../listings/store'
import { matchingRadars } from '../radar/notifyRadars'
import { type TestService, startService } from '../testing/startService'
import { Db, type Value } from './database'
import { processSafely } from './records'

const complaints = jest.spyOn(console, 'error').mockImplementation()
let service: TestService
beforeEach(async () => {
  complaints.mockClear()
  service = await startService()
})
afterEach(() => service.close())

test('every list leaves out a damaged listing, but not the others', async () => {
  const { db, clock, call, signIn } = service
  const damaged = 1
  const now = clock.now()
  // Puts the damaged listing into every list: market, deals, auctions and open houses.
  const auction = { hostId: 3, currency: 'PLN', startPrice: 1, reservePrice: 0, startsAt: now - 1, endsAt: now + 1e6 }
  const openHouse = { hostId: 3, visitMode: 'GROUP', createdAt: now }
  for (const listingId of [damaged, 2]) {
    db.update('listings', listingId, { userId: 3, state: 'ACTIVE', expiresAt: now + 1e9 })
    db.insert('deals', { listingId, buyerId: 4, sellerId: 3, createdAt: now, updatedAt: now })
    db.insert('auctions', { listingId, ...auction, createdAt: now })
    const eventId = db.insert('openHouses', { listingId, ...openHouse })
    db.insert('openHouseSlots', { eventId, startsAt: now + 1e6, endsAt: now + 2e6, capacity: 1 })
  }
  db.update('listings', damaged, { images: '["/uploads/half of a na' })

  const tokens = {
    guest: '',
    seller: await signIn('sprzedajacy@example.com'),
    admin: await signIn('admin@example.com'),
  }
  const lists: [reader: keyof typeof tokens, path: string][] = [
    ['guest', 'offers'],
    ['guest', 'offers?catalog=1&mark='],
    ['guest', 'offers?userId=3'],
    ['seller', 'offers?userId=3&includeAll=true'],
    ['guest', 'discovery/feed?limit=100'],
    ['guest', 'auction/events'],
    ['guest', 'open-house/events'],
    ['admin', 'admin/offers?status=ACTIVE'],
    ['admin', 'admin/users/3'],
  ]
  for (const [reader, path] of lists) {
    const { status, body } = await call(`GET /api/mobile/v1/${path}`, null, tokens[reader])
    const list: { id: number; offerId?: number }[] = body.offers ?? body.events ?? body.user.offers
    const listings = list.map(({ id, offerId }) => offerId ?? id)
    expect([path, status, listings.includes(damaged), listings.length > 0]).toEqual([path, 200, false, true])
  }
  const { deals } = (await call('GET /api/mobile/v1/deals', null, tokens.seller)).body
  expect(deals.find(({ offerId }: { offerId: number }) => offerId === damaged).offer.imageUrl).toBeNull()
  const { body } = await call('GET /api/users/3/public')
  expect(body.offers.length).toBeGreaterThan(0)
  const ofListing = complaints.mock.calls.filter(([text]) => text.includes(`listing ${damaged} `))
  expect(ofListing).toHaveLength(1)

  db.run("UPDATE pageVisits SET createdAt = 'x', country = 'x' WHERE id = 1")
  expect((await call('GET /api/mobile/v1/admin/stats', null, tokens.admin)).status).toBe(200)
  db.run('UPDATE radarPreferences SET preference = ? WHERE userId = 4', '{"city":')
  expect(matchingRadars(db, findListing(db, 2)!)).toEqual(expect.any(Array))
  expect((await call('DELETE /api/mobile/v1/admin/offers', { offerId: damaged }, tokens.admin)).status).toBe(200)
})

test("a listing with damaged times doesn't change the order of the others", async () => {
  const { db, listingCache, clock, call } = service
  const read = async (): Promise<number[]> => (await call('GET /api/offers')).body.map(({ id }: { id: number }) => id)
  const before = await read()
  const damaged = before[150]
  db.update('listings', damaged!, { publishedAt: 'x', expiresAt: 'x' })
  for (const id of before) {
    if (id !== damaged) db.update('listings', id, { price: 1 })
    listingCache.catchUp()
  }
  expect(await read()).toEqual(before.filter(id => id !== damaged))
  // Otherwise every poll would download the whole list again.
  expect(listingCache.versionAt(clock.now())).toBe(listingCache.versionAt(clock.now()))
})

test('every list still loads after any value in the database was damaged', async () => {
  const { db, call, signIn } = service
  const tokens = [await signIn('sprzedajacy@example.com'), await signIn('admin@example.com')]
  const columns = db.all<{ table: string; name: string }>(
    `SELECT tables.name AS "table", columns.name FROM sqlite_master AS tables, pragma_table_info(tables.name) AS columns
     WHERE tables.type = 'table' AND columns.name <> 'id' AND tables.name IN
       ('listings', 'users', 'auctions', 'auctionBids', 'openHouses', 'openHouseSlots', 'deals', 'dealMessages',
        'contactMessages', 'reviews', 'radarPreferences', 'legalChecks', 'reports', 'pageVisits')`,
  )
  const lists = [
    ['offers', 'offers?catalog=1&mark=', 'offers?userId=3&includeAll=true', 'discovery/feed', 'contact/threads'],
    ['auction/events', 'auction/events?scope=host', 'open-house/events', 'open-house/events?scope=host', 'deals'],
    ['admin/offers?status=PENDING', 'admin/users', 'admin/users/3', 'admin/reports', 'admin/stats'],
    ['admin/legal-verification', 'admin/radar-analytics'],
  ].flat()
  const odd = fc.constantFrom('', 'x', '{"half":', 'null', 1e300, -1)
  await fc.assert(
    fc.asyncProperty(fc.constantFrom(...columns), fc.nat(), odd, async ({ table, name }, row, value) => {
      // Leaves the first rows alone, because they are the users who read.
      const rows = db.all<Record<string, Value>>(`SELECT rowid AS row, ${name} AS value FROM ${table} WHERE rowid > 4`)
      const { row: at = 0, value: before = null } = rows[row % rows.length] ?? {}
      const write = (changed: Value) => db.run(`UPDATE ${table} SET ${name} = ? WHERE rowid = ?`, changed, at)
      try {
        write(value)
      } catch {
        return
      }
      for (const path of lists) {
        const { status } = await call(`GET /api/mobile/v1/${path}`, null, tokens[Number(path.startsWith('admin'))])
        expect([path, status]).toEqual([path, 200])
      }
      write(before)
    }),
    { numRuns: scaledRuns(25) },
  )
}, 600_000)

test('processSafely handles each due record once, even if one fails, but retries after a full disk', () => {
  const db = new Db(':memory:')
  db.exec(
    'CREATE TABLE homes (id INTEGER PRIMARY KEY, isTold INTEGER, news TEXT); INSERT INTO homes (id) VALUES (1), (2), (3)',
  )
  const work = jest.fn(({ id }: { id: number }) => {
    db.update('homes', id, { news: 'half' })
    if (id === 2) throw new Error('unreadable')
    db.update('homes', id, { news: 'told' })
  })
  const tell = () => {
    const due = db.all<{ id: number }>('SELECT id FROM homes WHERE isTold IS NULL')
    processSafely(db, 'home', due, ({ id }) => db.update('homes', id, { isTold: true }), work)
  }
  tell()
  tell()
  expect(work).toHaveBeenCalledTimes(3)
  expect(db.all('SELECT news FROM homes')).toEqual([{ news: 'told' }, { news: null }, { news: 'told' }])
  expect(complaints).toHaveBeenCalledTimes(1)

  // On a full disk the job is retried later, because the record isn't damaged.
  db.insert('homes', { id: 4 })
  work.mockImplementationOnce(() => {
    throw Object.assign(new Error('database or disk is full'), { code: 'SQLITE_FULL' })
  })
  expect(tell).toThrow('full')
  tell()
  expect(db.one('SELECT news FROM homes WHERE id = 4')).toEqual({ news: 'told' })
  db.close()
})
