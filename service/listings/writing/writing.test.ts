import { readFileSync } from 'node:fs'

import { MAX_PHOTOS } from '@/domain/listing/photoLists'
import { PUBLICATION_MS } from '@/domain/listing/publication'

import { DAY, MINUTE } from '../../lib/time'
import { samplePath } from '../../pictures/samplePictures'
import { type TestService, startService } from '../../testing/startService'

let service: TestService
let seller: string
let buyer: string
beforeAll(async () => {
  service = await startService()
  seller = await service.signIn('sprzedajacy@example.com')
  buyer = await service.signIn('kupujacy@example.com')
})
// Avoids the rate limit for publications.
afterEach(() => service.clock.moveTo(service.clock.now() + MINUTE))
afterAll(() => service.close())

/** As sent by the app's wizard. */
const draft = {
  userId: 3,
  activateOnCreate: true,
  lat: 52.2,
  lng: 21.01,
  title: 'Mieszkanie przy parku',
  propertyType: 'FLAT',
  transactionType: 'SELL',
  condition: 'RENOVATION',
  city: 'Warszawa',
  district: 'Mokotów',
  localityCountry: 'Polska',
  localityCountryCode: 'PL',
  street: 'Lipowa 5',
  buildingNumber: '',
  isExactLocation: true,
  area: '52,5',
  price: '500 000',
  priceAmount: 500000,
  priceCurrency: 'PLN',
  pricePln: 1,
  adminFee: 650,
  deposit: null,
  plotArea: null,
  rooms: '0',
  floor: 0,
  totalFloors: null,
  yearBuilt: 1987,
  hasBalcony: true,
  heating: 'Miejskie',
  apartmentNumber: '7',
  description: '',
  images: '[]',
  videoUrl: '',
  floorPlanUrl: '',
  agentCommissionPercent: null,
}

const create = (change: object = {}, token = seller, headers = {}) =>
  service.call('POST /api/mobile/v1/offers', { ...draft, ...change }, token, headers)
async function created(change: object = {}): Promise<number> {
  const { id } = (await create(change)).body.offer
  service.db.update('listings', id, { images: '["/uploads/living-1.png"]' })
  return id
}
const patch = (id: number, body: object, token = seller) =>
  service.call(`PATCH /api/mobile/v1/offers/${id}`, body, token)
const activate = (id: number) => service.call(`POST /api/mobile/v1/offers/${id}/activate`, {}, seller)
const seenBy = async (id: number, token?: string) =>
  (await service.call(`GET /api/mobile/v1/offers/${id}`, null, token)).body.offer

const picture = new Blob([new Uint8Array(readFileSync(samplePath('living-1.webp')))], { type: 'image/jpeg' })
function upload(offerId: number, file: Blob, isFloorPlan = false) {
  const form = new FormData()
  form.append('file', file, 'IMG_1.jpg')
  form.append('offerId', String(offerId))
  if (isFloorPlan) form.append('isFloorPlan', 'true')
  return service.call('POST /api/upload/mobile', form, seller)
}

test('publishes a listing with photos, and cancels its land-register check after a change of address', async () => {
  const { status, body } = await create({ landRegistryNumber: 'WA4M/00012345/6' })
  expect(status).toBe(201)
  expect(body.offer).toMatchObject({
    status: 'ACTIVE',
    area: 52.5,
    price: 500000,
    pricePln: 500000,
    rooms: null,
    floor: 0,
    images: [],
    condition: 'TO_RENOVATION',
    videoUrl: null,
    floorPlanUrl: null,
    apartmentNumber: '7',
    expiresAt: new Date(service.clock.now() + PUBLICATION_MS).toISOString(),
  })
  const { id } = body.offer

  const photos = [await upload(id, picture), await upload(id, picture)].map(reply => reply.body.url)
  const plan = await upload(id, picture, true)
  expect(plan).toMatchObject({ status: 201, body: { mimeType: 'image/webp', size: picture.size } })
  expect((await upload(id, new Blob(['<svg onload="alert(1)">']))).status).toBe(415)
  expect(await seenBy(id)).toMatchObject({ images: photos, floorPlanUrl: plan.body.url })

  const submit = (numbers: object) =>
    service.call(`POST /api/mobile/v1/offers/${id}/legal-verification/submit`, { ownerNote: null, ...numbers }, seller)
  expect((await submit({ landRegistryNumber: 'WA4M/123/6', apartmentNumber: '7' })).status).toBe(422)
  expect((await submit({ landRegistryNumber: 'WA4M/00012345/6', apartmentNumber: '7' })).body).toMatchObject({
    status: 'PENDING',
    rejection: null,
    submittedAt: '2026-03-10T12:00:00.000Z',
  })
  expect(service.outbox.items('push', 'admin@example.com')).toHaveLength(1)

  // The editor drops the first photo and the plan and changes the flat's number.
  await patch(id, { images: [photos[1], '/uploads/plan-1.png'], floorPlanUrl: null, apartmentNumber: '8' })
  expect(await seenBy(id, seller)).toMatchObject({
    images: [photos[1]],
    floorPlanUrl: null,
    legalCheckStatus: 'NONE',
    title: draft.title,
  })
  // A check isn't valid for another street either.
  await submit({ landRegistryNumber: 'WA4M/00012345/6', apartmentNumber: '8' })
  await patch(id, { street: 'Lipowa 6' })
  expect((await seenBy(id, seller)).legalCheckStatus).toBe('NONE')
  expect((await fetch(service.origin + photos[0])).status).toBe(404)
  expect((await fetch(service.origin + photos[1])).status).toBe(200)
})

