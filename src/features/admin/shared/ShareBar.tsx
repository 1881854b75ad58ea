import { StyleSheet, View } from 'react-native'
import Animated from 'react-native-reanimated'

import { type AnyColor, colorOf, transition, useStyles, useTheme, type Theme } from '@/ui'

type ShareBarProps = {
  /** What lies outside of 0 to 100 is cut off. */
  percent: number
  color: AnyColor
  /** Takes its width at once: in rows that are reused for others. */
  isStill?: boolean
  /** For screen readers, where no text beside it says the same. */
  label?: string
}

/** A thin bar that is filled as far as the share goes. */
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
