import { NavigationContainer } from '@react-navigation/native'
import { createNativeStackNavigator } from '@react-navigation/native-stack'
import { fireEvent, screen } from '@testing-library/react-native'

import { navigationRef, type RootStackParamList } from '@/core/navigation'
import { useAuthStore } from '@/core/session'
import { fakeMap } from '@/platform/map/fake'
import { makeSampleOffer } from '@/testing/fixtures'
import { fakeResponses, press, renderScreen, requestBodies, wait } from '@/testing/renderScreen'

import { Radar } from './Radar'

const Stack = createNativeStackNavigator<RootStackParamList>()

const offer = (id: number, fields: object) => makeSampleOffer(id, { city: 'Kraków', district: 'Krowodrza', ...fields })

const replies = {
  '/api/mobile/v1/offers': {
    json: { offers: [offer(1, { city: 'Warszawa' }), offer(2, { userId: 7 }), offer(3, { transactionType: 'RENT' })] },
  },
  '/api/radar/preferences': { json: {} },
  '/api/radar/search-history': { json: {} },
}

async function open(userId?: number) {
  useAuthStore.setState({ user: (userId ? { id: userId } : null) as never, token: userId ? 'key' : null })
  fakeResponses(replies)
  renderScreen(
    <NavigationContainer ref={navigationRef as never}>
      <Stack.Navigator>
        <Stack.Screen name="RadarLegacy" component={Radar} initialParams={{ openCalibration: true }} />
        <Stack.Screen name="OfferDetail">{() => null}</Stack.Screen>
      </Stack.Navigator>
    </NavigationContainer>,
  )
  await wait(500)
}

const shownIds = () => fakeMap.props.markers?.map(({ id }) => id)

beforeEach(() => {
  jest.useFakeTimers()
  useAuthStore.setState({ isRadarActive: false })
})

test('sends a calibration at once, but filters the map only when its scan ends', async () => {
  await open(7)
  expect(shownIds()).toEqual(['1'])

  fireEvent.press(screen.getByRole('switch', { name: 'Aktywny Radar (Push)' }))
  await press('Kraków')
  const year = screen.getByLabelText('Rok budowy od')
  fireEvent.changeText(year, '18x99')
  fireEvent(year, 'blur')
  expect(year.props.value).toBe('1900')
  await press('Zastosuj i Skanuj')
  expect(useAuthStore.getState().isRadarActive).toBe(true)
  const wanted = { city: 'Kraków', pushNotifications: true, minMatchThreshold: 100, lat: null }
  expect(requestBodies('/api/radar/preferences')).toMatchObject([wanted])
  expect(requestBodies('/api/radar/search-history')).toMatchObject([{ ...wanted, source: 'radar_calibration' }])

  await wait(4200)
  expect(screen.getByText('DOPASOWANE OFERTY')).toBeTruthy()
  expect(shownIds()).toEqual(['1'])
  await wait(3200)
  expect(screen.queryByText('DOPASOWANE OFERTY')).toBeNull()
  expect(shownIds()).toEqual(['2'])
})

test('shows guests no own listings, and opens a listing when its marker is pressed', async () => {
  await open()
  await press('Zamknij')
  await wait(500)
  fireEvent.press(screen.getByRole('tab', { name: 'Moje' }))
  await wait(0)
  expect(screen.getByText('Brak sygnału na radarze.')).toBeTruthy()
  fireEvent.press(screen.getByRole('tab', { name: /^Radar/ }))
  await wait(0)
  fakeMap.pressMarker('1')
  expect(navigationRef.getCurrentRoute()).toMatchObject({ name: 'OfferDetail', params: { id: 1 } })
})
