import { mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'

import { createService } from '../createService'
import { fakeClock } from '../lib/clock'
import { type Service } from '../lib/service'
import { DAY, HOUR } from '../lib/time'
import { TEST_START } from '../testing/startService'

const dataDir = mkdtempSync(join(tmpdir(), 'seed-test-'))
afterAll(() => rmSync(dataDir, { recursive: true }))

type Look<Result> = (sql: (text: string) => unknown[], service: Service) => Result

async function withService<Result>(clock: string, look: Look<Result>): Promise<Result> {
  const app = createService({ dataDir, clock: fakeClock(clock) })
  const result = look(text => app.service.db.all(text), app.service)
  await app.close()
  return result
}

/** The running sample auctions, and the numbers of running open houses and upcoming visits. */
const events = `SELECT (SELECT group_concat(id) FROM auctions WHERE startsAt <= %now AND endsAt > %now) AS live,
  sum(startsAt <= %now AND endsAt > %now) AS windows, sum(startsAt > %now) AS visits FROM openHouseSlots`
const count = 'SELECT state, expiresAt > %now AS isOn, count(*) AS n FROM listings GROUP BY 1, 2 ORDER BY 1, 2'

test('creates the same sample data each time, and renews expired samples at a later start', async () => {
  const later = new Date(Date.parse(TEST_START) + 60 * DAY).toISOString()
  const at = (clock: string, question: string) =>
    withService(clock, sql => sql(question.replaceAll('%now', String(Date.parse(clock)))))
  const states = (clock: string) => at(clock, count)
  const first = await states(TEST_START)
  expect(first).toEqual([
    { state: 'ACTIVE', isOn: 0, n: 10 },
    { state: 'ACTIVE', isOn: 1, n: 340 },
    { state: 'ARCHIVED', isOn: 1, n: 12 },
    { state: 'REJECTED', isOn: null, n: 8 },
    { state: 'RESERVED', isOn: 1, n: 4 },
    { state: 'SOLD', isOn: 1, n: 14 },
    { state: 'WAITING', isOn: null, n: 12 },
  ])
  expect((await states(later)).slice(0, 2)).toEqual(first.slice(0, 2))
  for (const clock of [TEST_START, later])
    expect(await at(clock, events)).toEqual([{ live: '1', windows: 1, visits: 6 }])

  const texts = (sql: (text: string) => unknown[]) => sql('SELECT id, title, price, city, lat FROM listings')
  const here = await withService(TEST_START, texts)
  const elsewhere = createService({ clock: fakeClock(later) })
  expect(elsewhere.service.db.all('SELECT id, title, price, city, lat FROM listings')).toEqual(here)
  await elsewhere.close()
})

test("a later start doesn't renew samples that a user has changed", async () => {
  const at = (hours: number) => new Date(Date.parse(TEST_START) + hours * HOUR).toISOString()
  const own = `SELECT startsAt, endsAt, (SELECT group_concat(amount || '@' || createdAt) FROM auctionBids WHERE auctionId = 1)
      AS bids, (SELECT startsAt FROM openHouseSlots WHERE id = 3) AS visit,
      (SELECT expiresAt FROM listings WHERE id = 1) AS expiresAt,
      (SELECT endsAt FROM auctions WHERE listingId = 3) AS endOnSold FROM auctions WHERE id = 1`
  const before = await withService(at(0), (sql, { db }) => {
    const createdAt = Date.parse(at(1))
    db.insert('auctionBids', { auctionId: 1, userId: 5, amount: 300_000, createdAt })
    db.insert('openHouseReservations', { slotId: 3, userId: 5, guestCount: 1, createdAt })
    db.update('listings', 1, { title: 'Moje', updatedAt: createdAt })
    db.update('listings', 3, { state: 'SOLD', updatedAt: createdAt })
    return sql(own)
  })
  expect(await withService(at(24 * 40), sql => sql(own))).toEqual(before)
})
