import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import Animated, { FadeInDown, FadeOutUp } from 'react-native-reanimated'

import { GlassSurface, LoopingView, Text, type Theme, useStyles } from '@/ui'

type TipProps = {
  /** The gesture shown in the picture. */
  gesture: 'tap' | 'drag'
  title: string
  text: string
  style?: StyleProp<ViewStyle>
}

/** A hint for first use. Lets all touches through. */
export function Tip({ gesture, title, text, style }: TipProps) {
  const styles = useStyles(createStyles)
  return (
    <Animated.View
      entering={FadeInDown.duration(380)}
      exiting={FadeOutUp.duration(320)}
      pointerEvents="none"
      style={style}
    >
      <GlassSurface style={styles.card}>
        <View style={styles.picture}>
          {gesture === 'tap' ? (
            <>
              <LoopingView motion={ringMotion} style={styles.ring} />
              <LoopingView motion={tapMotion} style={styles.finger} />
            </>
          ) : (
            <>
              <View style={styles.track} />
              <LoopingView motion={dragMotion} style={styles.finger} />
            </>
          )}
        </View>
        <View style={styles.texts}>
          <Text variant="label">{title}</Text>
          <Text variant="caption">{text}</Text>
        </View>
      </GlassSurface>
    </Animated.View>
  )
}

const endless = { animationIterationCount: 'infinite', animationTimingFunction: 'ease-in-out' } as const

const ringMotion = {
  ...endless,
  animationName: {
    from: { opacity: 0.65, transform: [{ scale: 0.4 }] },
    to: { opacity: 0, transform: [{ scale: 1.8 }] },
  },
  animationDuration: 1400,
} as const

const tapMotion = {
  ...endless,
  animationName: {
    '0%': { transform: [{ scale: 1 }] },
    '17%': { transform: [{ scale: 0.78 }] },
    '43%': { transform: [{ scale: 1 }] },
    '100%': { transform: [{ scale: 1 }] },
  },
  animationDuration: 1400,
} as const

const dragMotion = {
  ...endless,
  animationName: {
    '0%': { opacity: 0, transform: [{ translateX: 0 }] },
    '8%': { opacity: 1, transform: [{ translateX: 0 }] },
    '36%': { opacity: 1, transform: [{ translateX: 14 }] },
    '44%': { opacity: 0, transform: [{ translateX: 14 }] },
    '50%': { opacity: 0, transform: [{ translateX: 0 }] },
    '58%': { opacity: 1, transform: [{ translateX: 0 }] },
    '86%': { opacity: 1, transform: [{ translateX: -14 }] },
    '94%': { opacity: 0, transform: [{ translateX: -14 }] },
    '100%': { opacity: 0, transform: [{ translateX: 0 }] },
  },
  animationDuration: 3600,
} as const

const createStyles = ({ colors, space, radius }: Theme) =>
  StyleSheet.create({
    card: {
      flexDirection: 'row',
      alignItems: 'center',
      gap: space.medium,
      padding: space.medium,
      borderRadius: radius.large,
    },
    picture: {
      width: 48,
      height: 48,
      borderRadius: 24,
      alignItems: 'center',
      justifyContent: 'center',
      overflow: 'hidden',
      backgroundColor: colors.accentSoft,
    },
    ring: { position: 'absolute', width: 26, height: 26, borderRadius: 13, borderWidth: 2, borderColor: colors.accent },
    track: { position: 'absolute', width: 34, height: 3, borderRadius: 2, backgroundColor: colors.fill },
    finger: { width: 14, height: 14, borderRadius: 7, backgroundColor: colors.accent },
    texts: { flex: 1, gap: 2 },
  })
