import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native'

import { GlassSurface } from './GlassSurface'
import { Icon, type IconGlyph } from './Icon'
import { useStyles } from './theme/ThemeProvider'
import { type AnyColor, type Theme } from './theme/tokens'
import { Touchable } from './Touchable'

export type IconButtonProps = {
  icon: IconGlyph
  /** What the button does, for screen readers and tests. */
  label: string
  onPress: () => void
  /** The disc behind the icon: none, grey, or blurred glass for a place over a picture or map. */
  kind?: 'plain' | 'quiet' | 'glass'
  /** Size of the disc; the touch area is at least 44. */
  size?: number
  color?: AnyColor
  isFilled?: boolean
  disabled?: boolean
  style?: StyleProp<ViewStyle>
}

export function IconButton({
  icon,
  label,
  onPress,
  kind = 'plain',
  size = 44,
  color,
  isFilled,
  disabled = false,
  style,
}: IconButtonProps) {
  const styles = useStyles(createStyles)
  const disc = { width: size, height: size, borderRadius: size / 2 }
  return (
    <Touchable
      label={label}
      disabled={disabled}
      onPress={onPress}
      pressedScale={0.9}
      hitSlop={Math.max(0, (44 - size) / 2)}
      style={[disc, styles.button, kind !== 'plain' && styles[kind], disabled && styles.disabled, style]}
    >
      {kind === 'glass' && <GlassSurface style={[StyleSheet.absoluteFill, disc]} />}
      <Icon icon={icon} size={Math.round(size * 0.5)} color={color} isFilled={isFilled} />
    </Touchable>
  )
}

const createStyles = ({ colors, shadow }: Theme) =>
  StyleSheet.create({
    button: { alignItems: 'center', justifyContent: 'center' },
    disabled: { opacity: 0.4 },
    quiet: { backgroundColor: colors.fill },
    glass: { boxShadow: shadow.raised },
  })
