import { act, renderHook } from '@testing-library/react-native'

import { dropDialogs, useCurrentDialog } from '@/core/dialog'
import { useAuthStore } from '@/core/session'
import { fakeAppState } from '@/platform/appState/fake'
import { fakeBrowserTabs } from '@/platform/browserTabs/fake'
import { fakeHttp, type RecordedRequest, type Reply } from '@/platform/http/fake'
import { fakeLocation } from '@/platform/location/fake'
import { fakePhotos } from '@/platform/photos/fake'
import { fakeScreen } from '@/platform/screen/fake'
import { fakeStorage } from '@/platform/storage/fake'

import { type OfferDraft } from '../draft/draft'
import { sampleDraft } from '../draft/sampleDraft'
import { useOfferStore } from '../draft/store'
import { commitAddress } from '../steps/place/placeFinder'
import { toNewOffer } from './newOffer'
import { publishOffer } from './publish'
import { usePublishing } from './publishingStore'
import { useInterruptedPublications } from './useInterruptedPublications'

const OFFERS = '/api/mobile/v1/offers'
const ANSWERS = 'GET /api/mobile/v1/replies'
const user = { id: 2, isVerifiedPhone: true, isEmailVerified: true }

/** Responses by method and path; an array answers one call after the other. */
let replies: Record<string, Reply | Reply[]>
const calls = () =>
  fakeHttp.requests
    .map(({ method, url }) => `${method} ${new URL(url).pathname}`)
    .filter(call => !/GET .*(auth|fx|rates)/.test(call))
const bodies = (call: string) =>
  fakeHttp.requests
    .filter(({ method, url }) => `${method} ${new URL(url).pathname}` === call)
    .map(({ body }) => JSON.parse(body ?? 'null') as Record<string, unknown>)

const nameOf = ({ headers }: RecordedRequest) => headers['Idempotency-Key']

let dialog: { readonly current: ReturnType<typeof useCurrentDialog> }
const publish = (draft: Partial<OfferDraft> = {}) => {
  useOfferStore.setState({ draft: { ...sampleDraft, ...draft } })
  return act(async () => {
    const published = publishOffer()
    // A call without a response is retried after a moment.
    await jest.advanceTimersByTimeAsync(5000)
    await published
  })
}

beforeEach(() => {
  jest.useFakeTimers()
  dropDialogs()
  useOfferStore.setState(useOfferStore.getInitialState())
  dialog = renderHook(() => useCurrentDialog()).result
  useAuthStore.setState({ user: user as never, token: 'abc' })
  replies = {
    'GET /api/mobile/v1/auth': { json: { success: true, user } },
    [`POST ${OFFERS}`]: { status: 201, json: { success: true, offer: { id: 70 } } },
    [ANSWERS]: { json: { success: true, answer: { offer: { id: 70 } } } },
    'POST /api/upload/mobile': { status: 201, json: { success: true, url: '/uploads/1.jpg' } },
    [`GET ${OFFERS}/70`]: { json: { offer: { id: 70, title: sampleDraft.title, status: 'ACTIVE', images: [] } } },
    [`PATCH ${OFFERS}/70`]: { json: { success: true, offer: { id: 70 } } },
  }
  fakeHttp.answer = ({ method, url }) => {
    const reply = replies[`${method} ${new URL(url).pathname}`] ?? 'offline'
    return Array.isArray(reply) ? (reply.shift() ?? 'offline') : reply
  }
})

