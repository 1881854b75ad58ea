import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native'
import Animated from 'react-native-reanimated'

import { useStyles } from '../theme/ThemeProvider'
import { type Theme } from '../theme/tokens'

/** Keeps the place of something that is still loading; `style` gives its size. */
export function Skeleton({ style }: { style: StyleProp<ViewStyle> }) {
  const styles = useStyles(createStyles)
  return <Animated.View aria-hidden style={[styles.block, style, pulse]} />
}

const pulse = {
  animationName: { from: { opacity: 1 }, to: { opacity: 0.45 } },
  animationDuration: 850,
  animationDirection: 'alternate',
  animationIterationCount: 'infinite',
  animationTimingFunction: 'ease-in-out',
} as const

const createStyles = ({ colors, radius }: Theme) =>
  StyleSheet.create({ block: { height: 16, borderRadius: radius.small, backgroundColor: colors.fill } })
