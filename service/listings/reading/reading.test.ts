import { PUBLICATION_MS } from '@/domain/listing/publication'

import { DAY } from '../../lib/time'
import { growMarket } from '../../testing/growMarket'
import { type TestService, startService } from '../../testing/startService'
import { type Offer } from '../offer'

let service: TestService
let seller: string
let buyer: string
let admin: string
beforeAll(async () => {
  service = await startService()
  seller = await service.signIn('sprzedajacy@example.com')
  buyer = await service.signIn('kupujacy@example.com')
  admin = await service.signIn('admin@example.com')
})
afterAll(() => service.close())

const list = async (query: string, token?: string): Promise<Offer[]> =>
  (await service.call(`GET /api/mobile/v1/offers${query}`, null, token)).body.offers
const single = (id: number, token?: string) => service.call(`GET /api/mobile/v1/offers/${id}`, null, token)
const sellersOne = (state: string) =>
  service.db.one<{ id: number }>('SELECT id FROM listings WHERE userId = 3 AND state = ?', state)!.id
const statuses = (offers: Offer[]) => [...new Set(offers.map(({ status }) => status))].sort()

test('lists open listings for everybody, and all listings of an owner only for them and administrators', async () => {
  const open: Offer[] = (await service.call('GET /api/offers')).body
  expect(open).toHaveLength(340)
  expect(statuses(open)).toEqual(['ACTIVE'])
  const times = open.map(({ publishedAt }) => publishedAt)
  expect(times).toEqual([...times].sort().reverse())

  expect(await list('?catalog=1', buyer)).toHaveLength(340)
  expect(await list('?userId=3')).toHaveLength(8)
  expect(statuses(await list('?includeAll=true&userId='))).toEqual([
    'ACTIVE',
    'ARCHIVED',
    'CLOSED',
    'EXPIRED',
    'OFF_MARKET',
    'SOLD',
  ])
  const sellers = await list('?includeAll=true', seller)
  expect(sellers.filter(({ userId }) => userId === 3)).toHaveLength(14)
  expect(sellers.filter(({ userId, status }) => userId !== 3 && status === 'PENDING')).toHaveLength(0)

  const all = '?includeAll=true&userId=3'
  expect((await service.call(`GET /api/mobile/v1/offers${all}`)).status).toBe(401)
  expect((await service.call(`GET /api/mobile/v1/offers${all}`, null, buyer)).status).toBe(403)
  for (const token of [seller, admin]) {
    const own = await list(all, token)
    expect(own).toHaveLength(14)
    expect(own[0]).toHaveProperty('landRegistryNumber')
  }
})

test('hides waiting listings, and shows reserved ones as off the market, except to owner and buyer', async () => {
  const waiting = sellersOne('WAITING')
  expect((await single(waiting, buyer)).status).toBe(404)
  expect((await single(waiting, seller)).body.offer).toMatchObject({ status: 'PENDING', expiresAt: null })
  const now = service.clock.now()
  const deal = { buyerId: 4, sellerId: 3, createdAt: now, updatedAt: now }
  service.db.insert('deals', { ...deal, listingId: waiting })
  expect((await single(waiting, buyer)).body.offer.status).toBe('CLOSED')

  const reserved = sellersOne('RESERVED')
  expect((await single(reserved)).body.offer.status).toBe('OFF_MARKET')
  expect((await single(reserved, seller)).body.offer.status).toBe('PENDING')
  expect((await service.call(`GET /api/offers/${reserved}`)).status).toBe(404)

  const dealId = service.db.insert('deals', { ...deal, listingId: reserved })
  expect((await single(reserved, buyer)).body.offer.status).toBe('PENDING')
  service.db.update('deals', dealId, { status: 'SOLD_TO_ANOTHER' })
  expect((await single(reserved, buyer)).body.offer.status).toBe('OFF_MARKET')
})

test('a hidden address is visible only to the owner and to buyers with an agreed visit', async () => {
  const { db, clock } = service
  const id = sellersOne('ACTIVE')
  const place = { street: 'ul. Długa 5 m. 12', lat: 52.234567, lng: 21.012345 }
  db.update('listings', id, { ...place, isExactLocation: false, apartmentNumber: '12' })
  const rough = { street: 'ul. Długa', lat: 52.235, lng: 21.012 }

  expect((await single(id)).body.offer).toMatchObject(rough)
  expect((await single(id)).body.offer).not.toHaveProperty('apartmentNumber')
  db.update('listings', id, { street: '12B' })
  expect((await single(id)).body.offer.street).toBeNull()
  db.update('listings', id, { street: '12 Rue de Rivoli', localityCountryCode: 'FR' })
  expect((await single(id)).body.offer.street).toBe('Rue de Rivoli')
  db.update('listings', id, place)
  expect((await single(id, seller)).body.offer).toMatchObject({ ...place, apartmentNumber: '12' })
  const { offer } = (await service.call(`GET /api/offers/${id}`, null, seller)).body
  for (const key of ['street', 'lat', 'lng', 'apartmentNumber']) expect(offer).not.toHaveProperty(key)

  const times = { createdAt: clock.now(), updatedAt: clock.now() }
  const dealId = db.insert('deals', { listingId: id, buyerId: 4, sellerId: 3, ...times })
  expect((await single(id, buyer)).body.offer).toMatchObject(rough)
  const visit = { dealId, senderId: 4, proposedDate: clock.now() + DAY, state: 'ACCEPTED', createdAt: clock.now() }
  db.insert('dealAppointments', visit)
  expect((await single(id, buyer)).body.offer).toMatchObject(place)
})

