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
  // Where a page allows it, an iPhone otherwise closes it at the first touch of the edge.
  animationMatchesGesture: true,
  fullScreenGestureEnabled: false,
}

/** What changes around the pages, such as the end of the splash, doesn't draw them again. */
export const RootStack = memo(() => (
  <Stack.Navigator screenOptions={screenOptions} screenLayout={pageLayout} UNSTABLE_router={reuseOpenPages}>
    {(Object.keys(pages) as RootRoute[]).map(route => (
      <Stack.Screen key={route} name={route} component={pages[route] as ComponentType} options={pageOptions[route]} />
    ))}
  </Stack.Navigator>
))
