import { NavigationContainer } from '@react-navigation/native'
import { createNativeStackNavigator } from '@react-navigation/native-stack'
import { act, fireEvent, screen } from '@testing-library/react-native'

import { navigate, navigationRef, type RootStackParamList } from '@/core/navigation'
import { useAuthStore } from '@/core/session'
import { fakeHttp, type Reply } from '@/platform/http/fake'
import { storage } from '@/platform/storage'
import { BUYER, makeEventText, makeSampleDeal, makeSampleMessage, SELLER } from '@/testing/fixtures'
import { press, renderScreen, wait } from '@/testing/renderScreen'

import { DealroomListScreen } from './DealroomListScreen'
import { useDealListSettings } from './state/dealListSettings'

const Stack = createNativeStackNavigator<RootStackParamList>()

const NOW = Date.UTC(2027, 0, 1, 12)
const visitAt = (moment: number) =>
  makeSampleMessage(
    1,
    SELLER,
    makeEventText('APPOINTMENT', 'ACCEPTED', { proposedDate: new Date(moment).toISOString() }),
  )
const priceAccepted = makeSampleMessage(1, SELLER, makeEventText('BID', 'ACCEPTED'))

/** State of the fake service; tests change it. */
let deals: object[]
let talks: Record<number, Reply | Promise<Reply>>
let deletion: Reply | Promise<Reply>

beforeEach(() => {
  jest.useFakeTimers({ now: NOW })
  useAuthStore.setState({ user: { id: BUYER } as never, token: 'abc' })
  useDealListSettings.setState({ ...useDealListSettings.getInitialState() })
  deals = [1, 2, 3].map(id => makeSampleDeal({ id, offerId: id, title: '', offer: { id, title: `Lokal ${id}` } }))
  talks = { 1: { json: { messages: [] } }, 2: { json: { messages: [priceAccepted] } } }
  deletion = { json: {} }
  fakeHttp.answer = ({ url, method }) => {
    const dealId = Number(/deals\/(\d+)/.exec(url)?.[1])
    if (method === 'DELETE') return deletion
    if (dealId) return talks[dealId] ?? { status: 500 }
    return url.endsWith('/deals') ? { json: { deals } } : { json: { threads: [] } }
  }
})

async function open() {
  renderScreen(
    <NavigationContainer ref={navigationRef as never}>
      <Stack.Navigator screenOptions={{ headerShown: false }}>
        <Stack.Screen name="DealroomList" component={DealroomListScreen} />
        <Stack.Screen name="DealroomChat">{() => null}</Stack.Screen>
      </Stack.Navigator>
    </NavigationContainer>,
  )
  await wait(500)
}

const headings = () =>
  screen
    .queryAllByText(/^(Nadchodzące|Rozpoczęte|Aktywne|Sfinalizowane) (prezentacje|\(\d+\))$/)
    .map(({ props }) => props.children as string)
const card = (dealId: number) => screen.queryByRole('button', { name: `TX-${dealId}, Lokal ${dealId}` })

test('shows deals before their messages, then in sections, even if some messages fail to load', async () => {
  let answer = (_: Reply) => {}
  talks[3] = new Promise<Reply>(resolve => (answer = resolve))
  await open()
  expect([1, 2, 3].map(card)).not.toContain(null)
  expect(headings()).toEqual([])

  answer({ status: 500 })
  await wait(10)
  expect(headings()).toEqual(['Rozpoczęte (2)', 'Aktywne (1)'])
  // The messages of the third deal can't be loaded, so something may have been agreed there.
  expect(screen.getAllByRole('button', { name: /^Usuń: / })).toHaveLength(1)

  talks = { 4: new Promise<Reply>(() => {}) }
  deals = [...deals, { ...deals[0], id: 4 }]
  act(() => navigate('DealroomChat', { dealId: 2 }))
  await wait(10)
  act(() => navigationRef.goBack())
  await wait(10)
  expect(headings()).toEqual(['Rozpoczęte (3)', 'Aktywne (1)'])
})

test('lists a deal with an upcoming visit in a section of its own until the visit begins', async () => {
  talks[3] = { json: { messages: [visitAt(NOW + 60_000)] } }
  await open()
  expect(headings().sort()).toEqual(['Aktywne (1)', 'Nadchodzące prezentacje', 'Rozpoczęte (1)'])
  await wait(60_000)
  expect(headings().sort()).toEqual(['Aktywne (2)', 'Rozpoczęte (1)'])
})

test('a card shows that the listing is off the market, beside an agreed visit but not an invitation', async () => {
  deals = [1, 2].map(id => makeSampleDeal({ id, offer: { id, status: 'OFF_MARKET' } }))
  talks[1] = { json: { messages: [visitAt(NOW + 3_600_000)] } }
  talks[2] = { json: { messages: [] } }
  await open()
  expect(screen.getByText(/^Oferta wycofana z rynku \| Termin prezentacji: potwierdzony/)).toBeOnTheScreen()
  expect(screen.getByText('Oferta wycofana z rynku')).toBeOnTheScreen()
})

/** Runs the accessibility action that replaces a swipe on phones. */
async function choose(actionName: string) {
  fireEvent(card(1)!, 'accessibilityAction', { nativeEvent: { actionName } })
  await wait(10)
}

test('removes a deal and its pin only after the service has deleted it', async () => {
  await open()
  await press('Przypnij: TX-3')
  await choose('Przypnij')
  expect(await storage.get('@Brontavi_dealroom_pins')).toBe('[1,3]')

  deletion = { status: 403, json: { error: 'Tu już coś uzgodniono.' } }
  await press('Usuń: TX-1')
  await press('Usuń')
  expect(screen.getByText('Tu już coś uzgodniono.')).toBeOnTheScreen()
  await press('OK')
  expect(card(1)).toBeOnTheScreen()

  deletion = { json: {} }
  deals = deals.slice(1)
  await choose('Usuń')
  await press('Usuń')
  await wait(10)
  expect(card(1)).toBeNull()
  expect(await storage.get('@Brontavi_dealroom_pins')).toBe('[3]')
})

test("offers a retry if the deals fail to load, and selects the route's segment at each focus", async () => {
  const { answer } = fakeHttp
  fakeHttp.answer = ({ url }) => ({ status: url.endsWith('/deals') ? 403 : 200 })
  await open()
  expect(screen.queryByText('WITAJ W DEALROOMS')).toBeNull()
  fakeHttp.answer = answer
  await press('Spróbuj ponownie')
  await wait(10)
  expect(card(1)).toBeOnTheScreen()

  const isChosen = (name: string) => screen.queryByRole('tab', { name, selected: true }) !== null
  act(() => navigationRef.setParams({ messagesSegment: 'contact' }))
  await wait(10)
  expect(isChosen('Brontavi™ Contact')).toBe(true)
  fireEvent.press(screen.getByRole('tab', { name: 'Brontavi™ Dealrooms' }))
  expect(isChosen('Brontavi™ Dealrooms')).toBe(true)
  act(() => navigate('DealroomChat', { dealId: 2 }))
  await wait(10)
  act(() => navigationRef.goBack())
  await wait(10)
  expect(isChosen('Brontavi™ Contact')).toBe(true)
})
