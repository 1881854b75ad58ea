import { type ReactNode, useEffect, useState } from 'react'
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native'
import Animated, {
  interpolate,
  useAnimatedStyle,
  useSharedValue,
  withSequence,
  withSpring,
} from 'react-native-reanimated'
import { scheduleOnRN } from 'react-native-worklets'

import { spring } from '@/ui'

type JellyRevealProps = { visible: boolean; style?: StyleProp<ViewStyle>; children: ReactNode }

/** Lets its content wobble in and out. Unmounts it after the closing animation. */
export function JellyReveal({ visible, style, children }: JellyRevealProps) {
  const [isShown, setIsShown] = useState(visible)
  if (visible && !isShown) setIsShown(true)
  const progress = useSharedValue(0)
  const wobble = useSharedValue(0)

  useEffect(() => {
    if (visible) {
      progress.set(0)
      wobble.set(0)
      progress.set(withSpring(1, spring(6, 118)))
      wobble.set(withSequence(withSpring(1, spring(4, 210)), withSpring(0, spring(5, 130))))
      return
    }
    wobble.set(withSpring(0, spring(8, 120)))
    progress.set(
      withSpring(0, spring(9, 140), hasFinished => {
        if (hasFinished) scheduleOnRN(setIsShown, false)
      }),
    )
  }, [visible, progress, wobble])

  const jelly = useAnimatedStyle(() => ({
    opacity: interpolate(progress.get(), [0, 0.35, 1], [0, 0.72, 1]),
    transform: [
      { translateY: 10 * (1 - progress.get()) },
      { scale: 0.9 + 0.1 * progress.get() },
      { rotate: `${interpolate(wobble.get(), [0, 0.45, 1], [0, -2.8, 2.2], 'clamp')}deg` },
    ],
  }))
  if (!isShown) return null
  return (
    <Animated.View pointerEvents="box-none" style={[styles.jelly, style, jelly]}>
      {children}
    </Animated.View>
  )
}

// Long content swings from its upper end. Otherwise its lower end would leave the screen.
const styles = StyleSheet.create({ jelly: { transformOrigin: 'top' } })
