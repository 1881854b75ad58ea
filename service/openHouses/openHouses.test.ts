/*
 * Tests open houses through the API of one running service, and the splitting into slots directly.
 * All tests share its database, clock and outbox, so they use separate listings or hours to keep
 * their events from overlapping. The order matters too: the last test deletes the host's account,
 * which the others need.
 */
import { HOUR, MINUTE, iso } from '../lib/time'
import { type TestService, startService } from '../testing/startService'
import { splitIntoSlots } from './slots'

const OPEN_HOUSE = '/api/mobile/v1/open-house'
const HOST = 'sprzedajacy@example.com'

let service: TestService
let host: string
let anna: string
let piotr: string
beforeAll(async () => {
  service = await startService()
  host = await service.signIn(HOST)
  anna = await service.signIn('osoba20@example.com')
  piotr = await service.signIn('osoba21@example.com')
})
afterAll(() => service.close())

/**
 * Counts from the service's own clock, so the result shifts when a test moves that clock.
 */
const inHours = (hours: number) => iso(service.clock.now() + hours * HOUR)
/**
 * By default the window lasts 2.5 hours, which SLOT_60 splits into two visits of an hour, and the
 * last half hour is dropped. A change replaces whole fields, so passing slots discards the default
 * window.
 */
const create = (change: object = {}, token = host) =>
  service.call(
    `POST ${OPEN_HOUSE}/events`,
    {
      offerId: 2,
      visitMode: 'SLOT_60',
      publish: true,
      slots: [{ startsAt: inHours(24), endsAt: inHours(26.5), capacity: 3 }],
      ...change,
    },
    token,
  )
const reserve = (token: string, slotId: number, guestCount = 1) =>
  service.call(`POST ${OPEN_HOUSE}/slots/${slotId}/reservations`, { guestCount, note: '' }, token)
const get = async (path: string, token?: string) => (await service.call(`GET ${OPEN_HOUSE}/${path}`, null, token)).body

// Only full visits count: 75 minutes hold two of 30 minutes, but just one of 60. The last row
// shows that splitting stops at 49 slots, where 1e9 minutes would otherwise make over 33 million.
test.each([
  ['FLEX', 10, 1],
  ['SLOT_30', 75, 2],
  ['SLOT_60', 75, 1],
  ['SLOT_60', 30, 0],
  ['SLOT_30', 1e9, 49],
] as const)('the mode %s splits a window of %i minutes into %i slot(s)', (mode, minutes, count) =>
  expect(splitIntoSlots({ startsAt: 0, endsAt: minutes * MINUTE, capacity: 1 }, mode)).toHaveLength(count),
)

test('a reservation takes a whole visit slot, and only the host sees who made it', async () => {
  // Two slots with a capacity of 3 make the 6 spots.
  const created = await create()
  expect(created).toMatchObject({ status: 201, body: { event: { isHost: true, totalSpotsLeft: 6 } } })
  const { id, slots } = created.body.event
  expect(slots.map(({ startsAt }: { startsAt: string }) => startsAt)).toEqual([inHours(24), inHours(25)])

  // Two guests book a slot for three, yet no spot is left, because one reservation takes the whole
  // visit. The total falls from 6 to 3. The guest gets myReservation, while the list of
  // reservations stays empty for anyone but the host.
  const booked = await reserve(anna, slots[0].id, 2)
  const taken = { reservedCount: 2, spotsLeft: 0, isFull: true, reservations: [] }
  expect(booked).toMatchObject({
    status: 201,
    body: { event: { totalSpotsLeft: 3, slots: [{ ...taken, myReservation: { id: expect.any(Number) } }, {}] } },
  })
  expect((await reserve(piotr, slots[0].id)).status).toBe(409)
  // One visit per guest.
  expect((await reserve(anna, slots[1].id)).status).toBe(409)
  // The same slot as above, now read with the host's token, does list the guest.
  expect((await get(`events/${id}`, host)).event.slots[0].reservations).toMatchObject([{ userId: 20, guestCount: 2 }])
  expect((await get('events?scope=reservations', anna)).reservations).toMatchObject([{ event: { id } }])

  const { myReservation } = booked.body.event.slots[0]
  const cancel = (token: string) => service.call(`DELETE ${OPEN_HOUSE}/reservations/${myReservation.id}`, null, token)
  // Only the guest who made a reservation can delete it. That frees the whole slot, so the total
  // is back at 6 and not at 5.
  expect((await cancel(piotr)).status).toBe(403)
  expect((await cancel(anna)).body.event.totalSpotsLeft).toBe(6)
  // The newest push comes first: the cancellation, then the booking before it.
  expect(service.outbox.items('push', HOST).slice(0, 2)).toMatchObject([
    { data: { targetType: 'OFFER', offerId: 2, deeplink: 'brontavi://o/2' } },
    { body: expect.stringContaining('rezerwuje') },
  ])
})

