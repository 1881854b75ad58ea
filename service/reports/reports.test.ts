/*
 * Tests sending reports through the API: repeats, the hourly limit, refusals, and what is left
 * once the reporter is gone. The tests share one service, so reports and clock changes carry over
 * from one to the next.
 */
import { HOUR } from '../lib/time'
import { type TestService, startService } from '../testing/startService'

let service: TestService
beforeAll(async () => void (service = await startService()))
afterAll(() => service.close())

/**
 * Both names that the route accepts for the text are filled in, as are both names for the user's
 * id below.
 */
const listing = { targetType: 'OFFER', targetId: '30', category: 'SPAM', reason: 'Powtórka', reasonText: 'Powtórka' }
const user = (id: number) => ({ targetType: 'USER', reportedUserId: id, targetUserId: id, category: 'SCAM' })

test('notifies administrators once of a repeated report, and accepts ten reports an hour', async () => {
  const token = await service.signIn('kupujacy@example.com')
  const report = (body: object) => service.call('POST /api/mobile/v1/reports', body, token)
  const first = await report(listing)
  expect(first.status).toBe(201)
  // The repeat returns the id of the first report, and the list of pushes must still have exactly
  // one item.
  expect((await report(listing)).body).toEqual(first.body)
  expect(service.outbox.items('push', 'admin@example.com')).toMatchObject([
    { data: { kind: 'admin_attention', target: 'profil' } },
  ])

  // Ids 8 to 16 are nine reports, ten with the listing. The repeat added no row and doesn't count,
  // so the next one is the eleventh.
  for (let id = 8; id < 17; id++) expect((await report(user(id))).status).toBe(201)
  expect(await report(user(20))).toMatchObject({ status: 429, body: { error_code: 'RATE_LIMITED' } })
  // Reports that are exactly an hour old no longer count.
  service.clock.moveTo(service.clock.now() + HOUR)
  expect((await report(user(20))).status).toBe(201)
})

test("keeps a report after the reporter's account is deleted", async () => {
  const reporter = await service.signIn('osoba25@example.com')
  const { id } = (await service.call('POST /api/mobile/v1/reports', user(11), reporter)).body.report
  await service.call('DELETE /api/mobile/v1/user/me', { password: 'Haslo123!' }, reporter)
  const admin = await service.signIn('admin@example.com')
  const { reports } = (await service.call('GET /api/mobile/v1/admin/reports?status=PENDING', null, admin)).body
  // The report stays in the administrators' list, but the reporter's id, name and email are
  // replaced.
  expect(reports).toContainEqual(
    expect.objectContaining({ id, reporter: { id: 0, name: 'Konto usunięte', email: '' } }),
  )
})

// The seller who signs in is user 3 and owns listing 1. One's own content gives 400, a wrong
// target or category 422.
test.each([
  ['oneself', user(3), 400, 'CANNOT_REPORT_SELF'],
  ["one's own listing", { ...listing, targetId: '1' }, 400, 'CANNOT_REPORT_OWN_OFFER'],
  ['an unknown listing', { ...listing, targetId: '9999' }, 422, 'TARGET_NOT_FOUND'],
  ['a listing for an unknown reason', { ...listing, category: 'BORING' }, 422, 'INVALID_CATEGORY'],
])('refuses to report %s', async (_case, body, status, error_code) => {
  const token = await service.signIn('sprzedajacy@example.com')
  expect(await service.call('POST /api/mobile/v1/reports', body, token)).toMatchObject({ status, body: { error_code } })
})

test("guests can't send reports", async () => {
  const reply = await service.call('POST /api/mobile/v1/reports', listing)
  expect(reply).toMatchObject({ status: 401, body: { error_code: 'MISSING_AUTH' } })
})
