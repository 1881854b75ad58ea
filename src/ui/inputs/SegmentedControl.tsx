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
  /** What screen readers say, where it has to be more than the title. */
  label?: string
  icon?: IconGlyph
  /** Stands above the title: a flag, an icon in a colour of its own. */
  picture?: (isSelected: boolean) => ReactNode
  /** Of things that wait there; 0 shows nothing. */
  count?: number
  /** Of the count. */
  countColor?: AnyColor
}

export type SegmentedControlProps<Value extends string> = {
  options: readonly Segment<Value>[]
  value: Value
  /** Called with another value than the selected one only. */
  onChange: (value: Value) => void
  /** Fills the selected segment; without it the segment is a raised thumb. */
  color?: AnyColor
  /** Of the selected title and icon, where the segment is no strong colour; a raised thumb glows in it. */
  ink?: AnyColor
  /** A raised thumb glows in it, and the title keeps the colour of all texts. */
  glow?: AnyColor
  /** Screen readers tell tabs, which show another part of the page, from a choice. */
  kind?: 'tabs' | 'choice'
  style?: StyleProp<ViewStyle>
}

/** A few values side by side, one of them chosen. */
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

/** It would break in the middle on small phones. */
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
