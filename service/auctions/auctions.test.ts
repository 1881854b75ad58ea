import { PUBLICATION_MS } from '@/domain/listing/publication'

import { DAY, HOUR, MINUTE, SECOND, iso } from '../lib/time'
import { type TestService, startService } from '../testing/startService'
import { maxPlausibleBid } from './rules'
import { type AuctionRow, type Bid } from './store'

const AUCTION = '/api/mobile/v1/auction'
const HOST = 'sprzedajacy@example.com'
const ANNA = 'osoba20@example.com'
const PIOTR = 'osoba21@example.com'

let service: TestService
let host: string
let anna: string
let piotr: string
let start: number
beforeAll(async () => {
  service = await startService()
  host = await service.signIn(HOST)
  anna = await service.signIn(ANNA)
  piotr = await service.signIn(PIOTR)
  start = service.clock.now()
})
beforeEach(() => service.clock.moveTo(start))
afterAll(() => service.close())

const create = (change: object = {}, token = host) =>
  service.call(
    `POST ${AUCTION}/events`,
    {
      offerId: 1,
      startPrice: 700_000,
      reservePrice: 710_000,
      minIncrement: null,
      publish: true,
      startsAt: iso(start + HOUR),
      endsAt: iso(start + DAY),
      ...change,
    },
    token,
  )
const bid = (token: string, id: number, amount: number) =>
  service.call(`POST ${AUCTION}/events/${id}/bids`, { amount }, token)
const see = async (id: number, token?: string) =>
  (await service.call(`GET ${AUCTION}/events/${id}`, null, token)).body.event
const pushes = (to: string, id: number) =>
  service.outbox
    .items('push', to)
    .map(({ data }) => data as { type: string; eventId: number })
    .filter(({ eventId }) => eventId === id)
    .map(({ type }) => type)

test('an auction starts and ends on time, and a late bid extends it', async () => {
  const { clock } = service
  const { id } = (await create()).body.event
  expect(await see(id)).toMatchObject({ status: 'SCHEDULED', currentPrice: 0, nextMinBid: 700_000, recentBids: [] })
  expect((await bid(anna, id, 700_000)).status).toBe(409)

  clock.moveTo(start + HOUR)
  expect((await bid(anna, id, 700_000)).body.event).toMatchObject({ status: 'LIVE', isLeading: true })
  const low = await bid(piotr, id, 700_000)
  expect(low).toMatchObject({ status: 422, body: { error_code: 'BID_TOO_LOW' } })
  expect(low.body.message).toContain('700\u00a0001\u00a0zł')
  clock.moveTo(start + DAY - MINUTE)
  const late = (await bid(piotr, id, 720_000)).body.event
  expect(late).toMatchObject({ effectiveEndsAt: iso(start + DAY + MINUTE), timeRemainingMs: 2 * MINUTE, bidCount: 2 })
  expect(pushes(ANNA, id)).toEqual(['AUCTION_OUTBID'])

  expect([await see(id, anna), await see(id, host)]).toMatchObject([{ hasBid: true }, { hasBid: false }])
  expect((await see(id, anna)).recentBids).toMatchObject([
    { bidderLabel: 'Licytujący 2', isMine: false, amount: 720_000 },
    { bidderLabel: 'Licytujący 1', isMine: true },
  ])
  expect((await see(id, anna)).recentBids[0]).not.toHaveProperty('bidderUserId')
  expect((await see(id, host)).recentBids[0]).toMatchObject({ bidderLabel: 'Igor Bober', bidderUserId: 21 })

  clock.moveTo(start + DAY + MINUTE)
  expect(await see(id)).toMatchObject({ status: 'ENDED', timeRemainingMs: 0, hasWinner: true })
  expect((await bid(anna, id, 800_000)).status).toBe(409)
  expect(pushes(PIOTR, id)).toEqual(['AUCTION_WON'])
  expect(pushes(HOST, id)).toEqual(['AUCTION_ENDED'])
  const own = (await service.call(`GET ${AUCTION}/events?scope=bids`, null, anna)).body.bids
  expect(own[0]).toMatchObject({ event: { id, isLeading: false } })
})

