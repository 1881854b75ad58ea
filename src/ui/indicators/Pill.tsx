import { type ReactNode, useMemo } from 'react'
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import { type CSSAnimationProperties } from 'react-native-reanimated'

import { Icon, type IconGlyph } from '../Icon'
import { backAndForth } from '../motion/backAndForth'
import { LoopingView } from '../motion/LoopingView'
import { Text } from '../Text'
import { useStyles, useTheme } from '../theme/ThemeProvider'
import { type AnyColor, colorOf, fillOf, textColorOf, type Theme, withAlpha } from '../theme/tokens'
import { Touchable } from '../Touchable'

/** An endless animation to this opacity or scale and back. */
export type Pulse = { opacity?: number; scale?: number; /** One way. */ ms: number }

export type PillProps = {
  title: string
  /** Colours the text and tints the background. */
  color?: AnyColor
  /** White text on a solid background instead. */
  isFilled?: boolean
  /** "large" for facts in running text, "small" for a state beside something else. */
  size?: 'small' | 'large'
  isUpperCase?: boolean
  icon?: IconGlyph
  hasDot?: boolean
  /** Instead of `icon`: a spinner, a flag. */
  left?: ReactNode
  pulse?: Pulse
  onPress?: () => void
  /** For screen readers, if the title doesn't say enough. */
  label?: string
  style?: StyleProp<ViewStyle>
}

/** A small coloured label. */
export function Pill({
  title,
  color = 'textMuted',
  isFilled = false,
  size = 'small',
  isUpperCase = false,
  icon,
  hasDot = false,
  left,
  pulse,
  onPress,
  label,
  style,
}: PillProps) {
  const theme = useTheme()
  const styles = useStyles(createStyles)
  const tint = colorOf(theme, color)
  const ink = isFilled ? theme.colors.onAccent : textColorOf(theme, color)
  const ground = isFilled
    ? { backgroundColor: fillOf(theme, color), borderColor: 'transparent' }
    : { backgroundColor: withAlpha(tint, theme.isDark ? 0.18 : 0.12), borderColor: withAlpha(tint, 0.3) }
  const isLarge = size === 'large'
  const content = (
    <>
      {left}
      {hasDot && <View style={[styles.dot, { backgroundColor: isFilled ? ink : tint }]} />}
      {icon && <Icon icon={icon} size={isLarge ? 15 : 12} color={ink} strokeWidth={2.4} />}
      <Text
        variant={isLarge ? 'label' : 'badge'}
        color={ink}
        numberOfLines={1}
        adjustsFontSizeToFit
        minimumFontScale={0.75}
        style={[styles.title, isUpperCase && styles.upperCase]}
      >
        {title}
      </Text>
    </>
  )
  const shape = [styles.pill, isLarge && styles.large, ground, style]
  const pill = onPress ? (
    <Touchable label={label ?? title} onPress={onPress} hitSlop={isLarge ? 8 : 11} style={shape}>
      {content}
    </Touchable>
  ) : (
    <View aria-label={label} style={shape}>
      {content}
    </View>
  )
  const motion = usePulse(pulse)
  return motion ? (
    <LoopingView motion={motion} style={styles.frame}>
      {pill}
    </LoopingView>
  ) : (
    <View style={styles.frame}>{pill}</View>
  )
}

function usePulse(pulse: Pulse | undefined): CSSAnimationProperties<ViewStyle> | undefined {
  const { opacity = 1, scale = 1, ms } = pulse ?? {}
  return useMemo(
    () =>
      ms === undefined
        ? undefined
        : backAndForth(ms, {
            from: { opacity: 1, transform: [{ scale: 1 }] },
            to: { opacity, transform: [{ scale }] },
          }),
    [opacity, scale, ms],
  )
}

const createStyles = ({ radius }: Theme) =>
  StyleSheet.create({
    // As wide as its text, and never wider than its row.
    frame: { alignSelf: 'flex-start', flexShrink: 1, maxWidth: '100%' },
    pill: {
      flexDirection: 'row',
      alignItems: 'center',
      gap: 5,
      minHeight: 22,
      paddingHorizontal: 8,
      borderRadius: radius.round,
      borderWidth: 1,
    },
    large: { gap: 6, minHeight: 32, paddingHorizontal: 12 },
    dot: { width: 6, height: 6, borderRadius: 3 },
    title: { flexShrink: 1 },
    upperCase: { textTransform: 'uppercase', letterSpacing: 0.5 },
  })