test('publishes a flat with its photos in order, its floor plan and its land-register number', async () => {
  replies[`POST ${OFFERS}/70/legal-verification/submit`] = { json: { success: true } }
  const images = ['file:///a/1.jpg', 'file:///a/2.HEIC']
  const papers = { apartmentNumber: ' 14 ', landRegistryNumber: 'WA4N/00012345/6' }
  await publish({ images, floorPlan: 'file:///a/plan.png', ...papers })

  const uploads = fakeHttp.requests.filter(({ via }) => via === 'upload').map(({ parts }) => parts)
  expect(uploads).toEqual([
    [
      { name: 'offerId', value: '70' },
      { name: 'file', file: expect.objectContaining({ name: '1.jpg' }) },
    ],
    [
      { name: 'offerId', value: '70' },
      { name: 'file', file: { uri: 'file:///a/2.HEIC.jpg', name: '2.jpg', type: 'image/jpeg' } },
    ],
    [
      { name: 'offerId', value: '70' },
      { name: 'file', file: expect.objectContaining({ name: 'plan.png' }) },
      { name: 'isFloorPlan', value: 'true' },
    ],
  ])
  expect(fakePhotos.removed).toEqual(['file:///a/2.HEIC.jpg'])
  expect(bodies(`POST ${OFFERS}/70/legal-verification/submit`)).toEqual([
    { apartmentNumber: '14', landRegistryNumber: 'WA4N/00012345/6', ownerNote: null },
  ])
  expect(dialog.current).toMatchObject({ title: 'Gratulacje!', text: expect.stringContaining('księgi wieczystej') })
  expect(useOfferStore.getState().draft.title).toBe(sampleDraft.title)
  act(() => dialog.current!.answer(dialog.current!.buttons![0]!))
  expect(useOfferStore.getState().draft.title).toBe('')
})

test.each([
  ['device with free storage', false],
  ['device with full storage', true],
])('on a %s, withdraws the listing and keeps the draft if a photo fails', async (_, isFull) => {
  fakeStorage.isBroken = isFull
  replies['POST /api/upload/mobile'] = [
    { status: 201, json: {} },
    { status: 415, json: { error: 'To nie zdjęcie.' } },
  ]
  await publish({ images: ['file:///1.jpg', 'file:///2.jpg', 'file:///3.jpg'] })
  expect(calls()).toEqual([
    `POST ${OFFERS}`,
    'POST /api/upload/mobile',
    'POST /api/upload/mobile',
    `GET ${OFFERS}/70`,
    `PATCH ${OFFERS}/70`,
  ])
  expect(bodies(`PATCH ${OFFERS}/70`)).toMatchObject([{ newStatus: 'ARCHIVED' }])
  expect(dialog.current?.text).toMatch(/^Zdjęcie 2: To nie zdjęcie\.\n\nNieukończoną ofertę wycofaliśmy/)
  expect(useOfferStore.getState()).toMatchObject({ draft: { images: { length: 3 } }, navigationGate: null })
  expect(usePublishing.getState().isBusy).toBe(false)
})

test('retries an interrupted upload with the same idempotency key once the app is active again', async () => {
  replies['POST /api/upload/mobile'] = ['offline', { status: 201, json: {} }, { status: 201, json: {} }]
  fakeAppState.change('background')
  useOfferStore.setState({ draft: { ...sampleDraft, images: ['file:///1.HEIC', 'file:///2.jpg'] } })
  const published = publishOffer()
  await jest.advanceTimersByTimeAsync(5000)
  expect(calls()).toEqual([`POST ${OFFERS}`, 'POST /api/upload/mobile'])
  expect(fakeScreen.isKeptOn).toBe(true)

  fakeAppState.change('active')
  await act(() => published)
  const [first, again, second] = fakeHttp.requests.filter(({ via }) => via === 'upload').map(nameOf)
  expect(again).toBe(first)
  expect(second).not.toBe(first)
  expect(dialog.current?.title).toBe('Gratulacje!')
  expect(fakeScreen.isKeptOn).toBe(false)
})

test('withdraws an incomplete listing without a dialog if another user has signed in meanwhile', async () => {
  const { answer } = fakeHttp
  fakeHttp.answer = request => {
    if (request.via === 'upload') useAuthStore.setState({ user: { ...user, id: 3 } as never, token: 'other' })
    return answer(request)
  }
  replies['POST /api/upload/mobile'] = { status: 403, json: { error: 'To nie Twoja oferta.' } }
  await publish()
  expect(fakeHttp.requests.at(-1)).toMatchObject({ method: 'PATCH', headers: { Authorization: 'Bearer abc' } })
  expect(dialog.current).toBeUndefined()
})

