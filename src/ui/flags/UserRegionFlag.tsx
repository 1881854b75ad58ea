import { StyleSheet, View, type ViewStyle } from 'react-native'
import { type CSSAnimationProperties } from 'react-native-reanimated'

import { flagEmojiFromIso2, usePhoneCountry } from '@/core/phone'

import { GlassSurface } from '../GlassSurface'
import { LoopingView } from '../motion/LoopingView'
import { Text } from '../Text'
import { useTheme } from '../theme/ThemeProvider'

export type UserRegionFlagProps = {
  phone?: string | null
  /** Country to show if that of the phone number is unknown. */
  fallbackIso?: string
  size?: number
  /** For surroundings that don't follow the theme. */
  isDark?: boolean
}

/** The flag of the country that a phone number belongs to, on a small tile of glass. */
export function UserRegionFlag({ phone, fallbackIso = 'PL', size = 32, isDark }: UserRegionFlagProps) {
  const theme = useTheme()
  const flag = flagEmojiFromIso2(usePhoneCountry(phone, fallbackIso))
  const isOnDark = isDark ?? theme.isDark
  const fontSize = Math.round(size * 0.72)
  const face = { width: size, height: size, borderRadius: size * 0.28 }

  return (
    <View style={[styles.frame, { width: size + 6, height: size + 6 }]} pointerEvents="none">
      <LoopingView motion={sway} style={[styles.shadow, face]}>
        <GlassSurface
          intensity={28}
          tint={isOnDark ? 'rgba(255,255,255,0.06)' : 'rgba(255,255,255,0.3)'}
          style={[styles.face, face, isOnDark && styles.darkFace]}
        >
          <Text allowFontScaling={false} style={{ fontSize, lineHeight: fontSize + 2 }}>
            {flag}
          </Text>
        </GlassSurface>
      </LoopingView>
    </View>
  )
}

const tilt = (translateY: number, rotate: string, scale: number) => ({
  transform: [{ translateY }, { rotate }, { scale }],
})

/** Sways from side to side, slightly higher and larger in the middle. The easing keeps it from pausing there. */
const sway: CSSAnimationProperties<ViewStyle> = {
  animationName: {
    from: { ...tilt(0, '-6deg', 1), animationTimingFunction: 'ease-in' },
    '50%': { ...tilt(-1.5, '0deg', 1.04), animationTimingFunction: 'ease-out' },
    to: tilt(0, '6deg', 1),
  },
  animationDuration: 2100,
  animationDirection: 'alternate',
  animationIterationCount: 'infinite',
}

const styles = StyleSheet.create({
  frame: { alignItems: 'center', justifyContent: 'center' },
  shadow: { boxShadow: '0px 2px 5px rgba(0,0,0,0.18)' },
  face: { alignItems: 'center', justifyContent: 'center', borderWidth: 1, borderColor: 'rgba(255,255,255,0.7)' },
  darkFace: { borderColor: 'rgba(255,255,255,0.22)' },
})
