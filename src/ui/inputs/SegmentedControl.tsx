import { type ReactNode } from 'react'
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import Animated from 'react-native-reanimated'

import { Icon, type IconGlyph } from '../Icon'
import { CountBadge } from '../indicators/CountBadge'
import { transition } from '../motion/transition'
import { Text } from '../Text'
import { useStyles, useTheme } from '../theme/ThemeProvider'
import { type AnyColor, colorOf, type Theme, withAlpha } from '../theme/tokens'
import { Touchable } from '../Touchable'
import { useIsNarrow } from '../useIsNarrow'

export type Segment<Value extends string> = {
  value: Value
  title: string
  /** For screen readers, if the title doesn't say enough. */
  label?: string
  icon?: IconGlyph
  /** Stands above the title: a flag, an icon in a colour of its own. */
  picture?: (isSelected: boolean) => ReactNode
  /** Number of waiting items, shown as a badge unless 0. */
  count?: number
  /** Colour of the badge. */
  countColor?: AnyColor
}

export type SegmentedControlProps<Value extends string> = {
  options: readonly Segment<Value>[]
  value: Value
  /** Not called for the value that is already selected. */
  onChange: (value: Value) => void
  /** Fills the selected segment; without it the segment is a raised thumb. */
  color?: AnyColor
  /** Colour of the selected title and icon, for a pale `color` or none. Also the default of `glow`. */
  ink?: AnyColor
  /** Colour of the glow around a raised thumb. */
  glow?: AnyColor
  /** For screen readers: "tabs" switch between parts of the page, a "choice" selects a value. */
  kind?: 'tabs' | 'choice'
  style?: StyleProp<ViewStyle>
}

export function SegmentedControl<Value extends string>({
  options,
  value,
  onChange,
  color,
  ink,
  glow = ink,
  kind = 'tabs',
  style,
}: SegmentedControlProps<Value>) {
  const theme = useTheme()
  const styles = useStyles(createStyles)
  const isNarrow = useIsNarrow()
  const index = options.findIndex(option => option.value === value)
  const width = 100 / options.length
  const isTight = options.length > 2 && options.some(({ title }) => LONG_WORD.test(title))
  return (
    <View role={kind === 'tabs' ? 'tablist' : 'radiogroup'} style={[styles.track, style]}>
      <View style={styles.lane} pointerEvents="none">
        {index >= 0 && (
          <Animated.View
            style={[
              styles.thumb,
              slide,
              { width: `${width}%`, left: `${index * width}%` },
              color !== undefined && { backgroundColor: colorOf(theme, color) },
              glow !== undefined && { boxShadow: color === undefined ? glowOf(colorOf(theme, glow)) : 'none' },
            ]}
          />
        )}
      </View>
      {options.map(option => {
        const isSelected = option.value === value
        const isQuiet = color === undefined || ink !== undefined
        const content = isSelected ? (ink ?? (isQuiet ? 'text' : 'onAccent')) : isQuiet ? 'textMuted' : 'text'
        return (
          <Touchable
            key={option.value}
            label={labelOf(option)}
            {...(kind === 'tabs'
              ? { role: 'tab', 'aria-selected': isSelected }
              : { role: 'radio', 'aria-checked': isSelected })}
            onPress={() => isSelected || onChange(option.value)}
            style={[styles.segment, isTight && styles.narrow, option.picture && styles.tall]}
          >
            {option.picture?.(isSelected)}
            {option.icon && !isNarrow && <Icon icon={option.icon} size={17} color={content} />}
            <Text
              variant="label"
              color={content}
              numberOfLines={3}
              align="center"
              style={[styles.title, isTight && styles.tight, option.picture !== undefined && styles.underPicture]}
            >
              {option.title}
            </Text>
            <CountBadge
              count={option.count ?? 0}
              max={99}
              color={option.countColor}
              style={option.picture && styles.corner}
            />
          </Touchable>
        )
      })}
    </View>
  )
}

const glowOf = (color: string) => `0px 2px 12px ${withAlpha(color, 0.4)}`

const labelOf = ({ title, label = title, count }: Segment<string>) => (count ? `${label}, ${count}` : label)

/** On small phones, a word this long would break in the middle. */
const LONG_WORD = /\S{10}/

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
      paddingVertical: 4,
      paddingHorizontal: 6,
    },
    tall: { flexDirection: 'column', justifyContent: 'flex-start', gap: 4, paddingVertical: 8, paddingHorizontal: 2 },
    title: { flexShrink: 1 },
    narrow: { paddingHorizontal: 1 },
    tight: { fontSize: 12.5, letterSpacing: -0.3 },
    underPicture: { fontSize: 12, lineHeight: 15 },
    corner: { position: 'absolute', top: 4, left: '50%', marginLeft: 10 },
  })
