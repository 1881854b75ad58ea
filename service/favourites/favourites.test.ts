import { type TestService, startService } from '../testing/startService'

let service: TestService
beforeAll(async () => void (service = await startService()))
afterAll(() => service.close())

test('favourites come and go, however often a tap is sent', async () => {
  const token = await service.signIn('partner@example.com')
  const change = async (call: string) => (await service.call(call, null, token)).body.offerIds
  await change('POST /api/offers/2/favorite')
  expect(await change('POST /api/offers/1/favorite')).toEqual([2, 1])
  expect(await change('POST /api/offers/2/favorite')).toEqual([2, 1])
  expect(await change('DELETE /api/offers/2/favorite')).toEqual([1])
  expect(await change('DELETE /api/offers/2/favorite')).toEqual([1])
  expect(await change('GET /api/favorites')).toEqual([1])
  // One that is gone, and one that only a moderator may see yet.
  for (const id of [9999, 9])
    expect((await service.call(`POST /api/offers/${id}/favorite`, null, token)).status).toBe(404)
})
