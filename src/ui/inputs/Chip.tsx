import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native'

import { Icon, type IconGlyph } from '../Icon'
import { Text } from '../Text'
import { useStyles, useTheme } from '../theme/ThemeProvider'
import { type AnyColor, colorOf, textColorOf, type Theme, withAlpha } from '../theme/tokens'
import { Touchable } from '../Touchable'

export type ChipProps = {
  title: string
  isSelected?: boolean
  onPress: () => void
  /** Colour of the selected chip. */
  color?: AnyColor
  icon?: IconGlyph
  disabled?: boolean
  style?: StyleProp<ViewStyle>
}

/** One of several values to choose from. */
export function Chip({
  title,
  isSelected = false,
  onPress,
  color = 'accent',
  icon,
  disabled = false,
  style,
}: ChipProps) {
  const theme = useTheme()
  const styles = useStyles(createStyles)
  const tint = colorOf(theme, color)
  const ink = textColorOf(theme, color)
  const selected = { backgroundColor: withAlpha(tint, theme.isDark ? 0.2 : 0.12), borderColor: withAlpha(tint, 0.5) }
  return (
    <Touchable
      label={title}
      aria-selected={isSelected}
      disabled={disabled}
      onPress={onPress}
      pressedScale={0.96}
      hitSlop={4}
      style={[styles.chip, isSelected && selected, disabled && styles.disabled, style]}
    >
      {icon && <Icon icon={icon} size={16} color={isSelected ? ink : 'textMuted'} />}
      <Text variant="label" color={isSelected ? ink : 'text'} numberOfLines={2} style={styles.title}>
        {title}
      </Text>
    </Touchable>
  )
}

const createStyles = ({ colors, space, radius }: Theme) =>
  StyleSheet.create({
    chip: {
      flexDirection: 'row',
      alignItems: 'center',
      gap: 6,
      minHeight: 38,
      paddingVertical: 4,
      paddingHorizontal: space.large - 2,
      borderRadius: radius.round,
      borderWidth: 1,
      borderColor: 'transparent',
      backgroundColor: colors.fill,
    },
    title: { flexShrink: 1 },
    disabled: { opacity: 0.4 },
  })
