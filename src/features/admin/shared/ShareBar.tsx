import { StyleSheet, View } from 'react-native'
import Animated from 'react-native-reanimated'

import { type AnyColor, colorOf, type Theme, transition, useStyles, useTheme } from '@/ui'

type ShareBarProps = {
  /** Clamped to 0 to 100. */
  percent: number
  color: AnyColor
  /** Switches the animation off, for rows that a list reuses. */
  isStill?: boolean
  /** For screen readers, unless a text beside the bar says the same. */
  label?: string
}

/** Thin bar that shows a percentage. */
export function ShareBar({ percent, color, isStill = false, label }: ShareBarProps) {
  const theme = useTheme()
  const styles = useStyles(createStyles)
  const share = Math.min(100, Math.max(0, percent))
  const fill = [styles.fill, { width: `${share}%` as const, backgroundColor: colorOf(theme, color) }]
  return (
    <View
      {...(label !== undefined && { role: 'progressbar', 'aria-label': label, 'aria-valuenow': share })}
      style={styles.track}
    >
      {isStill ? <View style={fill} /> : <Animated.View style={[fill, grow]} />}
    </View>
  )
}

const grow = transition(['width', 'backgroundColor'], 520)

const createStyles = ({ colors, radius }: Theme) =>
  StyleSheet.create({
    track: { height: 6, overflow: 'hidden', borderRadius: radius.round, backgroundColor: colors.fill },
    fill: { height: '100%', borderRadius: radius.round },
  })
