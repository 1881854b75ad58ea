/*
 * Draws a pulsing block in the theme's fill colour, hidden from screen readers. The caller's
 * `style` comes last, so it can override the height of 16.
 */
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native'

import { backAndForth } from '../motion/backAndForth'
import { LoopingView } from '../motion/LoopingView'
import { useStyles } from '../theme/ThemeProvider'
import { type Theme } from '../theme/tokens'

/** Placeholder for loading content; `style` sets its size. */
export function Skeleton({ style }: { style: StyleProp<ViewStyle> }) {
  const styles = useStyles(createStyles)
  return <LoopingView aria-hidden motion={pulse} style={[styles.block, style]} />
}

/**
 * Created once outside the component, so all placeholders share one motion object across renders.
 */
const pulse = backAndForth(850, { from: { opacity: 1 }, to: { opacity: 0.45 } })

const createStyles = ({ colors, radius }: Theme) =>
  StyleSheet.create({ block: { height: 16, borderRadius: radius.small, backgroundColor: colors.fill } })