test('publishes nothing if another user signs in during the checks', async () => {
  const { answer } = fakeHttp
  fakeHttp.answer = request => {
    useAuthStore.setState({ user: { ...user, id: 3 } as never, token: 'other' })
    return answer(request)
  }
  await publish()
  expect(calls()).toEqual([])
})

test('sends a hidden address without its house number, even if another user signs in meanwhile', async () => {
  useOfferStore.setState({ draft: { ...sampleDraft, title: 'Jasne mieszkanie, Wolska 56' } })
  commitAddress(false)
  fakeLocation.places = () => {
    useAuthStore.setState({ user: { ...user, id: 3 } as never, token: 'other' })
    return []
  }
  await publish(useOfferStore.getState().draft)
  expect(bodies(`POST ${OFFERS}`)).toMatchObject([{ title: 'Jasne mieszkanie, Wolska 56', street: 'Wolska' }])
})

test.each<Reply>(['timeout', { status: 504, text: '<html>' }])(
  'retries the creation with the same idempotency key after the response %j',
  async lost => {
    replies[`POST ${OFFERS}`] = [lost, { status: 201, json: { offer: { id: 70 } } }]
    await publish()
    const [first, again] = fakeHttp.requests.filter(({ url, method }) => method === 'POST' && url.endsWith(OFFERS))
    expect(nameOf(again!)).toBe(nameOf(first!))
    expect(dialog.current?.title).toBe('Gratulacje!')
  },
)

