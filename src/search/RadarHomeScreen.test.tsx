import { createBottomTabNavigator } from '@react-navigation/bottom-tabs'
import { CommonActions, NavigationContainer } from '@react-navigation/native'
import { act, fireEvent, screen } from '@testing-library/react-native'
import { Dimensions } from 'react-native'

import { type MainTabParamList, navigationRef } from '@/core/navigation'
import { useAuthStore } from '@/core/session'
import { httpStandIn } from '@/platform/http/standIn'
import { locationStandIn } from '@/platform/location/standIn'
import { mapStandIn } from '@/platform/map/standIn'
import { DEFAULT_RADAR_FILTERS, useRadarStore } from '@/radar'
import { press, type Replies, serve, show, wait } from '@/testing/screens'

import { RadarHomeScreen } from './RadarHomeScreen'

const Tabs = createBottomTabNavigator<MainTabParamList>()

const offer = (id: number, fields: object = {}) => ({
  id,
  userId: 1,
  transactionType: 'SELL',
  propertyType: 'FLAT',
  price: id * 100_000,
  city: 'Warszawa',
  lat: 52.2 + id / 100,
  lng: 21,
  ...fields,
})

const catalogue = { offers: [offer(1), offer(2, { city: 'Pruszków' }), offer(3)] }

function open(replies: Replies = { '/api/mobile/v1/offers': { json: catalogue } }) {
  serve(replies)
  show(
    <NavigationContainer ref={navigationRef as never}>
      <Tabs.Navigator screenOptions={{ headerShown: false }}>
        <Tabs.Screen name="Radar">{props => <RadarHomeScreen {...props} splashDone />}</Tabs.Screen>
        <Tabs.Screen name="Profil">{() => null}</Tabs.Screen>
      </Tabs.Navigator>
    </NavigationContainer>,
  )
  return wait(500)
}

const pressTab = async (title: string) => {
  fireEvent.press(screen.getByText(title))
  await wait(500)
}

const cards = () => screen.queryAllByRole('button', { name: /zł/ })
const selected = () => mapStandIn.props.markers?.findIndex(({ zIndex }) => zIndex === 3)

beforeEach(() => {
  jest.useFakeTimers()
  locationStandIn.permission = 'denied'
})

test('markers and cards follow each other; a scroll made by code moves no map', async () => {
  await open()
  expect(cards()).toHaveLength(3)
  expect(mapStandIn.props.markers?.map(({ title }) => title)).toEqual(['100k', '200k', '300k'])

  mapStandIn.pressMarker('3')
  expect(selected()).toBe(2)
  const flights = mapStandIn.flights.length
  const row = cards()[0]!
  const restAt = (page: number) => {
    const x = page * (Dimensions.get('window').width * 0.85 + 16)
    fireEvent(row, 'momentumScrollEnd', { nativeEvent: { contentOffset: { x, y: 0 } } })
  }
  restAt(0)
  expect([selected(), mapStandIn.flights.length]).toEqual([2, flights])
  fireEvent(row, 'scrollBeginDrag')
  restAt(1)
  expect([selected(), mapStandIn.flights.length]).toEqual([1, flights + 1])
})

test('a notification brings the matches to the front once, not at every return to the tab', async () => {
  useAuthStore.setState({ isRadarActive: true })
  useRadarStore.setState({ filters: { ...DEFAULT_RADAR_FILTERS, calibrationMode: 'CITY' } })
  await open()
  await pressTab('Profil')
  act(() => navigationRef.dispatch(CommonActions.navigate('Radar', { radarFocus: 'matches' })))
  await wait(500)
  expect(cards()).toHaveLength(2)
  await press('Wszystkie')
  await pressTab('Profil')
  await pressTab('Radar')
  expect(cards()).toHaveLength(3)
})

test('a catalogue that did not change redraws nothing; one that fails keeps the listings', async () => {
  useAuthStore.setState({ isRadarActive: true })
  await open()
  const { markers } = mapStandIn.props
  const requests = httpStandIn.requests.length
  await wait(30_000)
  expect(httpStandIn.requests.length).toBeGreaterThan(requests)
  expect(mapStandIn.props.markers).toBe(markers)
  serve({})
  await wait(30_000)
  expect(mapStandIn.props.markers).toBe(markers)
})

test('without a service the screen says so and tries again', async () => {
  await open({})
  expect(cards()).toHaveLength(0)
  serve({ '/api/mobile/v1/offers': { json: catalogue } })
  await press('Spróbuj ponownie')
  await wait(500)
  expect(cards()).toHaveLength(3)
})
