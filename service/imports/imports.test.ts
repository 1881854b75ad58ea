import { MINUTE } from '../lib/time'
import { type TestService, startService } from '../testing/startService'

const PATH = '/api/mobile/v1/admin/kei-amer'

let service: TestService
let admin: string
beforeAll(async () => {
  service = await startService({ importStepMs: 2 })
  admin = await service.signIn('admin@example.com')
})
afterAll(() => service.close())

const countListings = () => service.db.one<{ n: number }>('SELECT count(*) AS n FROM listings')!.n

async function newest(count: number) {
  const query = `propertyKind=apartment&transactionKind=sale&pageSize=${count}`
  return (await service.call(`GET ${PATH}/preview?${query}`, null, admin)).body.listings
}

const request = (selections: object[]) => ({
  targetUserId: 55,
  agentCommissionPercent: 2.5,
  propertyKind: 'apartment',
  transactionKind: 'sale',
  selections,
  floorPlanOverrides: {},
})

const openStream = (body: object, signal?: AbortSignal) =>
  fetch(`${service.origin}${PATH}/export-stream`, {
    method: 'POST',
    headers: { 'Content-Type': 'application/json', Authorization: `Bearer ${admin}` },
    body: JSON.stringify(body),
    signal,
  })

test('an import continues after a lost connection, and a retry returns its result', async () => {
  const before = countListings()
  const selections = await newest(3)
  expect(await (await fetch(selections[0].portalUrl)).text()).toContain(selections[0].price)
  const connection = new AbortController()
  const stream = await openStream(request(selections), connection.signal)
  await stream.body!.getReader().read()
  connection.abort()
  expect(countListings()).toBeLessThan(before + 3)

  const again = () => service.call(`POST ${PATH}/export-latest`, request(selections), admin)
  const { exported, skipped } = (await again()).body
  expect(skipped).toEqual([])
  expect(exported.map((item: { portalUrl: string }) => item.portalUrl)).toEqual(
    selections.map((listing: { portalUrl: string }) => listing.portalUrl),
  )
  expect((await again()).body.exported).toEqual(exported)
  expect(countListings()).toBe(before + 3)
  // The owner is notified of each listing.
  const news = service.outbox.items('push', 'osoba55@example.com').filter(({ body }) => /opublikował/.test(body))
  expect(news.map(({ data }) => data)).toMatchObject(
    exported.map(({ offerId }: { offerId: number }) => ({ offerId })).reverse(),
  )

  service.clock.moveTo(service.clock.now() + 30 * MINUTE)
  const late = (await again()).body
  expect(late.exported).toEqual([])
  expect(late.skipped.map((item: { existingOfferId: number }) => item.existingOfferId)).toEqual(
    exported.map((item: { offerId: number }) => item.offerId),
  )
  expect(await newest(3)).toMatchObject(selections.map(() => ({ alreadyImported: true })))
  expect((await service.call(`GET /api/mobile/v1/offers/${exported[0].offerId}`)).body.offer).toMatchObject({
    status: 'ACTIVE',
    userId: 55,
    city: 'Warszawa',
    agentCommissionPercent: 2.5,
  })
})

test('the stream reports every step, and a listing requested twice at once is imported only once', async () => {
  const [known, wanted] = (await newest(5)).slice(2, 4)
  const floorPlanOverrides = { [wanted.portalUrl]: true }
  const bodies = [{ ...request([known, wanted]), floorPlanOverrides }, request([wanted])]
  const texts = await Promise.all(bodies.map(async body => (await openStream(body)).text()))
  const [events, others] = texts.map(text =>
    text
      .split('\n\n')
      .filter(Boolean)
      .map(line => JSON.parse(line.replace(/^data: /, ''))),
  )
  const names = events!.map(({ type, step }) => step ?? type).filter(name => name !== 'image_progress')
  expect(names).toEqual([
    ...['connected', 'batch_start', 'item_start', 'check_duplicate', 'item_skip', 'item_start', 'check_duplicate'],
    ...['fetch_portal', 'create_offer', 'ai_rewrite', 'ai_rewrite', 'floor_plan_decision', 'images', 'activate'],
    ...['item_done', 'batch_done', 'result'],
  ])
  const { offerId } = events!.find(({ type }) => type === 'item_done')
  expect(others!.at(-1)).toMatchObject({ exported: [], skipped: [{ existingOfferId: offerId }] })

  const photos = events!.filter(({ type }) => type === 'image_progress')
  expect(photos.at(-1)).toMatchObject({ index: 1, imageIndex: photos.length, asFloorPlan: true })
  const { offer } = (await service.call(`GET /api/mobile/v1/offers/${offerId}`)).body
  expect([offer.images.length, offer.floorPlanUrl]).toEqual([photos.length - 1, expect.any(String)])
})