describe('an interrupted publication', () => {
  const left = { id: 70, title: sampleDraft.title, price: 820000, status: 'ACTIVE', images: [] }
  const noted = { userId: 2, offerId: 70, title: sampleDraft.title, fileCount: 2, startedAt: 0 }
  const PUBLICATIONS = '@brontavi_publications_v1'
  const stored = () => Object.values(JSON.parse(fakeStorage.values[PUBLICATIONS] ?? '{}') as object)
  const start = async () => {
    renderHook(useInterruptedPublications)
    await act(() => jest.advanceTimersByTimeAsync(10))
  }

  test('is withdrawn once the connection returns, without a dialog while the draft is open', async () => {
    await start()
    const working = { ...replies }
    Object.assign(replies, { 'POST /api/upload/mobile': 'offline', [`GET ${OFFERS}/70`]: 'offline' })
    await publish()
    expect(dialog.current?.text).toContain('(ID: 70)')
    expect(stored()).toMatchObject([{ offerId: 70, hasFailed: true }])
    act(dropDialogs)
    Object.assign(replies, working)
    await act(() => useAuthStore.getState().refreshUser())
    await act(() => jest.advanceTimersByTimeAsync(10))
    expect(bodies(`PATCH ${OFFERS}/70`)).toMatchObject([{ newStatus: 'ARCHIVED' }])
    expect(stored()).toEqual([])
    expect(dialog.current).toBeUndefined()
  })

  test.each([true, false])(
    'is withdrawn without a dialog after the draft was published under another title (at once: %j)',
    async isAtOnce => {
      const working = { ...replies }
      Object.assign(replies, { 'POST /api/upload/mobile': 'offline', [`GET ${OFFERS}/70`]: 'offline' })
      await publish()
      act(dropDialogs)
      Object.assign(replies, working, !isAtOnce && { [`GET ${OFFERS}/70`]: 'offline' })
      replies[`POST ${OFFERS}`] = { status: 201, json: { offer: { id: 71 } } }
      await publish({ title: 'Nowy tytuł' })
      expect(dialog.current?.title).toBe('Gratulacje!')
      act(dropDialogs)
      act(() => useOfferStore.getState().resetDraft())
      Object.assign(replies, working)
      await start()
      expect(bodies(`PATCH ${OFFERS}/70`)).toMatchObject([{ newStatus: 'ARCHIVED' }])
      expect(dialog.current).toBeUndefined()
    },
  )

  test('is withdrawn without a dialog when the user publishes the listing again', async () => {
    fakeStorage.values[PUBLICATIONS] = JSON.stringify({ name: { ...noted, offerId: 69 } })
    replies[`GET ${OFFERS}/69`] = { json: { offer: { ...left, id: 69 } } }
    replies[`PATCH ${OFFERS}/69`] = { json: { success: true } }
    await publish()
    expect(bodies(`PATCH ${OFFERS}/69`)).toMatchObject([{ newStatus: 'ARCHIVED' }])
    expect(dialog.current?.title).toBe('Gratulacje!')
  })

  test.each<[string, object, object, { isWithdrawn: boolean; isNoted: boolean }]>([
    ['withdrawn if some photos are missing', {}, { images: ['/uploads/1.jpg'] }, { isWithdrawn: true, isNoted: false }],
    [
      "withdrawn if the response with the listing's id was lost",
      { offerId: undefined },
      {},
      { isWithdrawn: true, isNoted: false },
    ],
    [
      'complete if all photos have arrived',
      {},
      { images: ['/a.jpg', '/b.jpg'] },
      { isWithdrawn: false, isNoted: false },
    ],
    [
      'complete if photo and floor plan have arrived',
      {},
      { images: ['/a.jpg'], floorPlanUrl: '/b.jpg' },
      { isWithdrawn: false, isNoted: false },
    ],
    [
      'withdrawn if the owner was told that it failed, even with all photos',
      { hasFailed: true },
      { images: ['/a.jpg', '/b.jpg'] },
      { isWithdrawn: true, isNoted: false },
    ],
    ['forgotten if the listing is closed', {}, { status: 'ARCHIVED' }, { isWithdrawn: false, isNoted: false }],
    ['kept if it belongs to another user', { userId: 3 }, {}, { isWithdrawn: false, isNoted: true }],
  ])('at the start of the app is %s', async (_, publication, listing, { isWithdrawn, isNoted }) => {
    fakeStorage.values[PUBLICATIONS] = JSON.stringify({ name: { ...noted, ...publication } })
    replies[`GET ${OFFERS}/70`] = { json: { offer: { ...left, ...listing } } }
    await start()
    expect(bodies(`PATCH ${OFFERS}/70`)).toHaveLength(Number(isWithdrawn))
    expect(stored()).toHaveLength(Number(isNoted))
    expect(dialog.current?.title).toBe(isWithdrawn ? 'Publikacja przerwana' : undefined)
  })

  test('is looked up by its idempotency key for an hour, because the request may still arrive', async () => {
    replies[`POST ${OFFERS}`] = { status: 409, json: { error: 'Nie teraz.' } }
    replies[ANSWERS] = { json: { success: true, answer: null } }
    await publish()
    expect(dialog.current?.text).toBe('Nie teraz.')
    const sent = fakeHttp.requests.find(({ method }) => method === 'POST')!
    const asked = fakeHttp.requests.find(({ url }) => url.includes('/replies?'))!
    expect(new URL(asked.url).searchParams.get('call')).toBe(`POST ${OFFERS} ${nameOf(sent)}`)
    await start()
    expect(stored()).toHaveLength(1)
    jest.setSystemTime(Date.now() + 61 * 60_000)
    // A service that doesn't store responses can't tell whether the listing was created.
    replies[ANSWERS] = { status: 404, json: { error: 'Nie znaleziono.' } }
    await start()
    expect(stored()).toHaveLength(1)
    replies[ANSWERS] = { json: { success: true, answer: null } }
    await start()
    expect(stored()).toEqual([])
  })

  test('is kept while another browser tab is uploading it', async () => {
    fakeStorage.values[PUBLICATIONS] = JSON.stringify({ name: noted })
    fakeBrowserTabs.busyElsewhere = ['name']
    await start()
    expect(calls()).toEqual([])
    expect(stored()).toEqual([noted])
  })
})

