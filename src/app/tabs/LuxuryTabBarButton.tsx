import { type BottomTabBarButtonProps } from '@react-navigation/bottom-tabs'
import { Pressable, StyleSheet } from 'react-native'
import Animated, { useAnimatedStyle, useSharedValue, withSpring } from 'react-native-reanimated'

import { haptic } from '@/platform/haptics'
import { spring } from '@/ui'

/** Lets the finger see the button give way before another tab is drawn. */
const OTHER_TAB_DELAY_MS = 20

/** A tab's button: it shrinks and rises a little under the finger. */
export function LuxuryTabBarButton({
  children,
  style,
  onPress,
  onPressIn,
  onPressOut,
  ...tab
}: Omit<BottomTabBarButtonProps, 'ref'>) {
  const scale = useSharedValue(1)
  const lift = useSharedValue(0)
  const content = useAnimatedStyle(() => ({ transform: [{ translateY: -2 * lift.get() }, { scale: scale.get() }] }))
  const move = (isPressed: boolean) => {
    scale.set(withSpring(isPressed ? 0.92 : 1, spring(7, 170)))
    lift.set(withSpring(isPressed ? 1 : 0, spring(8, 140)))
  }
  return (
    <Pressable
      {...tab}
      onPressIn={event => {
        onPressIn?.(event)
        move(true)
        haptic('selection')
      }}
      onPressOut={event => {
        onPressOut?.(event)
        move(false)
      }}
      onPress={event => {
        if (tab['aria-selected']) onPress?.(event)
        else setTimeout(() => onPress?.(event), OTHER_TAB_DELAY_MS)
      }}
      style={[style, styles.button]}
    >
      <Animated.View style={[styles.content, content]}>{children}</Animated.View>
    </Pressable>
  )
}

const styles = StyleSheet.create({
  button: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  content: { minWidth: 56, minHeight: 50, alignItems: 'center', justifyContent: 'center', borderRadius: 18 },
})
