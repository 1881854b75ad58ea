import { NavigationContainer } from '@react-navigation/native'
import { createNativeStackNavigator } from '@react-navigation/native-stack'
import { act, screen } from '@testing-library/react-native'

import { navigate, navigationRef, reuseOpenPages, type RootStackParamList } from '@/core/navigation'
import { queryClient } from '@/core/query'
import { useAuthStore } from '@/core/session'
import { fakeHttp, type Reply } from '@/platform/http/fake'
import { BUYER, makeEventText, makeListing, makeSampleDeal, makeSampleMessage, SELLER } from '@/testing/fixtures'
import { makeSampleOffer } from '@/testing/fixtures'
import { fakeResponses, press, renderScreen, type Replies, requestBodies, wait } from '@/testing/renderScreen'

import { OfferDetailScreen } from './OfferDetailScreen'

const Stack = createNativeStackNavigator<RootStackParamList>()
const nothing = () => null

const offer = (id: number, fields: object = {}) =>
  makeSampleOffer(id, { title: `Oferta ${id}`, userId: SELLER, user: null, ...fields })
const own = (id: number) => `/api/mobile/v1/offers/${id}`
const record = (id: number, fields?: object): Replies => ({ [own(id)]: { json: { offer: offer(id, fields) } } })

const DEALS = '/api/mobile/v1/deals'
const TALK = `${DEALS}/7/messages`
const deal: Reply = { json: { deals: [makeSampleDeal()] } }
const talkOf = (...messages: [sender: number, text: string][]): Reply => ({
  json: { messages: messages.map(([sender, text], index) => makeSampleMessage(index + 1, sender, text)) },
})

const signIn = (fields: object | null = {}) =>
  act(() =>
    useAuthStore.setState({
      user: fields && ({ id: BUYER, isVerifiedPhone: true, ...fields } as never),
      token: fields && 'abc',
    }),
  )

async function open(replies: Replies, id = 1) {
  fakeResponses(replies)
  renderScreen(
    <NavigationContainer ref={navigationRef as never}>
      <Stack.Navigator UNSTABLE_router={reuseOpenPages}>
        <Stack.Screen name="MainTabs">{nothing}</Stack.Screen>
        <Stack.Screen name="OfferDetail" component={OfferDetailScreen} />
        <Stack.Screen name="DealroomChat">{nothing}</Stack.Screen>
      </Stack.Navigator>
    </NavigationContainer>,
  )
  await wait(0)
  await go(id)
}

async function go(id: number) {
  act(() => navigate('OfferDetail', { id }))
  await wait(50)
}

const route = () => navigationRef.getCurrentRoute()
const views = (id: number) => fakeHttp.requests.filter(({ url }) => url.endsWith(`${own(id)}/view`)).length

beforeEach(() => {
  jest.useFakeTimers()
  signIn()
})

test('shows the cached listing until its details are loaded, and nothing of the previous listing', async () => {
  queryClient.setQueryData(['catalogue'], [makeListing(offer(1))])
  let answer = (_reply: Reply) => {}
  const replies: Replies = { ...record(2, { floor: 0 }), [own(1)]: new Promise<Reply>(resolve => (answer = resolve)) }
  await open(replies)
  expect(screen.getByText('Oferta 1')).toBeOnTheScreen()
  expect(screen.queryByText('Kluczowe parametry')).toBeNull()
  answer({ json: { offer: offer(1, { floor: 4 }) } })
  await wait(50)
  expect(screen.getByText('Piętro 4')).toBeOnTheScreen()

  await go(2)
  expect(screen.queryByText('Oferta 1')).toBeNull()
  expect(screen.getByText('Piętro parter')).toBeOnTheScreen()
  expect([views(1), views(2)]).toEqual([1, 1])
})

test('shows that a listing has ended, or a retry button if it failed to load', async () => {
  await open(record(1, { status: 'SOLD' }))
  expect(screen.getByText('Nieruchomość sprzedana')).toBeOnTheScreen()
  expect(screen.queryByRole('button', { name: 'Negocjuj cenę' })).toBeNull()
  await press('Wróć do Rivezo')
  expect(route()?.name).toBe('MainTabs')

  await go(2)
  expect(screen.getByText('Nie udało się wczytać ogłoszenia')).toBeOnTheScreen()
  fakeResponses(record(2))
  await press('Spróbuj ponownie')
  await wait(50)
  expect(screen.getByText('Oferta 2')).toBeOnTheScreen()
})