test('publishes in the city that the service suggests, with the district at the pin', async () => {
  const issues = [{ field: 'city', kind: 'suggest_replace', to: 'Sopot', message: 'Pinezka leży w Sopocie.' }]
  const refused = { status: 422, json: { code: 'NEEDS_USER_INPUT', issues } }
  replies[`POST ${OFFERS}`] = [refused, refused, { status: 201, json: { offer: { id: 70 } } }]
  fakeLocation.places = [{ city: 'Gdynia', isoCountryCode: 'PL' }]
  await publish({ city: 'Gdynia', district: 'Orłowo', lat: 54.445, lng: 18.565 })
  expect(dialog.current).toMatchObject({ title: 'Lokalizacja', text: 'Pinezka leży w Sopocie.\n\nUżyć „Sopot”?' })
  act(() => dialog.current!.answer(dialog.current!.buttons![1]!))
  await act(() => jest.advanceTimersByTimeAsync(10))
  const places = bodies(`POST ${OFFERS}`).flatMap(({ city, district }) => (city ? [`${city}, ${district}`] : []))
  expect(places).toEqual(['Gdynia, Orłowo', 'Sopot, Dolny Sopot'])
})

test.each<[string, Partial<OfferDraft>, object | null, string]>([
  ['an incomplete step', { price: '' }, user, 'Wpisz cenę sprzedaży (większą od 0).'],
  ['a guest', {}, null, 'Aby opublikować ofertę, zaloguj się na swoje konto.'],
  ['an unconfirmed user', {}, { id: 2 }, 'potwierdzić: numer telefonu oraz adres e-mail.'],
  ['an invalid land-register number', { landRegistryNumber: 'WA4N/1' }, user, 'niepoprawny format'],
  [
    "an agent's commission below the minimum",
    { agentCommissionPercent: '0,3' },
    { ...user, role: 'AGENT' },
    'co najmniej 0,5%',
  ],
])('explains the problem and sends nothing for %s', async (_, draft, signedIn, text) => {
  useAuthStore.setState({ user: signedIn as never, token: signedIn && 'abc' })
  replies['GET /api/mobile/v1/auth'] = { json: { success: true, user: signedIn } }
  await publish(draft)
  expect(dialog.current?.text).toContain(text)
  expect(calls()).toEqual([])
})

test.each<[string, Partial<OfferDraft>, object]>([
  [
    "without a building's facts for a plot",
    { propertyType: 'PLOT', condition: null, area: '900,5', rooms: '', floor: '', yearBuilt: '', apartmentNumber: '4' },
    { condition: 'READY', area: '900,5', plotArea: '900,5', rooms: '0', floor: 0, yearBuilt: null },
  ],
  [
    'without a floor for a house',
    { propertyType: 'HOUSE', plotArea: '600', floor: '3' },
    { floor: 0, plotArea: '600' },
  ],
  ['with floor 0 for the ground floor', { floor: 'Parter' }, { floor: 0, yearBuilt: 1998 }],
  ['without a deposit for a sale', { deposit: '5000', adminFee: '12000' }, { deposit: null, adminFee: 10_000 }],
  [
    'with its price in PLN, too, for a rent in EUR',
    { transactionType: 'RENT', price: '900', priceCurrency: 'EUR', deposit: '1800', adminFee: '12 zł' },
    { price: '900', priceAmount: 900, pricePln: 3600, deposit: '1800', adminFee: null },
  ],
])('toNewOffer returns the listing %s', (_, changes, expected) => {
  const place = { city: 'Warszawa', district: 'Wola', localityCountry: 'Polska', localityCountryCode: 'PL' }
  const sent = toNewOffer({ ...sampleDraft, ...changes }, { userId: 2, place, rate: 4, agentCommissionPercent: null })
  expect(sent).toMatchObject({ ...place, images: '[]', ...expected })
  expect(sent).not.toHaveProperty('apartmentNumber')
})
