import { findOfferById } from '@/data/listing'
import { type Listing } from '@/domain/listing'
import { fakeHttp, type Reply } from '@/platform/http/fake'

import { fetchCatalogue, useNewestListings } from '.'

/** One reply per endpoint, in the order in which they are tried. */
function answerWith(...replies: Reply[]) {
  const order = [/offers\?catalog=1/, /v1\/offers$/, /api\/offers$/]
  fakeHttp.answer = ({ url }) => replies[order.findIndex(path => path.test(url))] ?? 'offline'
}

test('uses the first endpoint that returns a list, even an empty one', async () => {
  answerWith({ status: 404 }, { json: { offers: [] } }, 'offline')
  expect(await fetchCatalogue()).toEqual({ ok: true, value: [] })
  expect(fakeHttp.requests).toHaveLength(2)
})

test.each<[Reply, string]>([
  [{ json: { offers: 'none' } }, 'broken'],
  [{ status: 502 }, 'broken'],
  ['offline', 'offline'],
])('reports the failure of the last endpoint if all fail: %j is "%s"', async (last, kind) => {
  answerWith({ json: {} }, 'offline', last)
  expect(await fetchCatalogue()).toMatchObject({ ok: false, kind })
})

/** A service with sync marks: each mark returns its slice, an unknown one the first. */
const serveSlices = (slices: Record<string, object | 'offline'>) =>
  void (fakeHttp.answer = ({ url }) => {
    const mark = /mark=(.*)/.exec(url)?.[1]
    const slice = mark === undefined ? 'offline' : (slices[mark] ?? slices[''])
    return typeof slice === 'object' ? { json: { startsAnew: false, ...slice } } : 'offline'
  })

async function load() {
  const answer = await fetchCatalogue()
  return answer.ok ? answer.value : answer.kind
}

const offer = (id: number, fields: object = {}) => ({ id, publishedAt: new Date(id * 1000).toISOString(), ...fields })

test('leaves out closed listings, and reuses a record if only its view count has changed', async () => {
  const listing = { id: 1, images: ['/uploads/a.jpg'], user: { id: 3 }, views: 5 }
  const others = [{ id: 2 }, { id: 3, status: 'SOLD' }]
  answerWith({ json: { offers: [listing, ...others] } })
  const first = (await load()) as readonly Listing[]
  answerWith({ json: { offers: [{ id: 4 }, ...others, { ...listing, views: 6 }] } })
  const second = (await load()) as readonly Listing[]
  expect(second.map(({ id }) => id)).toEqual([4, 2, 1])
  expect(second[2]).toBe(first[0])
})

test('loads the catalogue in slices, resumes an interrupted load and then fetches only changes', async () => {
  const start = { startsAnew: true, hasMore: true, mark: 'a', offers: [offer(9), offer(8), offer(7)] }
  serveSlices({ '': start, a: 'offline' })
  expect(await load()).toBe('offline')
  expect(useNewestListings.getState().listings).toHaveLength(3)
  // Since then one listing was sold, and another became cheaper.
  serveSlices({
    a: { hasMore: true, mark: 'b', offers: [offer(6)] },
    b: { mark: 'c', gone: [8], offers: [offer(7, { price: 5 })] },
  })
  const first = (await load()) as readonly Listing[]
  expect(first.map(({ id, price }) => [id, price.amount])).toEqual([
    [9, 0],
    [7, 5],
    [6, 0],
  ])

  serveSlices({ c: { mark: 'd', offers: [offer(10)] } })
  const second = (await load()) as readonly Listing[]
  expect(second.map(({ id }) => id)).toEqual([10, 9, 7, 6])
  expect(second.slice(1).every((listing, index) => listing === first[index])).toBe(true)

  // After a restart the service doesn't know earlier marks.
  serveSlices({ '': { ...start, mark: 'A' }, A: { mark: 'B', offers: [offer(6)] } })
  const third = (await load()) as readonly Listing[]
  expect(third.map(({ id }) => id)).toEqual([9, 8, 7, 6])
  expect([third[0], third[3]]).toEqual([first[0], first[2]])
  expect(third[0]).toBe(first[0])
})

test('concurrent loads return the whole catalogue, even if one of them is aborted', async () => {
  serveSlices({
    '': { startsAnew: true, hasMore: true, mark: 'x', offers: [offer(3)] },
    x: { hasMore: true, mark: 'y', offers: [offer(2)] },
    y: { mark: 'z', offers: [offer(1)] },
    z: { mark: 'z', offers: [] },
  })
  const givenUp = new AbortController()
  const early = fetchCatalogue(givenUp.signal)
  const [whole, other] = [load(), load()]
  givenUp.abort()
  expect(await early).toMatchObject({ ok: false })
  for (const listings of await Promise.all([whole, other])) {
    expect((listings as readonly Listing[]).map(({ id }) => id)).toEqual([3, 2, 1])
  }
})

test('findOfferById finds a listing in the lists or at its own endpoint', async () => {
  const replies: Record<string, Reply> = {
    '/api/mobile/v1/offers?includeAll=true': { json: { offers: [{ id: '5', title: 'all' }] } },
    '/api/offers/5': { json: { id: 5, title: 'single' } },
    '/api/offers/6': { json: { offer: { id: 6, title: 'single' } } },
    '/api/offers': { json: [{ id: 7, title: 'public' }] },
  }
  fakeHttp.answer = ({ url }) => replies[url.slice(url.indexOf('/api'))] ?? { status: 404 }
  const found = await Promise.all([5, 6, 7, 8].map(id => findOfferById(id)))
  expect(found.map(answer => answer.ok && answer.value?.title)).toEqual(['all', 'single', 'public', undefined])
  fakeHttp.answer = () => 'offline'
  expect(await findOfferById(9)).toMatchObject({ ok: false, kind: 'offline' })
})
