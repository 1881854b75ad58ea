import { httpStandIn, type Reply } from '@/platform/http/standIn'

import { fetchWebOffersArray, findWebOfferById } from './publicOffers'

test.each<[Reply, number[]]>([
  [{ json: [{ id: '12' }, 'damaged', { id: 7 }] }, [12, 7]],
  [{ json: { offers: [{ id: 12 }] } }, []],
  [{ status: 500, json: [{ id: 12 }] }, []],
  ['offline', []],
])('the public list %j', async (reply, ids) => {
  httpStandIn.answer = () => reply
  expect((await fetchWebOffersArray()).map(({ id }) => id)).toEqual(ids)
  expect((await findWebOfferById(12))?.id).toBe(ids[0])
  expect(await findWebOfferById(NaN)).toBeNull()
  expect(httpStandIn.requests).toHaveLength(2)
})
