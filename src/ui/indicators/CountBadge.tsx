import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native'

import { LoopingView } from '../motion/LoopingView'
import { Text } from '../Text'
import { useTheme } from '../theme/ThemeProvider'
import { type AnyColor, fillOf } from '../theme/tokens'

export type CountBadgeProps = {
  count: number
  /** Higher counts are shown as this number and a plus. */
  max?: number
  color?: AnyColor
  /** Pulses every few seconds. */
  isBeating?: boolean
  /** Positions the badge, for example over the corner of a photo. */
  style?: StyleProp<ViewStyle>
}

/** Number of unread or waiting items; hidden if 0. */
export function CountBadge({ count, max = Infinity, color = 'danger', isBeating = false, style }: CountBadgeProps) {
  const backgroundColor = fillOf(useTheme(), color)
  if (!(count > 0)) return null
  return (
    <LoopingView pointerEvents="none" motion={isBeating && beat} style={[styles.badge, { backgroundColor }, style]}>
      <Text variant="badge" color="onAccent" numberOfLines={1}>
        {count > max ? `${max}+` : count}
      </Text>
    </LoopingView>
  )
}

const beat = {
  animationName: {
    '0%': { transform: [{ scale: 1 }] },
    '76%': { transform: [{ scale: 1 }] },
    '87%': { transform: [{ scale: 1.16 }] },
    '100%': { transform: [{ scale: 1 }] },
  },
  animationDuration: 3700,
  animationIterationCount: 'infinite',
} as const

const styles = StyleSheet.create({
  badge: {
    alignItems: 'center',
    justifyContent: 'center',
    minWidth: 22,
    height: 22,
    paddingHorizontal: 6,
    borderRadius: 11,
  },
})