test('a FLEX slot takes guests until it is full, and an open house ends with its last slot', async () => {
  const { clock } = service
  const window = { startsAt: inHours(2), endsAt: inHours(4), capacity: 4 }
  const { id, slots } = (await create({ offerId: 7, visitMode: 'FLEX', slots: [window] })).body.event
  const slotId = slots[0].id
  // Of the 4 spots, 3 are now taken. Two more guests don't fit, and the first guest can't book
  // again although one spot is free. A single guest then fills the slot.
  expect((await reserve(anna, slotId, 3)).status).toBe(201)
  expect((await reserve(piotr, slotId, 2)).status).toBe(409)
  expect((await reserve(anna, slotId)).status).toBe(409)
  expect((await reserve(piotr, slotId)).body.event.slots[0]).toMatchObject({ spotsLeft: 0, isFull: true })

  const isPublished = async () => (await get('ticker')).items.some(({ eventId }: { eventId: number }) => eventId === id)
  const start = clock.now()
  // An hour into the slot, the open house still counts as upcoming, and its next start is the one
  // that has already passed.
  clock.moveTo(start + 3 * HOUR)
  expect((await get('offers/7')).event).toMatchObject({ id, nextSlotStartsAt: window.startsAt })
  expect(await isPublished()).toBe(true)
  // This is exactly the end of the slot, which already counts as over. The reservation can't be
  // cancelled any more, and the event leaves the ticker and the listing, but its own address still
  // works.
  clock.moveTo(start + 4 * HOUR)
  const [{ reservationId }] = (await get('events?scope=reservations', anna)).reservations
  expect((await service.call(`DELETE ${OPEN_HOUSE}/reservations/${reservationId}`, null, anna)).status).toBe(409)
  expect((await get('offers/7')).event).toBeNull()
  expect(await isPublished()).toBe(false)
  expect((await get(`events/${id}`)).event).toMatchObject({ nextSlotStartsAt: null, totalSpotsLeft: 0 })
  // Later tests share this clock, so it has to go back.
  clock.moveTo(start)
  // As if a moderator had taken the listing down.
  service.db.update('listings', 7, { publishedAt: null })
  expect((await service.call(`GET ${OPEN_HOUSE}/events/${id}`)).status).toBe(404)
})

