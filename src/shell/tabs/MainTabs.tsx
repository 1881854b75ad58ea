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

/** The home of the app. Inactive tabs stay mounted. */
export const MainTabs = () => (
  <View id="tabs" style={StyleSheet.absoluteFill}>
    <SessionWork />
    <Tabs.Navigator
      // On iOS, tabs that are only hidden rather than detached lose their map and gestures.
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

// The navigator calls this as a plain function, so the hooks are in `TabBar`.
const renderTabBar = ({ state, descriptors, navigation }: BottomTabBarProps) => (
  <TabBar state={state} descriptors={descriptors} navigation={navigation} />
)

/** Starts after the launch animation. */
const LiveNews = () => useSplashDone() && <LiveEvents />

/** A component of its own, so that responses of the service don't re-render the tabs. */
function SessionWork() {
  useSessionWork()
  return null
}
