import { createBottomTabNavigator } from '@react-navigation/bottom-tabs'
import { NavigationContainer } from '@react-navigation/native'
import { createNativeStackNavigator } from '@react-navigation/native-stack'
import { fireEvent, screen } from '@testing-library/react-native'

import { type MainTabParamList, navigationRef, type RootStackParamList } from '@/core/navigation'
import { useRadarWatch } from '@/features/radar'
import { fakeResponses, renderScreen, type Replies, wait } from '@/testing/renderScreen'

import { RadarHomeScreen } from './RadarHomeScreen'

const Tabs = createBottomTabNavigator<MainTabParamList>()
const Stack = createNativeStackNavigator<RootStackParamList>()

/** Both tabs with the map screen, and a third one. */
const MainTabs = () => (
  <Tabs.Navigator screenOptions={{ headerShown: false }}>
    <Tabs.Screen name="Radar">{props => <RadarHomeScreen {...props} splashDone />}</Tabs.Screen>
    <Tabs.Screen name="Ulubione" initialParams={{ favoritesOnly: true, favoritesScope: 'MINE' }}>
      {props => <RadarHomeScreen {...props} splashDone />}
    </Tabs.Screen>
    <Tabs.Screen name="Profil">{() => null}</Tabs.Screen>
  </Tabs.Navigator>
)

export const offer = (id: number, fields: object = {}) => ({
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

/** Runs next to the pages, as in the app. */
function RadarWatch() {
  useRadarWatch()
  return null
}

export const catalogue = { offers: [offer(1), offer(2, { city: 'Lublin' }), offer(3)] }

/** Renders the tabs, and the page of a listing that opens over them. */
export function renderMapHome(replies: Replies = { '/api/mobile/v1/offers': { json: catalogue } }) {
  fakeResponses(replies)
  renderScreen(
    <NavigationContainer ref={navigationRef as never}>
      <RadarWatch />
      <Stack.Navigator screenOptions={{ headerShown: false }}>
        <Stack.Screen name="MainTabs" component={MainTabs} />
        <Stack.Screen name="OfferDetail">{() => null}</Stack.Screen>
      </Stack.Navigator>
    </NavigationContainer>,
  )
  return wait(500)
}

export const pressTab = async (title: string) => {
  fireEvent.press(screen.getByText(title))
  await wait(500)
}

export const cards = () => screen.queryAllByRole('button', { name: /zł/ })
