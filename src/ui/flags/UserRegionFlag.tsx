import { useEffect } from 'react'
import { StyleSheet, View } from 'react-native'
import Animated, {
  cancelAnimation,
  Easing,
  interpolate,
  useAnimatedStyle,
  useSharedValue,
  withRepeat,
  withTiming,
} from 'react-native-reanimated'

import { flagEmojiFromIso2, usePhoneCountry } from '@/core/phone'

import { GlassSurface } from '../GlassSurface'
import { Text } from '../Text'
import { useTheme } from '../theme/ThemeProvider'

export type UserRegionFlagProps = {
  phone?: string | null
  /** The country to show when the phone tells none. */
  fallbackIso?: string
  size?: number
  /** Whether the flag sways. */
  animated?: boolean
  /** The look of the surroundings when they don't follow the theme. */
  isDark?: boolean
}

const SWAY_MS = 2100

/** The flag of the country that a phone number belongs to, on a small tile of glass. */
export function UserRegionFlag({ phone, fallbackIso = 'PL', size = 32, animated = true, isDark }: UserRegionFlagProps) {
  const theme = useTheme()
  const flag = flagEmojiFromIso2(usePhoneCountry(phone, fallbackIso))
  const isOnDark = isDark ?? theme.isDark
  const fontSize = Math.round(size * 0.72)
  const face = { width: size, height: size, borderRadius: size * 0.28 }

  return (
    <View style={[styles.frame, { width: size + 6, height: size + 6 }]} pointerEvents="none">
      <Animated.View style={[styles.shadow, face, useSway(animated)]}>
        <GlassSurface
          intensity={28}
          tint={isOnDark ? 'rgba(255,255,255,0.06)' : 'rgba(255,255,255,0.3)'}
          style={[styles.face, face, isOnDark && styles.darkFace]}
        >
          <Text allowFontScaling={false} style={{ fontSize, lineHeight: fontSize + 2 }}>
            {flag}
          </Text>
        </GlassSurface>
      </Animated.View>
    </View>
  )
}

/** Tilts from side to side, a little higher and larger in the middle. */
function useSway(isOn: boolean) {
  const progress = useSharedValue(0)

  useEffect(() => {
    if (!isOn) return
    progress.value = withRepeat(withTiming(1, { duration: SWAY_MS, easing: Easing.inOut(Easing.ease) }), -1, true)
    return () => {
      cancelAnimation(progress)
      progress.value = 0
    }
  }, [isOn, progress])

  return useAnimatedStyle(() =>
    isOn
      ? {
          transform: [
            { translateY: interpolate(progress.value, [0, 0.5, 1], [0, -1.5, 0]) },
            { rotate: `${interpolate(progress.value, [0, 1], [-6, 6])}deg` },
            { scale: interpolate(progress.value, [0, 0.5, 1], [1, 1.04, 1]) },
          ],
        }
      : {},
  )
}

const styles = StyleSheet.create({
  frame: { alignItems: 'center', justifyContent: 'center' },
  shadow: { boxShadow: '0px 2px 5px rgba(0,0,0,0.18)' },
  face: { alignItems: 'center', justifyContent: 'center', borderWidth: 1, borderColor: 'rgba(255,255,255,0.7)' },
  darkFace: { borderColor: 'rgba(255,255,255,0.22)' },
})