test('only owner and administrators see the number of current bids and booked visits', async () => {
  const booked = async (id: number, token: string) =>
    (await service.call(`GET /api/mobile/v1/offers/${id}/booked`, null, token)).body
  expect(await booked(1, seller)).toMatchObject({ bids: 0, visits: 3 })
  expect(await booked(2, seller)).toMatchObject({ bids: 5, visits: 0 })
  // The auction on this listing is over.
  expect(await booked(8, await service.signIn('admin@example.com'))).toMatchObject({ bids: 0, visits: 0 })
  expect(await booked(1, buyer)).toMatchObject({ success: false })
})

test('a listing expires when its publication period ends', async () => {
  const id = sellersOne('ACTIVE')
  const { clock } = service
  const before = clock.now()
  clock.moveTo(before + PUBLICATION_MS)
  expect((await single(id)).body.offer.status).toBe('EXPIRED')
  expect((await service.call('GET /api/offers')).body).toHaveLength(0)
  clock.moveTo(before)
})

test('responds with 304 until a list changes, unless the caller sees other data in it', async () => {
  const read = async (tag: string | null, token?: string) => {
    const headers = { ...(tag && { 'If-None-Match': tag }), ...(token && { Authorization: `Bearer ${token}` }) }
    const { status, headers: answered } = await fetch(`${service.origin}/api/mobile/v1/offers`, { headers })
    return { status, tag: answered.get('etag') }
  }
  const id = sellersOne('ACTIVE')
  const { tag } = await read(null)
  await service.call(`POST /api/mobile/v1/offers/${id}/view`)
  const newcomer = await service.signIn('nowy@example.com')
  const statuses = async () => [
    (await read(tag)).status,
    (await read(tag, newcomer)).status,
    (await read(tag, seller)).status,
  ]
  expect(await statuses()).toEqual([304, 304, 200])
  expect((await list('', seller)).find(offer => offer.id === id)).toHaveProperty('apartmentNumber')
  expect((await list('', newcomer)).find(offer => offer.id === id)).not.toHaveProperty('apartmentNumber')

  await service.call(`PATCH /api/mobile/v1/offers/${id}`, { title: 'Nowy tytuł' }, seller)
  expect(await statuses()).toEqual([200, 200, 200])
  expect((await list('')).find(offer => offer.id === id)?.title).toBe('Nowy tytuł')
})

test('a catalogue sync returns all listings that changed or expired since its mark, however old it is', async () => {
  const read = async (mark = '') => (await service.call(`GET /api/mobile/v1/offers?catalog=1&mark=${mark}`, null)).body
  const { offers, mark } = await read()
  const [first, second, third] = offers.map(({ id }: Offer) => id)
  service.db.update('listings', first, { title: 'Nowy tytuł' })
  const often = await read(mark)
  service.db.update('listings', second, { title: 'Nowy tytuł' })
  await read(often.mark)
  const seldom = await read(mark)
  expect(seldom.offers.map(({ id }: Offer) => id).sort()).toEqual([first, second].sort())

  service.db.update('listings', third, { expiresAt: service.clock.now() + DAY })
  const { mark: before } = await read(seldom.mark)
  service.clock.moveTo(service.clock.now() + 2 * DAY)
  expect((await read(before)).gone).toContain(third)
})

test('a catalogue sync in slices misses no changes made meanwhile, and later returns only changes', async () => {
  const { db } = service
  growMarket(db, 2500, service.clock.now())
  const known = new Map<number, Offer>()
  let mark = ''
  const readOn = async (token?: string) => {
    const { body } = await service.call(`GET /api/mobile/v1/offers?catalog=1&mark=${mark}`, null, token)
    if (body.startsAnew) known.clear()
    for (const id of body.gone) known.delete(id)
    for (const offer of body.offers) known.set(offer.id, offer)
    mark = body.mark
    return body
  }
  expect(await readOn()).toMatchObject({ startsAnew: true, hasMore: true })
  const [first, second] = known.keys()
  db.update('listings', first!, { state: 'SOLD' })
  db.update('listings', second!, { publishedAt: 1, title: 'Nowy tytuł' })
  while ((await readOn()).hasMore);
  const all = await list('')
  expect([...known.keys()].sort()).toEqual(all.map(({ id }) => id).sort())
  expect(known.get(second!)?.title).toBe('Nowy tytuł')
  const brief = known.get(second!)!
  expect(all.find(({ id }) => id === second)).toMatchObject({ ...brief, images: expect.arrayContaining(brief.images) })

  expect(await readOn()).toMatchObject({ startsAnew: false, hasMore: false, offers: [], gone: [] })
  db.run('DELETE FROM listings WHERE id = ?', second!)
  db.update('listings', first!, { state: 'ACTIVE' })
  expect(await readOn()).toMatchObject({ startsAnew: false, offers: [{ id: first }], gone: [second] })
  // Callers who see other listings than before start again.
  expect(await readOn(seller)).toMatchObject({ startsAnew: true })
})