test('an owner can withdraw and republish a listing, unless an administrator has to decide on it', async () => {
  const id = await created()
  expect((await patch(id, { status: 'ARCHIVED', newStatus: 'ARCHIVED' })).body.offer.status).toBe('ARCHIVED')
  // The editor repeats the status that it loaded.
  expect((await patch(id, { title: 'Nowy tytuł', status: 'ACTIVE' })).body.offer.status).toBe('ARCHIVED')
  service.clock.moveTo(service.clock.now() + DAY)
  const again = await activate(id)
  const endsAt = new Date(service.clock.now() + PUBLICATION_MS).toISOString()
  expect(again.body).toMatchObject({ offer: { status: 'ACTIVE', title: 'Nowy tytuł' }, publication: { endsAt } })
  service.clock.moveTo(service.clock.now() + DAY)
  expect((await activate(id)).body).toEqual(again.body)

  const admin = await service.signIn('admin@example.com')
  const decide = (newStatus: string) =>
    service.call('POST /api/mobile/v1/admin/offers', { offerId: id, newStatus }, admin)
  for (const decision of ['REJECTED', 'ARCHIVED']) {
    await decide(decision)
    expect(await seenBy(id)).toBeUndefined()
    // Closing the listing in another way doesn't let the owner republish it either.
    for (const newStatus of ['ARCHIVED', 'CLOSED']) {
      await patch(id, { newStatus })
      expect(await activate(id)).toMatchObject({ status: 409, body: { error_code: 'IN_REVIEW' } })
      expect((await seenBy(id, seller)).status).toBe('PENDING')
    }
    await decide('ACTIVE')
  }
  // Nor does withdrawing it before the moderator decides.
  await patch(id, { newStatus: 'ARCHIVED' })
  await decide('ARCHIVED')
  expect((await activate(id)).status).toBe(409)

  service.clock.moveTo(service.clock.now() + MINUTE)
  const waiting = await created({ activateOnCreate: false })
  expect((await activate(waiting)).status).toBe(409)
  await patch(waiting, { newStatus: 'ARCHIVED' })
  expect((await activate(waiting)).status).toBe(409)
  expect((await seenBy(waiting, seller)).status).toBe('PENDING')

  const bare = await created()
  await patch(bare, { newStatus: 'ARCHIVED', images: [] })
  expect((await activate(bare)).status).toBe(422)
})

test('saving the whole record with the status PENDING reserves the listing, and changes nothing else', async () => {
  const id = await created({ isExactLocation: false })
  const record = await seenBy(id, seller)
  // The editor also sends a status, together with `hideExactAddress`.
  await patch(id, { ...record, status: 'PENDING', hideExactAddress: true })
  expect((await seenBy(id)).status).toBe('ACTIVE')
  const reserve = () =>
    service.call('PUT /api/mobile/v1/offers', { ...record, title: 'Inny', status: 'PENDING' }, seller)
  await reserve()
  expect(await seenBy(id, seller)).toEqual({ ...record, status: 'PENDING', expiresAt: null })
  expect((await seenBy(id)).status).toBe('OFF_MARKET')
  // Reserving again changes nothing. Listings that aren't on the market can't be reserved.
  expect((await reserve()).body.offer).toMatchObject({ title: record.title, status: 'PENDING' })
  await patch(id, { newStatus: 'ARCHIVED' })
  expect((await reserve()).status).toBe(409)
  expect(await seenBy(id, seller)).toMatchObject({ title: record.title, status: 'ARCHIVED' })
})

