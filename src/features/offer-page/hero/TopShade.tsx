import { LinearGradient } from 'expo-linear-gradient'
import { StyleSheet } from 'react-native'
import Animated, { Extrapolation, interpolate, type SharedValue, useAnimatedStyle } from 'react-native-reanimated'

import { useInsets, useTheme, withAlpha } from '@/ui'

/** Fades out the sheet's texts under the round buttons once the sheet has reached the top. */
export function TopShade({ scrollY, sheetTop }: { scrollY: SharedValue<number>; sheetTop: number }) {
  const { background } = useTheme().colors
  const height = useInsets().top + 84
  const appear = useAnimatedStyle(() => ({
    opacity: interpolate(scrollY.get(), [sheetTop - 150, sheetTop - 60], [0, 1], Extrapolation.CLAMP),
  }))
  return (
    <Animated.View pointerEvents="none" style={[styles.shade, { height }, appear]}>
      <LinearGradient
        colors={[background, withAlpha(background, 0.85), withAlpha(background, 0)]}
        locations={[0, 0.55, 1]}
        style={StyleSheet.absoluteFill}
      />
    </Animated.View>
  )
}

const styles = StyleSheet.create({ shade: { position: 'absolute', top: 0, left: 0, right: 0 } })
