import { BottomTabBar, type BottomTabBarProps } from '@react-navigation/bottom-tabs'
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native'

import { LiveTicker } from '@/features/events'

import { useSplashDone } from '../splash/splashDone'

/** With the news above it: over the pages, under the add button, and gone whenever the bar is. */
export function TabBar(props: BottomTabBarProps) {
  const hasStarted = useSplashDone()
  const { routes, index } = props.state
  const { tabBarStyle } = props.descriptors[routes[index]!.key]!.options
  const style = StyleSheet.flatten(tabBarStyle as StyleProp<ViewStyle>)
  return (
    <>
      {hasStarted && <LiveTicker isHidden={style?.display === 'none'} />}
      <BottomTabBar {...props} />
    </>
  )
}