test('a change of photos with imagesBefore keeps the changes of other devices', async () => {
  const id = await created()
  const photos = Array.from({ length: MAX_PHOTOS + 2 }, (_, index) => `/uploads/${index}.png`)
  const [a, b, c] = photos as [string, string, string]
  const after = async (stored: string[], images: string[], imagesBefore: string[]) => {
    service.db.update('listings', id, { images: JSON.stringify(stored) })
    await patch(id, { images, imagesBefore })
    return JSON.parse(service.db.one<{ images: string }>('SELECT images FROM listings WHERE id = ?', id)!.images)
  }
  expect(await after([a, b, c], [b], [a, b])).toEqual([b, c])
  expect(await after([b, c], [c, a, b, '/uploads/foreign.png'], [a, b, c])).toEqual([c, b])
  // Photos after the first `MAX_PHOTOS` are left over from an interrupted replacement.
  const shown = photos.slice(0, MAX_PHOTOS)
  expect(await after(photos, shown, shown)).toEqual(shown)
  expect(await after(photos, [photos.at(-1)!], shown)).toEqual([photos.at(-1)])
})

test('the discount is based on the highest price since the publication', async () => {
  const id = await created()
  const setPrice = async (priceAmount: number, priceCurrency = 'PLN') => {
    const { isDiscounted, priceDiscountPercent, listPricePln, pricePln } = (
      await patch(id, { price: priceAmount, priceAmount, priceCurrency, pricePln: 5 })
    ).body.offer
    return [isDiscounted, priceDiscountPercent, listPricePln, pricePln]
  }
  expect(await setPrice(550_000)).toEqual([false, 0, null, 550_000])
  expect(await setPrice(495_000)).toEqual([true, 10, 550_000, 495_000])
  expect(await setPrice(100_000, 'EUR')).toEqual([true, 21, 550_000, 432_000])
  expect(await setPrice(550_000)).toEqual([false, 0, null, 550_000])
  await setPrice(440_000)
  await patch(id, { newStatus: 'ARCHIVED' })
  expect((await activate(id)).body.offer).toMatchObject({ isDiscounted: false, listPricePln: null })
})

test('counts views by everybody but the owner, while the listing is open', async () => {
  const id = await created()
  const view = async (token?: string) =>
    (await service.call(`POST /api/mobile/v1/offers/${id}/view`, null, token)).body.views
  expect([await view(), await view(buyer), await view(seller)]).toEqual([1, 2, 2])
  await patch(id, { newStatus: 'SOLD' })
  expect(await view()).toBe(2)
})

test('only the owner can save a private note', async () => {
  const id = await created()
  const note = (userNote: string, token = seller) =>
    service.call(`POST /api/mobile/v1/offers/${id}/private-note`, { userNote }, token)
  expect((await note('Klucze u sąsiada')).body.note).toMatchObject({ userNote: 'Klucze u sąsiada', importSource: null })
  expect((await note('')).body.note.userNote).toBeNull()
  expect((await note('x', buyer)).status).toBe(403)
})

test('notifies users with the listing as a favorite, by the settings of their device', async () => {
  const fan = await service.signIn('osoba20@example.com')
  const torun = { city: 'Toruń', district: 'Inny obszar' }
  const id = await created(torun)
  await service.call(`POST /api/offers/${id}/favorite`, null, fan)
  await service.call('POST /api/deals/init', { offerId: id }, fan)
  const register = (favorites: object) =>
    service.call('POST /api/notifications/device', { expoPushToken: 'phone', favorites }, fan)
  const news = () => service.outbox.items('push', 'osoba20@example.com').map(({ body }) => body)

  await register({ enabled: false })
  await patch(id, { priceAmount: 480_000 })
  await register({ enabled: true, notifyStatusChange: false })
  await patch(id, { priceAmount: 470_000 })
  await created({ ...torun, title: 'Podobne mieszkanie' })
  await created({ ...torun, title: 'Za drogie', priceAmount: 600_000 })
  service.clock.moveTo(service.clock.now() + 2 * MINUTE)
  for (const newStatus of ['ARCHIVED', 'CLOSED']) await patch(id, { newStatus })
  expect(news()).toEqual([
    'Właściciel wycofał tę ofertę z rynku.',
    'Nowa oferta podobna do zapisanej: Podobne mieszkanie',
    'Cena oferty „Mieszkanie przy parku” spadła.',
  ])

  await register({ enabled: true })
  await activate(id)
  service.clock.moveTo(service.clock.now() + PUBLICATION_MS + DAY)
  await seenBy(id)
  await seenBy(id)
  // Users were already notified that it has expired.
  await patch(id, { newStatus: 'SOLD' })
  const newsOfIt = (to: string) =>
    service.outbox
      .items('push', to)
      .filter(({ data }) => (data as { offerId?: number }).offerId === id)
      .map(({ body }) => body)
  expect(newsOfIt('osoba20@example.com').slice(0, 3)).toEqual([
    'Nieruchomość jest już sprzedana: ta transakcja jest zakończona.',
    'Ta oferta wygasła.',
    'Ta oferta wróciła na rynek: możecie negocjować dalej.',
  ])
  expect(newsOfIt('sprzedajacy@example.com')).toEqual([
    'Oferta „Mieszkanie przy parku” wygasła. Możesz opublikować ją ponownie.',
  ])
})

