import { Readable } from 'node:stream'

import { PUBLICATION_MS } from '@/domain/listing/publication'

import { MINUTE, SECOND } from '../lib/time'
import { type TestService, startService } from '../testing/startService'

const PATH = '/api/mobile/v1/admin'

let service: TestService
let admin: string
beforeAll(async () => {
  service = await startService()
  admin = await service.signIn('admin@example.com')
})
afterAll(() => service.close())

const ask = async (path: string) => (await service.call(`GET ${PATH}/${path}`, null, admin)).body
const tell = (methodAndPath: string, body: object = {}) => {
  const [method, path] = methodAndPath.split(' ')
  return service.call(`${method} ${PATH}/${path}`, body, admin)
}
const newsOf = (email: string) => service.outbox.items('push', email).map(({ body }) => body)

test('only administrators can use the admin routes', async () => {
  const buyer = await service.signIn('kupujacy@example.com')
  for (const path of [
    'GET /api/admin/settings',
    `GET ${PATH}/stats`,
    `DELETE ${PATH}/users`,
    `POST ${PATH}/core/stop`,
  ]) {
    expect((await service.call(path)).status).toBe(401)
    expect((await service.call(path, null, buyer)).status).toBe(403)
  }
})

test("an administrator's decision takes effect and notifies the owner once, unless the listing has changed", async () => {
  const { db, clock } = service
  const ids = async (status: string) =>
    (await ask(`offers?status=${status}`)).offers.map((offer: { id: number }) => offer.id)
  const { offers } = await ask('offers?status=PENDING')
  expect(offers).toHaveLength(12)
  const { id, title, user } = offers.find(({ userId }: { userId: number }) => userId === 3)
  expect(user.email).toBe('sprzedajacy@example.com')

  const decide = async (newStatus: string) => (await tell('POST offers', { offerId: id, newStatus })).body.offer
  const older = { offerId: id, newStatus: 'ACTIVE', seenStatus: 'PENDING', updatedAt: '2025-01-01T00:00:00Z' }
  expect(await tell('POST offers', older)).toMatchObject({
    status: 409,
    body: { message: expect.stringContaining('Właściciel zmienił') },
  })
  const expiresAt = new Date(clock.now() + PUBLICATION_MS).toISOString()
  expect(await decide('ACTIVE')).toMatchObject({ status: 'ACTIVE', expiresAt })
  expect(await ids('ACTIVE')).toContain(id)
  expect(await decide('REJECTED')).toMatchObject({ status: 'REJECTED' })
  // From another moderator with a stale list.
  for (const late of ['REJECTED', 'ARCHIVED']) expect(await decide(late)).toMatchObject({ status: 'REJECTED' })
  expect(await ids('ARCHIVED')).toContain(id)
  expect(newsOf('sprzedajacy@example.com')).toEqual([
    `Oferta „${title}” została odrzucona przez moderatora.`,
    `Oferta „${title}” jest opublikowana.`,
  ])
  // The owner has withdrawn the listing meanwhile. After this decision, only a moderator can republish it.
  db.update('listings', id, { state: 'ARCHIVED', publishedAt: clock.now() })
  const archive = async () =>
    (await tell('POST offers', { offerId: id, newStatus: 'ARCHIVED', seenStatus: 'ACTIVE' })).status
  expect([await archive(), await archive()]).toEqual([200, 200])
  expect(newsOf('sprzedajacy@example.com')).toHaveLength(3)

  const photo = await service.files.save(await service.files.receive(Readable.from(['any picture'])), saved => saved)
  db.update('listings', id, { images: JSON.stringify([photo.url]) })
  const times = { createdAt: clock.now(), updatedAt: clock.now() }
  const dealId = db.insert('deals', { listingId: id, buyerId: 4, sellerId: 3, ...times })
  expect((await tell('DELETE offers', { offerId: id })).status).toBe(200)
  expect(newsOf('sprzedajacy@example.com')[0]).toBe(`Oferta „${title}” została usunięta przez moderatora.`)
  expect(newsOf('kupujacy@example.com')[0]).toBe('Moderator usunął tę ofertę: ta transakcja jest zakończona.')
  expect((await tell('DELETE offers', { offerId: id })).status).toBe(404)
  expect(await service.files.find(photo.url)).toBeNull()
  expect(db.one('SELECT 1 FROM deals WHERE id = ?', dealId)).toBeUndefined()
})

