import { type Service } from '../lib/service'
import { DAY, HOUR, MINUTE } from '../lib/time'
import { findListing } from '../listings/store'
import { atHour } from './generators/calendar'
import { BUYER, SELLER } from './people'

// The sample events are created first, so their ids start at 1. `renewEvents` relies on that.

/** An open house that is running now, and visits of half an hour tomorrow. */
function slotTimes(now: number) {
  const opened = now - (now % HOUR) - HOUR
  const visits = [0, 1, 2, 3, 4, 5].map(index => atHour(now, 1, 16) + index * 30 * MINUTE)
  return [
    { startsAt: opened, endsAt: opened + 5 * HOUR },
    ...visits.map(startsAt => ({ startsAt, endsAt: startsAt + 30 * MINUTE })),
  ]
}

const BOOKINGS = [
  { slotId: 2, userId: 14, guestCount: 2, note: 'Przyjdę z mamą.' },
  { slotId: 4, userId: BUYER, guestCount: 1, note: null },
  { slotId: 5, userId: 22, guestCount: 1, note: null },
]

/** Running, upcoming and past auctions. Bids are user id and amount; the buyer is outbid in the first. */
const auctions = (now: number) => [
  {
    listingId: 2,
    times: { startsAt: now - 20 * HOUR, endsAt: now + 5 * HOUR },
    prices: { startPrice: 270_000, reservePrice: 290_000, minIncrement: 2000 },
    bids: [
      [12, 270_000],
      [BUYER, 275_000],
      [20, 280_000],
      [BUYER, 286_000],
      [12, 292_000],
    ] as const,
  },
  {
    listingId: 3,
    times: { startsAt: now + 3 * HOUR, endsAt: now + 3 * DAY },
    prices: { startPrice: 200_000, reservePrice: 0, minIncrement: null },
    bids: [],
  },
  {
    listingId: 8,
    times: { startsAt: now - 5 * DAY, endsAt: now - 2 * DAY },
    prices: { startPrice: 450_000, reservePrice: 0, minIncrement: 5000 },
    bids: [
      [20, 450_000],
      [17, 460_000],
      [20, 465_000],
    ] as const,
  },
]

export function addEvents({ db }: Service, now: number): void {
  const event = { hostId: SELLER, createdAt: now - 6 * DAY }
  db.insert('openHouses', { ...event, listingId: 6, visitMode: 'FLEX', title: 'Otwarte drzwi na kawę' })
  db.insert('openHouses', { ...event, listingId: 1, visitMode: 'SLOT_30', description: 'Domofon: Zawada.' })
  slotTimes(now).forEach((times, index) =>
    db.insert('openHouseSlots', {
      ...times,
      ...(index === 0 ? { eventId: 1, capacity: 12 } : { eventId: 2, capacity: 2 }),
    }),
  )
  for (const booking of BOOKINGS) db.insert('openHouseReservations', { ...booking, createdAt: now - DAY })

  for (const { listingId, times, prices, bids } of auctions(now)) {
    const currency = findListing(db, listingId)!.priceCurrency
    const isEndTold = times.endsAt <= now
    const auctionId = db.insert('auctions', { ...event, ...times, ...prices, listingId, currency, isEndTold })
    bids.forEach(([userId, amount], index) =>
      db.insert('auctionBids', { auctionId, userId, amount, createdAt: times.startsAt + (index + 1) * 3 * HOUR }),
    )
  }
}

/**
 * Moves the sample events to new times, except those that users have joined or cancelled, or whose listing has changed
 * since and may be sold.
 */
export function renewEvents({ db }: Service, now: number, madeAt: number): void {
  const idsOf = (sql: string, ...values: number[]) => db.all<{ id: number }>(sql, ...values).map(({ id }) => id)
  const isOnChanged = 'listingId IN (SELECT id FROM listings WHERE updatedAt > ?)'

  const visited = idsOf(
    `SELECT eventId AS id FROM openHouseSlots WHERE id IN (SELECT slotId FROM openHouseReservations WHERE id > ?)
     UNION SELECT id FROM openHouses WHERE status = 'CANCELLED' OR ${isOnChanged}`,
    BOOKINGS.length,
    madeAt,
  )
  slotTimes(now).forEach(({ startsAt, endsAt }, index) =>
    db.run(
      `UPDATE openHouseSlots SET startsAt = ?, endsAt = ?
       WHERE id = ? AND eventId NOT IN (SELECT value FROM json_each(?))`,
      startsAt,
      endsAt,
      index + 1,
      JSON.stringify(visited),
    ),
  )

  const samples = auctions(now)
  const joined = idsOf(
    `SELECT auctionId AS id FROM auctionBids WHERE id > ?
     UNION SELECT id FROM auctions WHERE isCancelled = 1 OR ${isOnChanged}
       OR listingId IN (SELECT listingId FROM auctions WHERE id > ?)`,
    samples.reduce((sum, { bids }) => sum + bids.length, 0),
    madeAt,
    samples.length,
  )
  samples.forEach(({ times }, index) => {
    const auctionId = index + 1
    if (joined.includes(auctionId)) return
    db.run(
      `UPDATE auctionBids SET createdAt = createdAt + ?1 - (SELECT startsAt FROM auctions WHERE id = ?2)
       WHERE auctionId = ?2`,
      times.startsAt,
      auctionId,
    )
    db.update('auctions', auctionId, { ...times, isEndTold: times.endsAt <= now })
  })
}
