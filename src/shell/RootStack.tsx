import { createNativeStackNavigator, type NativeStackNavigationOptions } from '@react-navigation/native-stack'
import { type ComponentType, memo } from 'react'

import { reuseOpenPages, type RootRoute, type RootStackParamList } from '@/core/navigation'

import { pageLayout } from './layout/PageFrame'
import { pageOptions } from './pageOptions'
import { pages } from './pages'

const Stack = createNativeStackNavigator<RootStackParamList>()

const screenOptions: NativeStackNavigationOptions = {
  headerShown: false,
  animation: 'fade_from_bottom',
  animationDuration: 320,
  gestureEnabled: false,
  // Otherwise iOS closes pages with `gestureEnabled` at the first touch of the screen's edge.
  animationMatchesGesture: true,
  fullScreenGestureEnabled: false,
}

/** Memoized, so that changes around the pages, such as the end of the splash, don't re-render them. */
export const RootStack = memo(() => (
  <Stack.Navigator screenOptions={screenOptions} screenLayout={pageLayout} UNSTABLE_router={reuseOpenPages}>
    {(Object.keys(pages) as RootRoute[]).map(route => (
      <Stack.Screen key={route} name={route} component={pages[route] as ComponentType} options={pageOptions[route]} />
    ))}
  </Stack.Navigator>
))
