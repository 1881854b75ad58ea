import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import Animated from 'react-native-reanimated'

import { Icon, type IconGlyph } from './Icon'
import { transition } from './motion'
import { Text } from './Text'
import { useStyles, useTheme } from './theme/ThemeProvider'
import { type AnyColor, colorOf, type Theme } from './theme/tokens'
import { Touchable } from './Touchable'

export type Segment<Value extends string> = { value: Value; title: string; icon?: IconGlyph }

export type SegmentsProps<Value extends string> = {
  options: readonly Segment<Value>[]
  value: Value
  /** Called with another value than the selected one only. */
  onChange: (value: Value) => void
  /** Fills the selected segment; without it the segment is a raised thumb. */
  color?: AnyColor
  style?: StyleProp<ViewStyle>
}

/** A few values side by side, one of them chosen. */
export function Segments<Value extends string>({ options, value, onChange, color, style }: SegmentsProps<Value>) {
  const theme = useTheme()
  const styles = useStyles(createStyles)
  const index = options.findIndex(option => option.value === value)
  const width = 100 / options.length
  return (
    <View role="tablist" style={[styles.track, style]}>
      <View style={styles.lane} pointerEvents="none">
        {index >= 0 && (
          <Animated.View
            style={[
              styles.thumb,
              slide,
              { width: `${width}%`, left: `${index * width}%` },
              color !== undefined && { backgroundColor: colorOf(theme, color) },
            ]}
          />
        )}
      </View>
      {options.map(option => {
        const isSelected = option.value === value
        const content = color === undefined ? (isSelected ? 'text' : 'textMuted') : isSelected ? 'onAccent' : 'text'
        return (
          <Touchable
            key={option.value}
            role="tab"
            label={option.title}
            aria-selected={isSelected}
            onPress={() => isSelected || onChange(option.value)}
            style={styles.segment}
          >
            {option.icon && <Icon icon={option.icon} size={17} color={content} />}
            <Text variant="label" color={content} numberOfLines={1} style={styles.title}>
              {option.title}
            </Text>
          </Touchable>
        )
      })}
    </View>
  )
}

const INSET = 3
const slide = transition(['left', 'backgroundColor'], 260)

const createStyles = ({ isDark, colors, radius, shadow }: Theme) =>
  StyleSheet.create({
    track: {
      flexDirection: 'row',
      minHeight: 44,
      padding: INSET,
      borderRadius: radius.medium + INSET,
      backgroundColor: colors.fill,
    },
    lane: { position: 'absolute', top: INSET, bottom: INSET, left: INSET, right: INSET },
    thumb: {
      position: 'absolute',
      height: '100%',
      borderRadius: radius.medium,
      backgroundColor: isDark ? '#3a3a3c' : '#ffffff',
      boxShadow: shadow.raised,
    },
    segment: {
      flex: 1,
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'center',
      gap: 6,
      paddingHorizontal: 6,
    },
    title: { flexShrink: 1 },
  })
