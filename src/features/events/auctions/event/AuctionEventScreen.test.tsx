import { NavigationContainer } from '@react-navigation/native'
import { createNativeStackNavigator } from '@react-navigation/native-stack'
import { act, screen } from '@testing-library/react-native'

import { navigate, navigationRef, reuseOpenPages, type RootStackParamList } from '@/core/navigation'
import { useAuthStore } from '@/core/session'
import { fakeResponses, press, renderScreen, type Replies, requestBodies, type, wait } from '@/testing/renderScreen'

import { AuctionEventScreen } from './AuctionEventScreen'

const Stack = createNativeStackNavigator<RootStackParamList>()
const nothing = () => null

const SECOND = 1000
const path = (id: number) => `/api/mobile/v1/auction/events/${id}`

/** A running auction, `seconds` before its end. */
const auction = (id: number, seconds: number, fields: object = {}) => ({
  id,
  offerId: 2,
  title: `Licytacja ${id}`,
  status: 'LIVE',
  startPrice: 300_000,
  nextMinBid: 301_000,
  currentPrice: 300_000,
  currency: 'PLN',
  bidCount: 1,
  hostUserId: 3,
  offer: {},
  recentBids: [],
  startsAt: new Date(Date.now() - 60 * SECOND).toISOString(),
  effectiveEndsAt: new Date(Date.now() + seconds * SECOND).toISOString(),
  ...fields,
})
const answer = (event: object | null) => ({ json: { success: true, event } })

async function open(replies: Replies, id: number) {
  fakeResponses(replies)
  renderScreen(
    <NavigationContainer ref={navigationRef as never}>
      <Stack.Navigator UNSTABLE_router={reuseOpenPages}>
        <Stack.Screen name="MainTabs">{nothing}</Stack.Screen>
        <Stack.Screen name="AuctionEvent" component={AuctionEventScreen} />
      </Stack.Navigator>
    </NavigationContainer>,
  )
  await wait(0)
  await go(id)
}

async function go(eventId: number) {
  act(() => navigate('AuctionEvent', { eventId }))
  await wait(50)
}

const field = () => screen.queryByLabelText('Przebij')

beforeEach(() => {
  jest.useFakeTimers()
  act(() => useAuthStore.setState({ token: 'token-4', user: { id: 4 } as never }))
})

test('keeps the typed amount if a late bid extends the auction, and ends it on time when offline', async () => {
  const replies: Replies = { [path(7)]: answer(auction(7, 10)) }
  await open(replies, 7)
  type('Przebij', '350000')
  await wait(9.9 * SECOND)
  // Another user has placed a bid since the last poll.
  replies[path(7)] = answer(auction(7, 120, { currentPrice: 340_000, nextMinBid: 341_000, hasBid: true }))
  await wait(2 * SECOND)
  expect(field()).toHaveProp('value', '350 000')
  expect(screen.getByText('Minimalna oferta: 341 000 zł')).toBeOnTheScreen()
  expect(screen.getByText('Przebito')).toBeOnTheScreen()

  // While the service is offline, the clock ends the auction.
  replies[path(7)] = 'offline'
  await wait(130 * SECOND)
  expect(field()).toBeNull()
  expect(screen.getByText('Licytacja zakończona')).toBeOnTheScreen()
  expect(screen.queryByText('Zwycięzca został powiadomiony.')).toBeNull()
})

test('drops a bid if the page shows another auction before it is confirmed', async () => {
  const bids = `${path(7)}/bids`
  const home = { offer: { city: 'Łódź' } }
  await open({ [path(7)]: answer(auction(7, 900, home)), [path(8)]: answer(auction(8, 900)), [bids]: 'offline' }, 7)
  type('Przebij', '350000')
  await press('Zatwierdź')
  expect(screen.getByText(/^Licytacja 7, Łódź\s+350 000 zł\s+Czy na pewno/)).toBeOnTheScreen()
  await go(8)
  await press('Przebij')
  expect(field()).toHaveProp('value', '301 000')
  expect([requestBodies(bids), requestBodies(`${path(8)}/bids`)]).toEqual([[], []])

  await go(7)
  await press('Zatwierdź')
  await press('Przebij')
  expect(requestBodies(bids)).toEqual([{ amount: 301_000 }])
  expect(screen.getByText(/^Brak połączenia/)).toBeOnTheScreen()
})

test("shows the service's refusal if a bid is confirmed after the end", async () => {
  const bids = `${path(7)}/bids`
  const refusal = { status: 409, json: { success: false, message: 'Za późno.' } }
  const replies: Replies = { [path(7)]: answer(auction(7, 5)), [bids]: refusal }
  await open(replies, 7)
  await press('Zatwierdź')
  replies[path(7)] = answer(auction(7, 0, { status: 'ENDED' }))
  await wait(10 * SECOND)
  // The dialog covers the page.
  expect(screen.getByText('Licytacja zakończona', { includeHiddenElements: true })).toBeOnTheScreen()
  await press('Przebij')
  expect(requestBodies(bids)).toEqual([{ amount: 301_000 }])
  expect(screen.getByText('Za późno.')).toBeOnTheScreen()
})

test.each<[string, object, string]>([
  ['the winner', { status: 'ENDED', hasWinner: true, isLeading: true }, 'Wygrywasz. Twoja oferta jest wiążąca.'],
  [
    'a winner whose home is reserved for another buyer',
    { status: 'ENDED', hasWinner: true, isLeading: true, offer: { status: 'OFF_MARKET' } },
    'Oferta wycofana z rynku',
  ],
  [
    'a winner whose win has lapsed',
    { status: 'ENDED', hasWinner: true, isLeading: true, isWinOver: true },
    'Wygrana straciła ważność. Twoja oferta już nie wiąże.',
  ],
  ['an outbid user', { status: 'ENDED', hasWinner: true }, 'Wygrała wyższa oferta. Twoja już nie wiąże.'],
  [
    'the highest bidder below the reserve price',
    { status: 'ENDED', hasWinner: false, isLeading: true },
    'Nikt nie wygrał. Twoja oferta już nie wiąże.',
  ],
  [
    'the highest bidder of a cancelled auction',
    { status: 'CANCELLED', isLeading: true },
    'Licytacja odwołana. Twoja oferta już nie wiąże.',
  ],
  ['a user who never bid', { status: 'ENDED', hasWinner: true, hasBid: false }, 'Zwycięzca został powiadomiony.'],
])('after the end, shows the result to %s', async (_, fields, text) => {
  await open({ [path(7)]: answer(auction(7, 0, { hasBid: true, ...fields })) }, 7)
  expect(screen.getByText(text)).toBeOnTheScreen()
  expect(screen.queryByText('Prowadzisz')).toBeNull()
})
