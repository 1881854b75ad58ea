import { findOfferById } from '@/data/listing'
import { httpStandIn, type Reply } from '@/platform/http/standIn'

import { loadCatalogue } from '.'

/** One answer for each of the addresses, in their order. */
function answerWith(...replies: Reply[]) {
  const order = ['/api/mobile/v1/offers?catalog=1', '/api/mobile/v1/offers', '/api/offers']
  httpStandIn.answer = ({ url }) => replies[order.findIndex(path => url.endsWith(path))] ?? 'offline'
}

test('the first address with a list wins, and an empty list is one', async () => {
  answerWith({ status: 404 }, { json: { offers: [] } }, 'offline')
  expect(await loadCatalogue()).toEqual({ ok: true, value: [] })
  expect(httpStandIn.requests).toHaveLength(2)
})

test.each<[Reply, string]>([
  [{ json: { offers: 'none' } }, 'broken'],
  [{ status: 502 }, 'broken'],
  ['offline', 'offline'],
])('when all fail, the last one tells why: %j', async (last, kind) => {
  answerWith({ json: {} }, 'offline', last)
  expect(await loadCatalogue()).toMatchObject({ ok: false, kind })
})

test.each([
  ['texts', ['/uploads/a.jpg']],
  // Where one of these ends and the next begins, it looks like the end of a listing.
  [
    'records',
    [
      { id: 1, url: '/uploads/a.jpg' },
      { id: 2, url: '/uploads/b.jpg' },
    ],
  ],
])('what has ended is left out; one view more changes no record (photos as %s)', async (_, images) => {
  const listing = { id: 1, images, user: { id: 3 }, views: 5 }
  const others = [{ id: 2 }, { id: 3, status: 'SOLD' }]
  answerWith({ json: { offers: [listing, ...others] } })
  const first = await loadCatalogue()
  answerWith({ json: { offers: [{ id: 4 }, ...others, { ...listing, views: 6 }] } })
  const second = await loadCatalogue()
  if (!first.ok || !second.ok) throw new Error('The catalogue was not loaded')
  expect(second.value.map(({ id }) => id)).toEqual([4, 2, 1])
  expect(second.value[2]).toBe(first.value[0])
})

test('a listing is found among all, else by its own address, else in the public list', async () => {
  const replies: Record<string, Reply> = {
    '/api/mobile/v1/offers?includeAll=true': { json: { offers: [{ id: '5', title: 'all' }] } },
    '/api/offers/5': { json: { id: 5, title: 'single' } },
    '/api/offers/6': { json: { offer: { id: 6, title: 'single' } } },
    '/api/offers': { json: [{ id: 7, title: 'public' }] },
  }
  httpStandIn.answer = ({ url }) => replies[url.slice(url.indexOf('/api'))] ?? { status: 404 }
  const found = await Promise.all([5, 6, 7, 8].map(id => findOfferById(id)))
  expect(found.map(answer => answer.ok && answer.value?.title)).toEqual(['all', 'single', 'public', undefined])
  httpStandIn.answer = () => 'offline'
  expect(await findOfferById(9)).toMatchObject({ ok: false, kind: 'offline' })
})
