import { act, renderHook, screen } from '@testing-library/react-native'

import { useAuthStore } from '@/core/session'
import { blockUser } from '@/data/blocks'
import { useFavoriteIds } from '@/data/favorites'
import { fakeAnnounce } from '@/platform/announce/fake'
import { fakeHaptics } from '@/platform/haptics/fake'
import { fakeHttp } from '@/platform/http/fake'
import { fakeStorage } from '@/platform/storage/fake'
import { makeSampleOffer } from '@/testing/fixtures'
import { fakeResponses, press, renderScreen, type Replies, requestBodies, wait } from '@/testing/renderScreen'

import { BrontaDiscoveryMode } from './BrontaDiscoveryMode'

const EVENTS = '/api/mobile/v1/discovery/events'
const FEED = '/api/mobile/v1/discovery/feed'
const FLIGHT_MS = 400

const offer = (id: number, fields: object = {}) => makeSampleOffer(id, { title: `Oferta ${id}`, ...fields })
const feedOf = (...ids: number[]) => ({ json: { offers: ids.map(id => offer(id)) } })
const working: Replies = { [EVENTS]: { status: 201, json: {} }, [FEED]: feedOf(1, 2, 3) }

const signIn = (id: number) => act(() => useAuthStore.setState({ user: { id } as never, token: `key-${id}` }))
const navigate = jest.fn()

async function open(replies: Replies = working) {
  fakeResponses(replies)
  const page = renderScreen(<BrontaDiscoveryMode navigation={{ navigate } as never} route={{} as never} />)
  await wait(0)
  return page
}

async function swipe(button: 'Podoba mi się' | 'Pomiń' | 'Wyróżnij i wyślij do Agenta') {
  await press(button)
  await wait(FLIGHT_MS)
}

/** Only the top card has a button that opens its listing. */
const topCard = () =>
  screen.queryByRole('button', { name: /^Zobacz ofertę/ })?.props.accessibilityLabel as string | undefined
const sent = () =>
  requestBodies(EVENTS).map(event => event as { eventType: string; offerId: number; reasonCode: string | null })

beforeEach(() => {
  jest.useFakeTimers()
  signIn(7)
})

test('sends an event for each like, dislike, dislike reason, opened listing and fast track', async () => {
  const { result: favorites } = renderHook(useFavoriteIds)
  await open({ ...working, '/api/favorites': { json: { offerIds: [3] } } })
  await press('Podoba mi się')
  // Ignored, because the first card is still flying off.
  await press('Pomiń')
  await wait(FLIGHT_MS)
  expect(topCard()).toMatch('Oferta 2')
  await swipe('Pomiń')
  await press('Za drogo')
  expect(screen.queryByText('Za drogo')).toBeNull()

  await press('Zobacz ofertę: Oferta 3')
  expect(navigate).toHaveBeenCalledWith('OfferDetail', { offerId: 3 })
  await swipe('Wyróżnij i wyślij do Agenta')
  expect(screen.getByText(/wysłano do Agenta/)).toBeTruthy()
  expect(fakeAnnounce.said).toEqual([expect.stringMatching(/wysłano do Agenta/)])
  expect(favorites.current).toEqual([3])
  expect(screen.getByText('Katalog Przejrzany')).toBeTruthy()
  await wait(3500)
  expect(screen.queryByText(/wysłano do Agenta/)).toBeNull()

  expect(sent().map(({ eventType, offerId, reasonCode }) => [eventType, offerId, reasonCode])).toEqual([
    ['DISCOVERY_LIKE', 1, null],
    ['DISCOVERY_DISLIKE', 2, null],
    ['DISCOVERY_DISLIKE_REASON', 2, 'PRICE_TOO_HIGH'],
    ['DISCOVERY_OPEN', 3, null],
    ['DISCOVERY_FAST_TRACK', 3, null],
  ])
})

test('asks a guest to sign in instead of confirming a fast track', async () => {
  act(() => useAuthStore.setState({ user: null, token: null }))
  await open()
  await swipe('Wyróżnij i wyślij do Agenta')
  expect(screen.queryByText(/wysłano do Agenta/)).toBeNull()
  expect(screen.getByText(/^Zaloguj się/)).toBeTruthy()
  expect(fakeHaptics.felt).not.toContain('success')
})

test('a refetched feed keeps the top card and its photo, and brings back no swiped card', async () => {
  const replies = { ...working }
  await open(replies)
  await swipe('Podoba mi się')
  await press('Następne zdjęcie')
  replies[FEED] = feedOf(4, 1, 3, 2)
  await act(async () => useAuthStore.setState({ token: 'renewed' }))
  await wait(0)
  expect(topCard()).toMatch('Oferta 2')
  expect(screen.getByText('2/2')).toBeTruthy()
  await swipe('Pomiń')
  expect(topCard()).toMatch('Oferta 3')
  await swipe('Pomiń')
  expect(topCard()).toMatch('Oferta 4')
  await swipe('Pomiń')
  expect(topCard()).toBeUndefined()
})

test('removes the cards of a blocked owner', async () => {
  await open({ ...working, [FEED]: { json: { offers: [offer(1, { userId: 9 }), offer(2), offer(3, { userId: 9 })] } } })
  act(() => void blockUser(9))
  expect(topCard()).toMatch('Oferta 2')
  await swipe('Pomiń')
  expect(topCard()).toBeUndefined()
})

test('sends events queued offline at the next opening, before the feed loads and only for their user', async () => {
  const page = await open({ [FEED]: feedOf(1, 2) })
  await swipe('Podoba mi się')
  await swipe('Pomiń')
  page.unmount()
  expect(JSON.parse(fakeStorage.values.discovery_event_queue_v1!)).toMatchObject(sent())

  fakeHttp.requests.length = 0
  signIn(8)
  const ofOther = await open()
  expect(sent()).toEqual([])
  ofOther.unmount()

  fakeHttp.requests.length = 0
  signIn(7)
  await open()
  expect(sent().map(({ offerId }) => offerId)).toEqual([1, 2])
  const paths = fakeHttp.requests.map(({ url }) => new URL(url).pathname)
  expect(paths.filter(path => path.includes('discovery'))).toEqual([EVENTS, EVENTS, FEED])
  expect(fakeHttp.requests[0]!.headers.Authorization).toBe('Bearer key-7')
  expect(fakeStorage.values.discovery_event_queue_v1).toBe('[]')
})

test('falls back to the catalogue if the feed fails, without closed, unpriced and own listings', async () => {
  const market = [
    offer(1, { status: 'SOLD' }),
    offer(2, { price: 0, priceAmount: 0 }),
    offer(3, { userId: 7 }),
    offer(4),
  ]
  await open({ ...working, [FEED]: { status: 500 }, '/api/mobile/v1/offers': { json: market } })
  expect(topCard()).toMatch('Oferta 4')
  await swipe('Pomiń')
  expect(topCard()).toBeUndefined()
})