test('an auction has no winner below the reserve price, or if it was cancelled or its listing closed', async () => {
  const { clock } = service
  const { id } = (await create({ offerId: 6, startsAt: iso(start) })).body.event
  await bid(anna, id, 700_000)
  const cancelled = (await create({ offerId: 7, startsAt: iso(start) })).body.event.id
  await bid(anna, cancelled, 750_000)
  const cancel = (token: string) => service.call(`PATCH ${AUCTION}/events/${cancelled}`, { status: 'CANCELLED' }, token)
  expect((await cancel(anna)).status).toBe(403)
  expect((await cancel(host)).body.event.status).toBe('CANCELLED')
  await cancel(host)
  const withdrawn = (await create({ offerId: 4, startsAt: iso(start) })).body.event.id
  await bid(anna, withdrawn, 700_000)
  await service.call('PATCH /api/mobile/v1/offers/4', { newStatus: 'ARCHIVED' }, host)
  expect((await see(withdrawn)).status).toBe('CANCELLED')
  for (const over of [cancelled, withdrawn]) expect(pushes(ANNA, over)).toEqual(['AUCTION_CANCELLED'])

  clock.moveTo(start + DAY)
  expect(await see(id)).toMatchObject({ status: 'ENDED', hasWinner: false })
  expect((await service.call(`PATCH ${AUCTION}/events/${id}`, { status: 'CANCELLED' }, host)).status).toBe(409)
  expect(pushes(ANNA, id)).toEqual(['AUCTION_BID_ENDED'])
  expect(pushes(HOST, id)).toEqual(['AUCTION_ENDED'])
  expect(pushes(HOST, cancelled)).toEqual([])
})

test('an auction is extended by a day if the highest bid is withdrawn just before the end', async () => {
  const { clock, db } = service
  db.update('listings', 8, { expiresAt: start + HOUR })
  const { id } = (await create({ offerId: 8, startsAt: iso(start) })).body.event
  const leaving = await service.signIn('osoba22@example.com')
  await bid(piotr, id, 700_000)
  await bid(anna, id, 720_000)
  await bid(leaving, id, 900_000)

  const lastMoment = start + DAY - SECOND
  clock.moveTo(lastMoment)
  await service.call('DELETE /api/mobile/v1/user/me', { password: 'Haslo123!' }, leaving)
  const isOn = { status: 'LIVE', isLeading: true, effectiveEndsAt: iso(lastMoment + DAY) }
  expect(await see(id, anna)).toMatchObject({ ...isOn, currentPrice: 720_000 })
  expect([ANNA, PIOTR, HOST].map(email => pushes(email, id)[0])).toEqual([
    'AUCTION_LEADING',
    'AUCTION_REOPENED',
    'AUCTION_REOPENED',
  ])

  // Bidders blocked by the host can't win.
  await service.call('POST /api/mobile/v1/blocks', { targetUserId: 20 }, host)
  expect(await see(id, piotr)).toMatchObject({ ...isOn, currentPrice: 700_000 })
  expect(pushes(ANNA, id)[0]).toBe('AUCTION_BID_ENDED')
  await service.call('DELETE /api/mobile/v1/blocks/20', null, host)

  // The listing stays on the market for a week after the auction, so that the winner can negotiate.
  clock.moveTo(lastMoment + 8 * DAY - SECOND)
  expect((await service.call('GET /api/mobile/v1/offers/8')).body.offer.status).toBe('ACTIVE')
  clock.moveTo(lastMoment + 8 * DAY)
  expect((await service.call('GET /api/mobile/v1/offers/8')).body.offer.status).toBe('EXPIRED')
})

