import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native'
import Animated from 'react-native-reanimated'

import { backAndForth } from '../motion/backAndForth'
import { useStyles } from '../theme/ThemeProvider'
import { type Theme } from '../theme/tokens'

/** Keeps the place of something that is still loading; `style` gives its size. */
export function Skeleton({ style }: { style: StyleProp<ViewStyle> }) {
  const styles = useStyles(createStyles)
  return <Animated.View aria-hidden style={[styles.block, style, pulse]} />
}

const pulse = backAndForth(850, { from: { opacity: 1 }, to: { opacity: 0.45 } })

const createStyles = ({ colors, radius }: Theme) =>
  StyleSheet.create({ block: { height: 16, borderRadius: radius.small, backgroundColor: colors.fill } })