test.each([
  ['an unknown account', { targetUserId: 999 }],
  ['an account without a verified phone', { targetUserId: 5 }],
  ['a suspended account', { targetUserId: 7 }],
  ['a link to another site', { selections: [{ portalUrl: 'https://example.com/centrala?zrodlo=KEI-4120' }] }],
])('refuses %s before the stream starts', async (_case, change) => {
  const response = await openStream({ ...request(await newest(1)), ...change })
  expect([response.status, response.headers.get('content-type')]).toEqual([422, 'application/json; charset=utf-8'])
})

describe('a link from a portal', () => {
  const PORTAL = '/api/mobile/v1/pro/otodom-import'
  let seller: string
  beforeAll(async () => void (seller = await service.signIn('sprzedajacy@example.com')))

  const analyse = (url: string) => service.call(`POST ${PORTAL}`, { url }, seller, { 'Accept-Language': 'en' })
  const create = (draft: object, rightsConfirmed = true) =>
    service.call(`POST ${PORTAL}/create`, { draft, rightsConfirmed }, seller)

  test('becomes a draft, which the owner corrects and submits to an administrator', async () => {
    const url = 'https://www.olx.pl/oferta/mieszkanie-8'
    const { draft } = (await analyse(url)).body
    expect((await analyse(url)).body.draft).toEqual(draft)
    expect((await create(draft, false)).status).toBe(422)
    expect(draft.features).toContain('elevator')

    const foreign = 'https://example.com/uploads/x.png'
    const corrected = { ...draft, price: 512_000, district: null, imageUrls: [foreign, ...draft.imageUrls.slice(1)] }
    const { status, body } = await create(corrected)
    expect(status).toBe(201)
    const { offer } = (await service.call(`GET /api/mobile/v1/offers/${body.offerId}`, null, seller)).body
    expect(offer).toMatchObject({
      hasElevator: true,
      status: 'PENDING',
      price: 512_000,
      title: draft.title,
      city: draft.city,
      district: 'Inny obszar',
      images: draft.imageUrls.slice(1).map((address: string) => address.replace(service.origin, '')),
    })
    // A retry after a lost response, with another correction.
    const again = { ...corrected, price: 511_000, imageUrls: draft.imageUrls.slice(0, 1) }
    expect((await create(again)).body.offerId).toBe(body.offerId)
    const own = (await service.call('GET /api/mobile/v1/offers?includeAll=true&userId=3', null, seller)).body.offers
    expect(own.filter(({ title }: { title: string }) => title === draft.title)).toMatchObject([
      { price: 511_000, images: [draft.imageUrls[0].replace(service.origin, '')] },
    ])
    const { note } = (await service.call(`GET /api/mobile/v1/offers/${body.offerId}/private-note`, null, seller)).body
    expect(note).toMatchObject({ importSource: 'olx.pl', importExternalUrl: url, sourceIsActive: true })
    expect(JSON.parse(note.importSnapshotJson)).toMatchObject({ titleOriginal: draft.title })
  })

  test.each([
    ['https://otodom.pl.example.com/oferta/1', 422],
    ['file://otodom.pl/oferta/1', 422],
    ['otodom.pl', 422],
    ['https://otodom.pl/oferta/wygasla', 422],
    ['https://otodom.pl/oferta/brak-pinezki', 200],
  ])('%s gets the status %i', async (url, status) => {
    const reply = await analyse(url)
    expect(reply.status).toBe(status)
    if (status === 200) expect(reply.body.draft).toMatchObject({ lat: null, lng: null })
  })
})