test("an administrator can't publish a listing that is reserved or has no photos", async () => {
  const { db } = service
  const [{ id }] = db.all<{ id: number }>("SELECT id FROM listings WHERE state = 'RESERVED'") as [{ id: number }]
  const { offers } = await ask('offers?status=ACTIVE')
  expect(offers).toContainEqual(expect.objectContaining({ id, status: 'ACTIVE' }))
  expect((await tell('POST offers', { offerId: id, newStatus: 'ACTIVE' })).status).toBe(200)
  expect(db.one('SELECT state FROM listings WHERE id = ?', id)).toEqual({ state: 'RESERVED' })
  db.update('listings', id, { images: '[]', state: 'ARCHIVED' })
  expect((await tell('POST offers', { offerId: id, newStatus: 'ACTIVE' })).status).toBe(422)
})

test('the decision on a land-register check is final, but a retry succeeds', async () => {
  const { items } = await ask('legal-verification')
  expect(items).toHaveLength(3)
  const [first, second] = items.map(({ offerId }: { offerId: number }) => offerId)
  const decide = (offerId: number, decision: string, body?: object) =>
    tell(`POST legal-verification/${offerId}/${decision}`, body)

  expect((await decide(first, 'approve', { internalNote: null })).body).toMatchObject({
    status: 'VERIFIED',
    isLegalSafeVerified: true,
    reviewedByName: 'Adam Wrona',
    reviewedAt: new Date(service.clock.now()).toISOString(),
  })
  // A retry after a lost response.
  expect((await decide(first, 'approve', { internalNote: null })).status).toBe(200)
  expect((await decide(first, 'reject', { reasonCode: 'KW_NOT_FOUND' })).status).toBe(409)
  expect((await decide(second, 'reject', { reasonCode: 'OTHER', reasonText: ' ' })).status).toBe(422)
  const rejection = { reasonCode: 'OTHER', reasonText: 'Brak lokalu 14A.' }
  expect((await decide(second, 'reject', rejection)).body).toMatchObject({ status: 'REJECTED', rejection })
  expect((await ask('legal-verification?status=REJECTED')).items).toHaveLength(2)
})

test('an administrator reviews and closes a report, unless another one has changed it meanwhile', async () => {
  const waiting = await ask('reports?status=PENDING&targetType=OFFER')
  expect(waiting.counts).toEqual({ pending: 4, inReview: 1, actioned: 1, dismissed: 1, total: 7 })
  expect(waiting.reports).toHaveLength(2)
  const { id, offer } = waiting.reports[0]
  expect(offer).toMatchObject({ title: expect.any(String), owner: { email: expect.stringContaining('@') } })

  const take = async () => (await tell(`PATCH reports/${id}`, { status: 'IN_REVIEW', adminNote: 'Sprawdzam.' })).status
  // The second request is a retry after a lost response.
  expect([await take(), await take()]).toEqual([200, 200])
  const reject = async (seen: object) =>
    (await tell('POST offers', { offerId: offer.id, newStatus: 'REJECTED', reportId: id, ...seen })).status
  expect(await reject({ seenReportStatus: 'PENDING' })).toBe(409)
  service.db.update('reports', id, { reviewerId: 2 })
  expect(await take()).toBe(409)
  const { report } = (await tell(`PATCH reports/${id}`, { status: 'ACTIONED', adminNote: null })).body
  expect(report).toMatchObject({ id, status: 'ACTIONED', adminNote: 'Sprawdzam.' })
  expect([await reject({}), await reject({ seenReportStatus: 'ACTIONED' })]).toEqual([409, 200])
  expect((await ask('reports?status=ARCHIVED')).reports).toHaveLength(3)
  expect((await tell('PATCH reports/999', { status: 'ACTIONED' })).status).toBe(404)
})

test('administrators can search, sort, view and delete user accounts', async () => {
  const find = async (query: string) => ask(`users?${query}`)
  const ids = (answer: { users: { id: number }[] }) => answer.users.map(({ id }) => id)
  const idsBy = async (search: string) => ids(await find(`search=${encodeURIComponent(search)}`))
  const first = await find('page=1&limit=25&search=&sortBy=createdAt&sortDir=desc')
  expect(first).toMatchObject({ pagination: { page: 1, totalPages: 3 } })
  const last = await find('page=3&search=&sortBy=createdAt&sortDir=desc')
  expect([first.users.length, last.users.length]).toEqual([25, 10])
  expect(first.users[0].createdAt > last.users[0].createdAt).toBe(true)

  for (const search of [' KALINA ', 'kalina ewa', 'éwa kaliną']) expect(await idsBy(search)).toEqual([4])
  for (const search of ['601000017', '+48 601-000-017']) expect(await idsBy(search)).toEqual([17])
  expect(ids(await find('search=17'))).toContain(17)
  expect(ids(await find('sortBy=offersCount&limit=1'))).toEqual([2])
  expect(ids(await find('sortBy=email&sortDir=asc&limit=2'))).toEqual([1, 2])

  const { user } = await ask('users/4')
  expect(user).toMatchObject({ role: 'USER', isVerified: true, radarPreference: { city: 'Warszawa' }, offers: [] })
  const { buyerProfile } = await ask('users/4/buyer-profile')
  expect(buyerProfile.radarSearchHistory[0]).toMatchObject({ filters: { source: 'radar_calibration' } })
  for (const path of ['users/4/radar', 'users/4/radar-preferences', 'radar/preferences?userId=4'])
    expect((await ask(path)).radarPreference).toEqual(user.radarPreference)

  expect((await tell('DELETE users', { userId: 1 })).status).toBe(403)
  expect((await tell('DELETE users', { userId: 17 })).status).toBe(200)
  expect(ids(await find('search=osoba17@'))).toEqual([])
})

