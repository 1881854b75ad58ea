import { httpStandIn, type Reply } from '@/platform/http/standIn'

import { fetchCatalogue, findOfferById } from './catalogueApi'

const NO_LIST = 'Nieprawidłowa odpowiedź serwera (brak listy ofert)'

/** One answer for each of the addresses, in their order. */
function answerWith(...replies: Reply[]) {
  const order = ['/api/mobile/v1/offers?catalog=1', '/api/mobile/v1/offers', '/api/offers']
  httpStandIn.answer = ({ url }) => replies[order.findIndex(path => url.endsWith(path))] ?? 'offline'
}

test('the first address with a list wins, and an empty list is one', async () => {
  answerWith({ status: 404 }, { json: { offers: [] } }, 'offline')
  expect(await fetchCatalogue()).toEqual({ ok: true, offers: [] })
  expect(httpStandIn.requests).toHaveLength(2)
})

test.each<[string, Reply, string]>([
  ['no list', { json: { ok: true } }, NO_LIST],
  ['an empty body', { text: '' }, NO_LIST],
  ['a refusal', { status: 502 }, 'HTTP 502'],
  ['no connection', 'offline', 'Network request failed'],
  ['a time-out', 'timeout', 'Przekroczono limit czasu połączenia'],
])('when all fail, the last one tells why: %s', async (_, last, error) => {
  answerWith({ json: {} }, 'offline', last)
  expect(await fetchCatalogue()).toEqual({ ok: false, error })
})

test('what has ended is left out, and what has not changed stays the same record', async () => {
  const offer = { id: 1, images: ['/uploads/a.jpg'], user: { id: 3 }, views: 5 }
  const sold = { id: 3, status: 'SOLD' }
  answerWith({ json: { offers: [offer, { id: 2, views: 1 }, sold] } })
  const first = await fetchCatalogue()
  answerWith({ json: { offers: [offer, { id: 2, views: 2 }, sold] } })
  const second = await fetchCatalogue()
  if (!first.ok || !second.ok) throw new Error('The catalogue was not loaded')
  expect(second.offers).toEqual([offer, { id: 2, views: 2 }])
  expect(second.offers[0]).toBe(first.offers[0])
})

test('a listing is found among all, else by its own address, else in the public list', async () => {
  const replies: Record<string, Reply> = {
    '/api/mobile/v1/offers?includeAll=true': { json: { offers: [{ id: '5', from: 'all' }] } },
    '/api/offers/5': { json: { id: 5, from: 'single' } },
    '/api/offers/6': { json: { offer: { id: 6, from: 'single' } } },
    '/api/offers': { json: [{ id: 7, from: 'public' }] },
  }
  httpStandIn.answer = ({ url }) => replies[url.slice(url.indexOf('/api'))] ?? { status: 404 }
  const found = await Promise.all([5, 6, 7, 8].map(id => findOfferById(id, null)))
  expect(found.map(offer => offer?.from)).toEqual(['all', 'single', 'public', undefined])
})
