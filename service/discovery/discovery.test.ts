import { type TestService, startService } from '../testing/startService'

let service: TestService
beforeAll(async () => void (service = await startService()))
afterAll(() => service.close())

const feed = async (token?: string, limit = 100) =>
  (await service.call(`GET /api/mobile/v1/discovery/feed?mode=for_you&limit=${limit}`, null, token)).body.offers
const event = (eventType: string, offerId: number, token?: string, score: number | null = null) =>
  service.call(
    'POST /api/mobile/v1/discovery/events',
    {
      eventType,
      offerId,
      photoIndex: 0,
      score,
      reasonCode: null,
      source: 'mobile_discovery',
      platform: 'web',
      at: '2026-03-10T11:59:00.000Z',
    },
    token,
  )

test("the feed has only listings that the user hasn't swiped yet, best radar match first", async () => {
  const token = await service.signIn('osoba20@example.com')
  const [first, second, third, fourth] = await feed(token)
  expect(first).toMatchObject({ score: null, reason: null, status: 'ACTIVE' })
  expect(await feed(undefined, 3)).toHaveLength(3)

  await event('DISCOVERY_LIKE', first.id, token)
  await event('DISCOVERY_DISLIKE', second.id, token)
  await event('DISCOVERY_OPEN', fourth.id, token)
  await event('DISCOVERY_FAST_TRACK', third.id, token)
  expect((await event('DISCOVERY_FAST_TRACK', third.id, token)).status).toBe(201)
  expect((await feed(token))[0].id).toBe(fourth.id)
  expect((await service.call('GET /api/favorites', null, token)).body.offerIds).toEqual([third.id])
  const owner = service.db.one<{ email: string }>('SELECT email FROM users WHERE id = ?', third.userId)!
  const told = service.outbox.items('push', owner.email)
  expect(told).toMatchObject([{ data: { targetType: 'OFFER', offerId: third.id } }])

  const radar = { transactionType: 'RENT', city: 'Kraków', minMatchThreshold: 90 }
  await service.call('POST /api/radar/preferences', radar, token)
  const ranked = await feed(token)
  expect(ranked[0]).toMatchObject({ transactionType: 'RENT', city: 'Kraków', score: 100 })
  const scores = ranked.map(({ score }: { score: number }) => score)
  expect(scores).toEqual([...scores].sort((a, b) => b - a))
})

test('accepts every well-formed event, because the app would resend a refused one forever', async () => {
  const token = await service.signIn('osoba20@example.com')
  expect((await event('DISCOVERY_FAST_TRACK', 99_999, token)).status).toBe(201)
  expect((await event('DISCOVERY_LIKE', 1)).status).toBe(201)
  expect((await event('DISCOVERY_OPEN', 1, token, 87.6)).status).toBe(201)
  expect((await event('DISCOVERY_OPEN', 1, token, 88.2)).status).toBe(201)
  expect(service.db.all("SELECT details ->> 'score' AS score FROM discoveryEvents WHERE listingId = 1")).toEqual([
    { score: 88 },
  ])
  expect((await event('DISCOVERY_WINK', 1)).status).toBe(422)
})
