import { type BottomTabBarProps, createBottomTabNavigator } from '@react-navigation/bottom-tabs'
import { Platform, StyleSheet, View } from 'react-native'

import { type MainTabParamList } from '@/core/navigation'
import { LiveEvents } from '@/features/events'

import { pageLayout } from '../layout/PageFrame'
import { useSplashDone } from '../splash/splashDone'
import { AddOfferNavigator } from './AddOfferNavigator'
import { TabBar } from './TabBar'
import { tabPages } from './tabPages'
import { useSessionWork } from './useSessionWork'

const Tabs = createBottomTabNavigator<MainTabParamList>()

/** The home of the app. Its pages stay alive while other tabs are shown. */
export const MainTabs = () => (
  <View id="tabs" style={StyleSheet.absoluteFill}>
    <SessionWork />
    <Tabs.Navigator
      // An iPhone would take the map and all gestures out of a page that is only hidden.
      detachInactiveScreens={Platform.OS === 'ios'}
      tabBar={renderTabBar}
      screenLayout={pageLayout}
      screenOptions={screenOptions}
    >
      <Tabs.Screen name="Radar" component={tabPages.Radar} />
      <Tabs.Screen
        name="Ulubione"
        component={tabPages.Ulubione}
        initialParams={{ favoritesOnly: true, favoritesScope: 'MINE' }}
      />
      <Tabs.Screen name="Dodaj" component={AddOfferNavigator} />
      <Tabs.Screen name="Wiadomości" component={tabPages.Wiadomości} />
      <Tabs.Screen name="Profil" component={tabPages.Profil} />
    </Tabs.Navigator>
    <LiveNews />
  </View>
)

const screenOptions = { headerShown: false, animation: 'shift' } as const

// The navigator calls it as a plain function, so the hooks have to be in a component of its own.
const renderTabBar = ({ state, descriptors, navigation }: BottomTabBarProps) => (
  <TabBar state={state} descriptors={descriptors} navigation={navigation} />
)

/** They wait until the launch animation has ended. */
const LiveNews = () => useSplashDone() && <LiveEvents />

/** Apart from the tabs, which needn't be drawn again for each answer of the service. */
function SessionWork() {
  useSessionWork()
  return null
}