test('no other bidder wins if the winner deletes their account, and the host is notified', async () => {
  const { id } = (await create({ offerId: 7, startsAt: iso(start) })).body.event
  const winner = await service.signIn('osoba23@example.com')
  await bid(anna, id, 710_000)
  await bid(winner, id, 720_000)
  service.clock.moveTo(start + DAY)
  await service.call('DELETE /api/mobile/v1/user/me', { password: 'Haslo123!' }, winner)
  expect(await see(id, anna)).toMatchObject({ hasWinner: false, isLeading: false, currentPrice: 720_000 })
  expect((await see(id, host)).recentBids[0]).not.toHaveProperty('bidderUserId')
  expect(service.outbox.items('push', HOST)[0]!.body).toBe('Konto zwycięzcy licytacji zostało usunięte.')
})

test('lists running auctions, and refuses invalid auctions and bids', async () => {
  const { id } = (await create({ offerId: 5, startsAt: iso(start), startPrice: 900 })).body.event
  const ticker = (await service.call(`GET ${AUCTION}/ticker`)).body.items
  expect(ticker).toContainEqual(expect.objectContaining({ eventId: id, currentPrice: 900, bidCount: 0 }))
  expect((await service.call(`GET ${AUCTION}/offers/5`)).body.event).toMatchObject({ id })
  expect((await service.call(`GET ${AUCTION}/offers/15`)).body.event).toBeNull()

  const cases: [object, number][] = [
    [{ offerId: 5 }, 409],
    [{ offerId: 15 }, 403],
    [{ offerId: 11 }, 409],
    [{ offerId: 13, startPrice: 0 }, 422],
    [{ startsAt: iso(start + DAY), endsAt: iso(start + HOUR) }, 422],
    [{ startsAt: iso(start - DAY), endsAt: iso(start - HOUR) }, 422],
    [{ offerId: 8, endsAt: iso(start + PUBLICATION_MS + DAY) }, 422],
  ]
  for (const [change, status] of cases) expect([change, (await create(change)).status]).toEqual([change, status])
  expect((await bid(host, id, 1000)).status).toBe(403)
  expect((await bid(await service.signIn('nowy@example.com'), id, 1000)).body.error_code).toBe('NOT_VERIFIED')
  expect((await service.call(`GET ${AUCTION}/events?scope=bids`)).status).toBe(401)
})

