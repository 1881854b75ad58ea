import { type TestService, startService } from '../testing/startService'

let service: TestService
beforeAll(async () => void (service = await startService()))
afterAll(() => service.close())

test('a user can review the other side of a deal once, after the sale', async () => {
  const { call, db, clock, outbox } = service
  const token = await service.signIn('kupujacy@example.com')
  const times = { createdAt: clock.now(), updatedAt: clock.now() }
  const dealId = db.insert('deals', { listingId: 1, buyerId: 4, sellerId: 3, ...times })
  const review = (change: object = {}) =>
    call('POST /api/reviews', { dealId, targetId: 3, rating: 4, review: ' Polecam ', senderId: 4, ...change }, token)

  const early = await review()
  expect(early.status).toBe(403)
  expect(early.body.message).not.toMatch(/już|wystaw|exists|already/i)
  db.update('deals', dealId, { status: 'FINALIZED' })
  expect((await review({ targetId: 4 })).status).toBe(422)
  expect((await review({ rating: 6 })).status).toBe(422)
  expect((await review({ senderId: 3 })).status).toBe(403)

  const written = { reviewerId: 4, reviewerName: 'Ewa Kalina', rating: 4, comment: 'Polecam' }
  expect(await review()).toMatchObject({ status: 201, body: { review: written } })
  expect(await review()).toMatchObject({ status: 409, body: { error_code: 'ALREADY_REVIEWED' } })
  expect((await call('GET /api/users/3/public')).body.reviews[0]).toMatchObject(written)
  expect(outbox.items('push', 'sprzedajacy@example.com')[0]?.data).toMatchObject({
    target: 'dealroom',
    dealId,
    deeplink: `brontavi://dealroom/${dealId}`,
  })

  const outsider = await service.signIn('partner@example.com')
  expect((await call('POST /api/reviews/submit', { dealId, targetId: 3, rating: 1 }, outsider)).status).toBe(403)
})

test('a public profile has no private data, and only the country of the phone', async () => {
  service.db.update('users', 2, { phone: '+4915112345678' })
  const { body } = await service.call('GET /api/users/2/public')
  expect(JSON.stringify(body)).not.toMatch(/@example|\+4|15112345678|password|landRegistry|apartment/i)
  expect(body.user.phoneCountry).toBe('DE')
})