test('guests are notified once if the open house is cancelled, or the home sold or reserved', async () => {
  const { id, slots } = (await create({ offerId: 8 })).body.event
  // A retry after a lost response.
  expect((await create({ offerId: 8 })).status).toBe(409)
  await reserve(anna, slots[0].id)
  const cancel = (token: string, status = 'CANCELLED') =>
    service.call(`PATCH ${OPEN_HOUSE}/events/${id}`, { status }, token)
  expect((await cancel(anna)).status).toBe(403)
  // The only status a host can set is CANCELLED.
  expect((await cancel(host, 'PUBLISHED')).status).toBe(422)
  await cancel(host)
  // Cancelling again succeeds without a second push, which the single item in callOffs below
  // confirms.
  expect((await cancel(host)).body.event.status).toBe('CANCELLED')
  const callOffs = () =>
    service.outbox.items('push', 'osoba20@example.com').filter(({ body }) => body.includes('Dzień otwarty'))
  expect(callOffs()).toMatchObject([{ subject: expect.stringMatching(/kawalerka/) }])
  // Without a token the cancelled event is gone, but the guest who booked it can still open it
  // below.
  expect((await service.call(`GET ${OPEN_HOUSE}/events/${id}`)).status).toBe(404)
  expect((await reserve(piotr, slots[0].id)).status).toBe(409)
  expect((await get(`events/${id}`, anna)).event.status).toBe('CANCELLED')
  // Guests who missed the push still find the event among their visits.
  expect((await get('events?scope=reservations', anna)).reservations).toContainEqual(
    expect.objectContaining({ event: expect.objectContaining({ id, status: 'CANCELLED' }) }),
  )

  // A home that is sold or reserved cancels its open houses too.
  const ends = [
    [8, { newStatus: 'SOLD' }],
    [5, { status: 'PENDING' }],
  ] as const
  for (const [offerId, change] of ends) {
    // Guests of two events are notified only once.
    const late = { startsAt: inHours(50), endsAt: inHours(51), capacity: 1 }
    // This window lies well after the default one, so both events fit on the same listing. One
    // visit per guest applies within an event, so the same guest can book both.
    const further = (await create({ offerId, slots: [late] })).body.event
    // For listing 8, this is the same time as the event cancelled above, so a cancelled event must
    // not block its hours.
    const other = (await create({ offerId })).body.event
    for (const event of [further, other]) await reserve(anna, event.slots[0].id)
    await service.call(`PATCH /api/mobile/v1/offers/${offerId}`, change, host)
    expect((await service.call(`GET ${OPEN_HOUSE}/events/${other.id}`)).status).toBe(404)
  }
  // One push from the direct cancellation and one for each of the two listings, although the guest
  // had two bookings on each of them.
  expect(callOffs()).toHaveLength(3)
})

test('refuses invalid open houses and reservations', async () => {
  const window = (from: number, to: number, capacity = 1) => ({
    slots: [{ startsAt: inHours(from), endsAt: inHours(to), capacity }],
  })
  // The windows fail in turn for a start in the past, an end before the start, half an hour being
  // too short for SLOT_60, a capacity above 50, and a length of 49 hours.
  const cases: [object, number][] = [
    [{ offerId: 15 }, 403],
    [{ offerId: 11 }, 409],
    [{ slots: [] }, 422],
    [window(-1, 2), 422],
    [window(3, 2), 422],
    [window(2, 2.5), 422],
    [window(2, 3, 51), 422],
    [window(1, 50), 422],
  ]
  // Comparing the change together with the status makes a failure show which case it was.
  for (const [change, status] of cases) expect([change, (await create(change)).status]).toEqual([change, status])
  const { slots } = (await create(window(48, 49))).body.event
  expect((await reserve(host, slots[0].id)).status).toBe(403)
  expect((await reserve(anna, slots[0].id, 6)).status).toBe(422)
  expect((await service.call(`GET ${OPEN_HOUSE}/events?scope=host`)).status).toBe(401)

  // Eleven events follow each other hour by hour. Windows that only touch don't overlap, so the
  // first ten pass, and the first conflict is the eleventh, at index 10, from the maximum of
  // upcoming events.
  const statuses = []
  for (let more = 0; more < 11; more++)
    statuses.push((await create({ offerId: 3, ...window(24 + more, 25 + more) })).status)
  expect(statuses.indexOf(409)).toBe(10)
})

test('notifies host or guest when the account of the other is deleted', async () => {
  // Two hours make two slots for one guest each, so the leaving guest and the one who stays don't
  // compete for a spot.
  const { slots } = (await create({ offerId: 6, slots: [{ startsAt: inHours(70), endsAt: inHours(72), capacity: 1 }] }))
    .body.event
  const leaving = await service.signIn('osoba22@example.com')
  await reserve(leaving, slots[1].id)
  await service.call('DELETE /api/mobile/v1/user/me', { password: 'Haslo123!' }, leaving)
  expect(service.outbox.items('push', HOST)[0]!.body).toContain('rezygnuje z terminu')
  await reserve(piotr, slots[0].id)
  const admin = await service.signIn('admin@example.com')
  // User 3 is the host, so this cancels the open house that still has a booking.
  await service.call('DELETE /api/mobile/v1/admin/users', { userId: 3 }, admin)
  expect(service.outbox.items('push', 'osoba21@example.com')[0]).toMatchObject({
    body: expect.stringContaining('został odwołany'),
  })
})
