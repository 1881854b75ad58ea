import { type Offer } from '../listings/offer'
import { type TestService, startService } from '../testing/startService'

let service: TestService
beforeAll(async () => void (service = await startService()))
afterAll(() => service.close())

test('hides the listings and notifications of blocked users', async () => {
  const { call, outbox } = service
  const token = await service.signIn('kupujacy@example.com')
  const block = (targetUserId: number) => call('POST /api/mobile/v1/blocks', { targetUserId }, token)
  const ownersInCatalogue = async () =>
    (await call('GET /api/mobile/v1/offers?catalog=1', null, token)).body.offers.map(({ userId }: Offer) => userId)

  expect(await ownersInCatalogue()).toContain(2)
  await block(2)
  expect((await block(2)).status).toBe(200)
  expect((await call('GET /api/mobile/v1/blocks', null, token)).body.blocks).toEqual([
    {
      blockedUserId: 2,
      user: expect.objectContaining({ id: 2, name: 'Beata Mazur', companyName: 'Biuro Przykład', role: 'AGENT' }),
      createdAt: '2026-03-10T12:00:00.000Z',
    },
  ])
  expect(await ownersInCatalogue()).not.toContain(2)
  expect((await call('GET /api/users/2/public', null, token)).body.offers).toEqual([])
  outbox.push({ to: 4, from: 2, title: 'a', body: 'b', data: {} })
  expect(outbox.items('push', 'kupujacy@example.com')).toEqual([])

  await call('DELETE /api/mobile/v1/blocks/2', null, token)
  expect((await call('DELETE /api/mobile/v1/blocks/2', null, token)).status).toBe(200)
  expect(await ownersInCatalogue()).toContain(2)

  expect(await block(4)).toMatchObject({ status: 400, body: { error_code: 'CANNOT_BLOCK_SELF' } })
  expect(await block(1)).toMatchObject({ status: 400, body: { error_code: 'CANNOT_BLOCK_ADMIN' } })
  expect((await block(9999)).status).toBe(422)
})