test('statistics count visits by day and hour in Warsaw time', async () => {
  const { db } = service
  db.run('DELETE FROM pageVisits')
  // Half past midnight on Monday in Warsaw is still Sunday in UTC.
  const visit = { createdAt: Date.parse('2025-07-13T22:30:00Z'), ip: '192.0.2.1', path: '/', country: 'PL' }
  for (const change of [{}, {}, { ip: '192.0.2.2', country: 'DE', createdAt: Date.parse('2025-07-15T10:00:00Z') }])
    db.insert('pageVisits', { ...visit, ...change })
  const { kpis, timeline, insights } = await ask('stats')
  expect(kpis).toMatchObject({ pageViews: 3, uniqueViews: 2 })
  expect(insights.visits).toMatchObject({
    best: { day: 'Poniedziałek', visits: 2 },
    worst: { day: 'Wtorek' },
    peakHour: 0,
  })
  expect(timeline.visitorCountries).toEqual([
    { countryCode: 'PL', countryName: 'Polska', pageViews: 2, sharePct: 67 },
    { countryCode: 'DE', countryName: 'Niemcy', pageViews: 1, sharePct: 33 },
  ])
  // Weekday 0 is Sunday. Each IP address counts as one visitor.
  expect(timeline.visitCounts.weekday).toEqual({ 1: [2, 1], 2: [1, 1] })
  expect(timeline.visitors).toMatchObject([
    { ip: '192.0.2.2', count: 1 },
    { ip: '192.0.2.1', count: 2, mainPageViews: 2 },
  ])
  const labels = insights.monthlyOffers.map(({ label }: { label: string }) => label)
  expect([labels.length, labels[0], labels[11]]).toEqual([12, 'kwiecień', 'marzec'])
})

test('radar statistics count every radar by threshold and city', async () => {
  const { kpis, thresholdBands, cityDistribution } = (await ask('radar-analytics')).radar
  const sum = (counts: number[]) => counts.reduce((a, b) => a + b)
  expect(sum(Object.values(thresholdBands))).toBe(kpis.preferencesTotal)
  expect(sum(cityDistribution.map(({ count }: { count: number }) => count))).toBe(kpis.preferencesTotal)
  expect(kpis.notificationsFailed).toBeLessThan(kpis.notificationsTotal / 2)
})

test('CORE can be stopped and restarted while the marketplace keeps running', async () => {
  const metrics = () => service.call(`GET ${PATH}/core/metrics`, null, admin)
  service.clock.moveTo(service.clock.now() + 5 * MINUTE)
  expect((await metrics()).body.metrics).toMatchObject({ cpu: { cores: expect.any(Number) }, app: { activeUsers: 1 } })
  expect((await tell('POST core/stop')).body.state).toBe('offline')
  expect((await metrics()).status).toBe(503)
  expect((await service.call('GET /api/offers')).status).toBe(200)

  expect((await tell('POST core/start')).body.state).toBe('starting')
  expect((await metrics()).status).toBe(503)
  service.clock.moveTo(service.clock.now() + 3 * SECOND)
  expect((await metrics()).status).toBe(200)
  expect((await tell('POST core/start')).body.state).toBe('online')
  expect((await ask('core/logs?lines=1')).logs).toMatch(/ POST \/api\/mobile\/v1\/admin\/core\/start 200 \d+ ms$/)
})

test('sends no SMS codes while the SMS gateway is turned off', async () => {
  const newcomer = await service.signIn('nowy@example.com')
  const send = () => service.call('POST /api/mobile/v1/auth/sms/send', { userId: 5 }, newcomer)
  const settings = (enable: boolean) => service.call('POST /api/admin/settings', { enable }, admin)
  expect((await settings(false)).body.smsEnabled).toBe(false)
  expect((await send()).status).toBe(503)
  await settings(true)
  expect((await send()).status).toBe(200)
})
