import { HOUR, iso } from '../lib/time'
import { type TestService, startService } from '../testing/startService'

let service: TestService
beforeAll(async () => void (service = await startService()))
afterAll(() => service.close())

test('adding or removing a favorite twice has the same effect as once', async () => {
  const token = await service.signIn('partner@example.com')
  const change = async (call: string) => (await service.call(call, null, token)).body.offerIds
  await change('POST /api/offers/2/favorite')
  expect(await change('POST /api/offers/1/favorite')).toEqual([2, 1])
  expect(await change('POST /api/offers/2/favorite')).toEqual([2, 1])
  expect(await change('DELETE /api/offers/2/favorite')).toEqual([1])
  expect(await change('DELETE /api/offers/2/favorite')).toEqual([1])
  expect(await change('GET /api/favorites')).toEqual([1])
  // A deleted listing, and one that only moderators can see yet.
  for (const id of [9999, 9])
    expect((await service.call(`POST /api/offers/${id}/favorite`, null, token)).status).toBe(404)
})

test('a user with several ties to a home gets a single notification for each change', async () => {
  const LISTING = 3
  const [buyer, owner] = [await service.signIn('osoba20@example.com'), await service.signIn('sprzedajacy@example.com')]
  const call = async (token: string, path: string, body: object | null = null) => {
    const answer = await service.call(path, body, token)
    expect([path, answer.status < 300]).toEqual([path, true])
    return answer.body
  }
  const inHours = (hours: number) => iso(service.clock.now() + hours * HOUR)
  await call(buyer, 'POST /api/notifications/device', { expoPushToken: 'phone', favorites: { enabled: true } })
  await call(buyer, `POST /api/offers/${LISTING}/favorite`)
  const bidAndBook = async () => {
    const times = { startsAt: inHours(0), endsAt: inHours(9) }
    const auction = { offerId: LISTING, startPrice: 700_000, ...times }
    const { id } = (await call(owner, 'POST /api/mobile/v1/auction/events', auction)).event
    await call(buyer, `POST /api/mobile/v1/auction/events/${id}/bids`, { amount: 700_000 })
    const slots = [{ startsAt: inHours(5), endsAt: inHours(6), capacity: 1 }]
    const openHouse = { offerId: LISTING, visitMode: 'FLEX', slots }
    const { event } = await call(owner, 'POST /api/mobile/v1/open-house/events', openHouse)
    await call(buyer, `POST /api/mobile/v1/open-house/slots/${event.slots[0].id}/reservations`, { guestCount: 1 })
  }
  const change = (body: object) => call(owner, `PATCH /api/mobile/v1/offers/${LISTING}`, body)
  const activate = () => call(owner, `POST /api/mobile/v1/offers/${LISTING}/activate`)

  await change({ newStatus: 'ARCHIVED' })
  await activate()
  await bidAndBook()
  await change({ status: 'PENDING' })
  await activate()
  await bidAndBook()
  await call(buyer, 'POST /api/deals/init', { offerId: LISTING })
  await change({ newStatus: 'ARCHIVED' })
  const calledOff =
    'Licytacja odwołana: Twoja oferta już nie wiąże. Dzień otwarty, na który masz rezerwację, został odwołany.'
  const title = service.db.one<{ title: string }>('SELECT title FROM listings WHERE id = ?', LISTING)!.title
  expect(service.outbox.items('push', 'osoba20@example.com').map(({ body }) => body)).toEqual([
    `Właściciel wycofał tę ofertę z rynku. ${calledOff}`,
    `Oferta „${title}” jest znów dostępna.`,
    calledOff,
    `Oferta „${title}” jest znów dostępna.`,
    `Oferta „${title}” nie jest już dostępna.`,
  ])
})

test('a failed transaction sends no notifications', () => {
  const { db, outbox } = service
  const before = outbox.items('push').length
  const about = { listingId: 1, tie: 'heart' } as const
  const fail = () => {
    outbox.push({ to: 4, title: 'Oferta', body: 'Sprzedana.', data: {}, about })
    throw new Error('broken')
  }
  expect(() => db.transaction(fail)).toThrow('broken')
  db.transaction(() => {})
  expect(outbox.items('push')).toHaveLength(before)
})

test('a device with notifications for favorites turned off gets the one for the radar match instead', async () => {
  const token = await service.signIn('osoba20@example.com')
  const { id } = service.db.one<{ id: number }>("SELECT id FROM users WHERE email = 'osoba20@example.com'")!
  for (const [expoPushToken, enabled] of [
    ['phone', true],
    ['tablet', false],
  ])
    await service.call('POST /api/notifications/device', { expoPushToken, favorites: { enabled } }, token)
  const push = { to: id, title: 'Oferta', data: {} }
  service.db.transaction(() => {
    const favorite = { favoriteNews: 'notifyPriceChange', about: { listingId: 1, tie: 'heart' } } as const
    service.outbox.push({ ...push, ...favorite, body: 'Tańsza.' })
    service.outbox.push({ ...push, about: { listingId: 1, tie: 'match' }, body: 'Pasuje.' })
  })
  expect(service.outbox.items('push', 'osoba20@example.com').slice(0, 2)).toMatchObject([
    { body: 'Pasuje.', devices: ['tablet'] },
    { body: 'Tańsza.', devices: ['phone'] },
  ])
})
