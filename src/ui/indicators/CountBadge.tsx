import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native'

import { LoopingView } from '../motion/LoopingView'
import { Text } from '../Text'
import { useTheme } from '../theme/ThemeProvider'
import { type AnyColor, fillOf } from '../theme/tokens'

export type CountBadgeProps = {
  count: number
  /** A higher count shows as this one and a plus. */
  max?: number
  color?: AnyColor
  /** What is counted, for screen readers where nothing around it says so. */
  label?: string
  /** Swells every few seconds. */
  isBeating?: boolean
  /** Places it, for instance over the corner of a picture. */
  style?: StyleProp<ViewStyle>
}

/** How many things are unread or waiting; gone when there are none. */
export function CountBadge({
  count,
  max = Infinity,
  color = 'danger',
  label,
  isBeating = false,
  style,
}: CountBadgeProps) {
  const backgroundColor = fillOf(useTheme(), color)
  if (!(count > 0)) return null
  return (
    <LoopingView
      aria-label={label}
      pointerEvents="none"
      motion={isBeating && beat}
      style={[styles.badge, { backgroundColor }, style]}
    >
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
