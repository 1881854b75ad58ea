import { createBottomTabNavigator } from '@react-navigation/bottom-tabs'
import { NavigationContainer } from '@react-navigation/native'
import { fireEvent, screen } from '@testing-library/react-native'

import { type MainTabParamList, navigationRef } from '@/core/navigation'
import { useRadarWatch } from '@/features/radar'
import { type Replies, serve, show, wait } from '@/testing/screens'

import { RadarHomeScreen } from './RadarHomeScreen'

const Tabs = createBottomTabNavigator<MainTabParamList>()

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

/** Runs beside the pages of the app. */
function RadarWatch() {
  useRadarWatch()
  return null
}

export const catalogue = { offers: [offer(1), offer(2, { city: 'Lublin' }), offer(3)] }

/** Both tabs of the map screen, with a third one beside them. */
export function openHome(replies: Replies = { '/api/mobile/v1/offers': { json: catalogue } }) {
  serve(replies)
  show(
    <NavigationContainer ref={navigationRef as never}>
      <RadarWatch />
      <Tabs.Navigator screenOptions={{ headerShown: false }}>
        <Tabs.Screen name="Radar">{props => <RadarHomeScreen {...props} splashDone />}</Tabs.Screen>
        <Tabs.Screen name="Ulubione" initialParams={{ favoritesOnly: true, favoritesScope: 'MINE' }}>
          {props => <RadarHomeScreen {...props} splashDone />}
        </Tabs.Screen>
        <Tabs.Screen name="Profil">{() => null}</Tabs.Screen>
        <Tabs.Screen name={'OfferDetail' as never}>{() => null}</Tabs.Screen>
      </Tabs.Navigator>
    </NavigationContainer>,
  )
  return wait(500)
}

export const pressTab = async (title: string) => {
  fireEvent.press(screen.getByText(title))
  await wait(500)
}

export const cards = () => screen.queryAllByRole('button', { name: /zł/ })
