import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'

import { Icon, type IconGlyph } from './Icon'
import { Spinner } from './Spinner'
import { Text } from './Text'
import { useStyles, useTheme } from './theme/ThemeProvider'
import { type AnyColor, colorOf, textColorOf, type Theme, withAlpha } from './theme/tokens'
import { Touchable } from './Touchable'
import { useIsNarrow } from './useIsNarrow'

export type ButtonProps = {
  title: string
  onPress: () => void
  /** "primary" is filled, "soft" tinted, "outline" framed, "plain" bare text, "quiet" grey. */
  kind?: 'primary' | 'soft' | 'outline' | 'plain' | 'quiet'
  size?: 'large' | 'small'
  /** Instead of the accent colour; "danger" for actions that can't be undone. */
  color?: AnyColor
  icon?: IconGlyph
  /** Shows a spinner instead of the title, and ignores presses. */
  isBusy?: boolean
  disabled?: boolean
  /** For screen readers, if the title doesn't say enough. */
  label?: string
  style?: StyleProp<ViewStyle>
}

export function Button({
  title,
  onPress,
  kind = 'primary',
  size = 'large',
  color = 'accent',
  icon,
  isBusy = false,
  disabled = false,
  label = title,
  style,
}: ButtonProps) {
  const theme = useTheme()
  const styles = useStyles(createStyles)
  const isNarrow = useIsNarrow()
  const tint = colorOf(theme, color)
  const content = kind === 'primary' ? 'onAccent' : kind === 'quiet' ? 'text' : textColorOf(theme, color)
  return (
    <Touchable
      label={label}
      aria-busy={isBusy}
      disabled={disabled || isBusy}
      onPress={onPress}
      style={[
        styles.button,
        styles[size],
        isNarrow && styles.narrow,
        groundOf(kind, tint, theme),
        disabled && styles.disabled,
        style,
      ]}
    >
      <View style={[styles.content, isBusy && styles.hidden]}>
        {icon && <Icon icon={icon} size={size === 'large' ? 20 : 16} color={content} strokeWidth={2.3} />}
        <Text
          variant={size === 'large' ? 'heading' : 'label'}
          color={content}
          numberOfLines={2}
          align="center"
          style={[styles.title, isNarrow && LONG_WORD.test(title) && styles.tight]}
        >
          {title}
        </Text>
      </View>
      {isBusy && (
        <View style={styles.spinner}>
          <Spinner color={content} />
        </View>
      )}
    </Touchable>
  )
}

/** Beside another button, a word this long would break in the middle. */
const LONG_WORD = /\S{11}/

function groundOf(kind: ButtonProps['kind'], tint: string, { colors, isDark }: Theme): ViewStyle | undefined {
  if (kind === 'primary') return { backgroundColor: tint, boxShadow: `0px 6px 18px ${withAlpha(tint, 0.25)}` }
  if (kind === 'soft') return { backgroundColor: withAlpha(tint, isDark ? 0.2 : 0.12) }
  if (kind === 'outline') return { borderWidth: 1.5, borderColor: withAlpha(tint, 0.45) }
  if (kind === 'quiet') return { backgroundColor: colors.fill }
}

const createStyles = ({ space, radius }: Theme) =>
  StyleSheet.create({
    button: { alignItems: 'center', justifyContent: 'center' },
    large: { minHeight: 52, paddingHorizontal: space.large, paddingVertical: space.small, borderRadius: radius.large },
    small: { minHeight: 36, paddingHorizontal: space.large, borderRadius: radius.medium },
    narrow: { paddingHorizontal: space.small },
    disabled: { opacity: 0.45, boxShadow: 'none' },
    content: { flexDirection: 'row', alignItems: 'center', gap: space.small, maxWidth: '100%' },
    title: { flexShrink: 1 },
    tight: { fontSize: 14, letterSpacing: -0.3 },
    hidden: { opacity: 0 },
    spinner: { position: 'absolute' },
  })
