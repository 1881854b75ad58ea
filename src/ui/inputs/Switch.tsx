import { StyleSheet } from 'react-native'
import Animated from 'react-native-reanimated'

import { transition } from '../motion/transition'
import { useStyles, useTheme } from '../theme/ThemeProvider'
import { type AnyColor, colorOf, type Theme } from '../theme/tokens'
import { Touchable } from '../Touchable'

export type SwitchProps = {
  value: boolean
  onChange: (value: boolean) => void
  /** For screen readers and tests. */
  label: string
  color?: AnyColor
  disabled?: boolean
}

/** Fully controlled: if the caller rejects a change, the switch doesn't move. */
export function Switch({ value, onChange, label, color = 'accent', disabled = false }: SwitchProps) {
  const theme = useTheme()
  const styles = useStyles(createStyles)
  return (
    <Touchable
      role="switch"
      label={label}
      aria-checked={value}
      disabled={disabled}
      onPress={() => onChange(!value)}
      pressedScale={1}
      hitSlop={8}
      style={disabled && styles.disabled}
    >
      <Animated.View style={[styles.track, recolour, value && { backgroundColor: colorOf(theme, color) }]}>
        <Animated.View style={[styles.thumb, slide, value && styles.thumbOn]} />
      </Animated.View>
    </Touchable>
  )
}

const recolour = transition(['backgroundColor'], 200)
const slide = transition(['transform'], 220)

const createStyles = ({ isDark }: Theme) =>
  StyleSheet.create({
    disabled: { opacity: 0.45 },
    track: {
      width: 51,
      height: 31,
      padding: 2,
      borderRadius: 16,
      // Translucent, to be visible on any background.
      backgroundColor: isDark ? 'rgba(118,118,128,0.4)' : 'rgba(118,118,128,0.2)',
    },
    thumb: {
      width: 27,
      height: 27,
      borderRadius: 14,
      backgroundColor: '#ffffff',
      boxShadow: '0px 2px 6px rgba(0,0,0,0.18)',
      transform: [{ translateX: 0 }],
    },
    thumbOn: { transform: [{ translateX: 20 }] },
  })