test('shows administrators the content of an ended listing', async () => {
  signIn({ role: 'ADMIN' })
  await open(record(1, { status: 'SOLD' }))
  expect(screen.getByText('Oferta 1')).toBeOnTheScreen()
  expect(screen.getByText('Nieruchomość sprzedana')).toBeOnTheScreen()
  expect(screen.queryByRole('button', { name: /^(Negocjuj cenę|Wróć do Rivezo)$/ })).toBeNull()
})

test('leads guests to the registration', async () => {
  signIn(null)
  await open(record(1))
  await press('Zarejestruj się')
  await wait(200)
  expect(route()).toMatchObject({ name: 'MainTabs', params: { screen: 'Profil', params: { authIntent: 'register' } } })
})

test("suggests the listing's price in PLN for the first bid, once the deals are loaded", async () => {
  let answer = (_reply: Reply) => {}
  const replies: Replies = {
    ...record(1, { price: 100_000, priceAmount: 100_000, priceCurrency: 'EUR', pricePln: 431_000.4 }),
    [DEALS]: new Promise<Reply>(resolve => (answer = resolve)),
    '/api/deals/init': { json: { deal: { id: 7 } } },
  }
  await open(replies)
  await press('Negocjuj cenę')
  expect(requestBodies('/api/deals/init')).toEqual([])
  answer({ json: { deals: [] } })
  await wait(50)
  expect(requestBodies('/api/deals/init')).toEqual([{ offerId: 1 }])
  expect(screen.getByLabelText('Twoja propozycja').props.value).toBe('431 000')
})

test('shows the monthly fee in PLN even if the price is in euros', async () => {
  await open(record(1, { price: 100_000, priceAmount: 100_000, priceCurrency: 'EUR', adminFee: 1200 }))
  expect(screen.getByText('+ 1200 zł dodatkowych opłat (czynsz)')).toBeOnTheScreen()
})

test('refetches the open listing regularly, and at once after a refused negotiation', async () => {
  const replies: Replies = { ...record(1), [DEALS]: { json: { deals: [] } } }
  await open(replies)
  Object.assign(replies, record(1, { title: 'Nowa cena' }))
  await wait(30_000)
  expect(screen.getByText('Nowa cena')).toBeOnTheScreen()
  Object.assign(replies, record(1, { status: 'SOLD' }), { '/api/deals/init': { status: 409, json: {} } })
  await press('Negocjuj cenę')
  await press('OK')
  await wait(50)
  expect(screen.getByText('Nieruchomość sprzedana')).toBeOnTheScreen()
})

test("lets the buyer answer the owner's bid, wait after their own, or open the deal room once agreed", async () => {
  const replies: Replies = {
    ...record(1),
    [DEALS]: deal,
    [TALK]: talkOf([SELLER, makeEventText('BID', 'PROPOSED', { amount: 470_000 })]),
  }
  await open(replies)
  await press('Negocjuj cenę')
  await wait(50)
  expect(screen.getByLabelText('Twoja propozycja').props.value).toBe('470 000')
  await press('Anuluj')

  replies[TALK] = talkOf([BUYER, makeEventText('BID', 'COUNTERED')])
  await act(() => queryClient.invalidateQueries())
  await press('Negocjuj cenę')
  await wait(50)
  expect(screen.getByText('Negocjacje ceny trwają')).toBeOnTheScreen()
  await press('OK')

  replies[TALK] = talkOf([BUYER, makeEventText('BID', 'PROPOSED')], [SELLER, makeEventText('BID', 'ACCEPTED')])
  await act(() => queryClient.invalidateQueries())
  await wait(50)
  expect(screen.getByText('Uzgodniona kwota transakcyjna: 480\u00a0000 PLN.')).toBeOnTheScreen()
  await press('Dealroom — status ceny')
  expect(route()).toMatchObject({ name: 'DealroomChat', params: { dealId: 7, title: 'Oferta 1' } })
})

test('asks for a verified phone before it creates a deal', async () => {
  signIn({ isVerifiedPhone: false })
  await open({ ...record(1), [DEALS]: { json: { deals: [] } } })
  await press('Spotkanie')
  expect(screen.getByText('Zweryfikuj numer telefonu')).toBeOnTheScreen()
  expect(requestBodies('/api/deals/init')).toEqual([])
})