test('generated lines of a description follow the address, and never reveal a hidden house number', async () => {
  const describe = (address: string) => `🧭 Adres: ${address}\nLipowa 5, blisko parku.`
  const id = await created({ description: describe('Lipowa 5'), street: 'Lipowa 5/7' })
  const described = async (change: object) => (await patch(id, change)).body.offer.description
  expect(await described({ isExactLocation: false })).toBe(describe('Lipowa'))
  expect(await described({ description: describe('Lipowa 5') })).toBe(describe('Lipowa'))
  expect(await described({ isExactLocation: true })).toBe(describe('Lipowa 5'))
  expect(await described({ street: 'Polna 4', isExactLocation: false })).toBe(describe('Polna'))
  const hiddenAtOnce = await created({ description: describe('Lipowa 5'), isExactLocation: false })
  expect((await seenBy(hiddenAtOnce)).description).toBe(describe('Lipowa'))
})

test.each(['pl', 'en', 'ru'])(
  'a description generated in %s has street and price, but no house number',
  async locale => {
    const body = { ...draft, street: 'Lipowa 5/7', price: '120000', priceCurrency: 'EUR', locale }
    const { description } = (await service.call('POST /api/mobile/v1/offers/description/generate', body, seller)).body
    expect(description).toContain('Warszawa, Mokotów, Lipowa.')
    expect(description).toMatch(/120\s000\s€/)
    expect(description).not.toMatch(/undefined|null|WA4M/)
  },
)

test('generates a description even for a street of 200,000 characters', async () => {
  const body = { ...draft, street: `Lipowa${' '.repeat(200_000)}5` }
  expect((await service.call('POST /api/mobile/v1/offers/description/generate', body, seller)).status).toBe(200)
})

test('limits publications to 20 a minute, separately from messages', async () => {
  const statuses = await Promise.all(Array.from({ length: 21 }, async () => (await create()).status))
  expect(statuses.sort()).toEqual([...Array<number>(20).fill(201), 429])
  // Publications don't count towards the limit for messages.
  const thread = await service.call('POST /api/mobile/v1/contact/threads', { peerUserId: 4 }, seller)
  const path = `/api/mobile/v1/contact/threads/${thread.body.thread.id}/messages`
  expect((await service.call(`POST ${path}`, { content: 'Dzień dobry' }, seller)).status).toBe(201)
})

describe('refuses', () => {
  test.each([
    ['a price of 0', { priceAmount: 0 }],
    ['an empty title', { title: ' ' }],
    ['a latitude above 90', { lat: 91 }],
    ['an unknown property type', { propertyType: 'CASTLE' }],
    ['a script as the video URL', { videoUrl: 'javascript:alert(1)' }],
    ['a commission below the minimum', { agentCommissionPercent: 0.3 }],
    ['a commission for a private owner', { agentCommissionPercent: 2 }],
    ['an incomplete land-register number', { landRegistryNumber: 'WA4M/123' }],
  ])('%s', async (_case, change) =>
    expect(await create(change)).toMatchObject({ status: 422, body: { error_code: 'VALIDATION' } }),
  )

  test('a missing area and a pin in another city, with an issue for each field', async () => {
    const { status, body } = await create({ area: '0', lat: 50.06, lng: 19.94 }, seller, { 'Accept-Language': 'en' })
    expect(status).toBe(422)
    expect(body).toMatchObject({
      code: 'NEEDS_USER_INPUT',
      message: 'Enter the area.',
      issues: [
        { field: 'area' },
        { field: 'city', to: 'Kraków', message: 'The pin is in another city: Kraków, but the listing says Warszawa.' },
      ],
    })
    expect(body.offer).toBeUndefined()
  })

  test('changes by other users, and listings of unverified owners', async () => {
    const id = await created()
    expect((await patch(id, { title: 'Moje' }, buyer)).status).toBe(403)
    expect((await patch(id, { newStatus: 'ACTIVE' })).status).toBe(422)
    const newcomer = await service.signIn('nowy@example.com')
    expect(await create({ userId: 5 }, newcomer)).toMatchObject({ status: 403, body: { error_code: 'NOT_VERIFIED' } })
  })
})