describe('the winner of an auction', () => {
  const LISTING = 3
  // Avoids the rate limits.
  let day = 0
  beforeEach(() => service.clock.moveTo(start + (day += 3) * DAY))
  const change = (body: object) => service.call(`PATCH /api/mobile/v1/offers/${LISTING}`, body, host)
  const activate = () => service.call(`POST /api/mobile/v1/offers/${LISTING}/activate`, { saleFellThrough: true }, host)
  const deal = async (token: string) =>
    (await service.call('POST /api/deals/init', { offerId: LISTING }, token)).body.deal.id as number
  async function sellTo(token: string) {
    const dealId = await deal(token)
    const act = (by: string, body: object) => service.call(`POST /api/mobile/v1/deals/${dealId}/actions`, body, by)
    await act(token, { type: 'BID_PROPOSE', amount: 700_000 })
    const { respondToBidId: bidId } = (await service.call(`GET /api/mobile/v1/deals/${dealId}/messages`, null, host))
      .body.negotiation
    expect((await act(host, { type: 'BID_RESPOND', bidId, decision: 'ACCEPT' })).status).toBe(200)
  }
  const auctionAgain = () => create({ offerId: LISTING, startsAt: iso(service.clock.now()), endsAt: endsIn(DAY) })
  const endsIn = (time: number) => iso(service.clock.now() + time)
  const block = () => service.call('POST /api/mobile/v1/blocks', { targetUserId: 20 }, host)
  const unblock = () => service.call('DELETE /api/mobile/v1/blocks/20', null, host)

  test.each<[string, () => Promise<unknown>, RegExp]>([
    ['another buyer gets the home in a deal', () => deal(anna).then(() => sellTo(piotr)), /kogoś innego/],
    ['the owner marks the home as sold', () => change({ newStatus: 'SOLD' }), /^Nieruchomość jest już sprzedana/],
    ['the home is auctioned again', auctionAgain, /licytuje tę nieruchomość od nowa/],
    ['the owner blocks them, even for a moment', () => block().then(unblock), /^Twoja oferta w tej licytacji już nie/],
  ])('is released and notified once if %s', async (_case, lose, reason) => {
    await activate()
    const { id } = (await auctionAgain()).body.event
    await bid(anna, id, 720_000)
    service.clock.moveTo(service.clock.now() + DAY)
    expect(await see(id, anna)).toMatchObject({ hasWinner: true, isWinOver: false })
    const before = service.outbox.items('push', ANNA).length
    await lose()
    const news = service.outbox.items('push', ANNA)
    expect(news).toHaveLength(before + 1)
    expect(news[0]).toMatchObject({ body: expect.stringMatching(reason), data: { eventId: id } })
    expect(await see(id, anna)).toMatchObject({ isLeading: true, isWinOver: true })
    // The former winner isn't notified again if the home returns to the market and is sold once more.
    await change({ newStatus: 'ARCHIVED' })
    await activate()
    await change({ newStatus: 'SOLD' })
    expect(pushes(ANNA, id)).toEqual([expect.any(String), 'AUCTION_WON'])
  })

  test('keeps the win while the home is off the market, and is notified when it leaves and returns', async () => {
    await activate()
    const { id } = (await auctionAgain()).body.event
    await bid(anna, id, 720_000)
    service.clock.moveTo(service.clock.now() + DAY)
    const admin = await service.signIn('admin@example.com')
    const decide = (newStatus: string) =>
      service.call('POST /api/mobile/v1/admin/offers', { offerId: LISTING, newStatus }, admin)
    const steps = [() => change({ newStatus: 'ARCHIVED' }), activate, () => decide('ARCHIVED'), () => decide('ACTIVE')]
    for (const step of steps) expect((await step()).status).toBe(200)
    const [waits, isBack] = [
      'Twoja wygrana w licytacji czeka na jej powrót.',
      'Ta oferta wróciła na rynek: Twoja wygrana',
    ]
    expect(service.outbox.items('push', ANNA).slice(0, 5)).toMatchObject(
      [
        isBack,
        `Moderator zdjął tę ofertę z rynku: ${waits}`,
        isBack,
        `Właściciel wycofał tę ofertę z rynku: ${waits}`,
        'wygrywasz',
      ].map(body => ({ body: expect.stringContaining(body), data: { eventId: id } })),
    )
    expect(await see(id, anna)).toMatchObject({ hasWinner: true, isWinOver: false })
  })

  test('keeps the win after buying the home, until that sale falls through', async () => {
    await activate()
    const { id } = (await auctionAgain()).body.event
    await bid(anna, id, 720_000)
    service.clock.moveTo(service.clock.now() + DAY)
    await sellTo(anna)
    await change({ newStatus: 'SOLD' })
    // The same for rentals.
    service.db.update('listings', LISTING, { transactionType: 'RENT' })
    expect(await see(id, anna)).toMatchObject({ isWinOver: false, offer: { status: 'SOLD' } })
    await activate()
    expect(await see(id, anna)).toMatchObject({ isWinOver: true })
    expect(pushes(ANNA, id)).toEqual(['AUCTION_WON'])
  })
})

test.each([
  ['twice the asking price, whatever the secret reserve price', { reservePrice: 9_000_000 }, [], 1_400_000],
  [
    'twice the highest bid of others',
    {},
    [
      { userId: 1, amount: 1_000_000 },
      { userId: 2, amount: 1_500_000 },
    ],
    2_000_000,
  ],
  ['ten times the asking price, whatever others bid', {}, [{ userId: 1, amount: 6_000_000 }], 7_000_000],
  [
    'the minimum bid if that is above the other limits',
    { minIncrement: 500 },
    [{ userId: 1, amount: 8_000_000 }],
    8_000_500,
  ],
])('a bid is limited to %s', (_case, change, bids, most) => {
  const auction = { startPrice: 1, reservePrice: 0, minIncrement: null, ...change } as AuctionRow
  expect(maxPlausibleBid(auction, { price: 700_000 }, bids as Bid[], 2)).toBe(most)
})
