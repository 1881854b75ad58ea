import { StyleSheet, View } from 'react-native'

import {
  backAndForth,
  type ColorName,
  colorOf,
  Icon,
  type IconGlyph,
  LoopingView,
  Text,
  type Theme,
  Touchable,
  useStyles,
  useTheme,
  withAlpha,
  withHaptic,
} from '@/ui'

type ActionTileProps = {
  icon: IconGlyph
  color: ColorName
  title: string
  subtitle?: string
  disabled?: boolean
  /** The action that the user most likely wants. Its tile pulses. */
  isMain?: boolean
  onPress: () => void
}

export function ActionTile({ icon, color, title, subtitle, disabled, isMain = false, onPress }: ActionTileProps) {
  const styles = useStyles(createStyles)
  const theme = useTheme()
  const press = withHaptic('medium', onPress)
  return (
    <LoopingView motion={isMain && !disabled && breathe} style={styles.frame}>
      <Touchable
        label={subtitle ? `${title}, ${subtitle}` : title}
        disabled={disabled}
        onPress={press}
        pressedScale={0.95}
        style={[styles.tile, isMain && { borderColor: colorOf(theme, color) }, disabled && styles.disabled]}
      >
        <View style={[styles.disc, { backgroundColor: withAlpha(colorOf(theme, color), 0.14) }]}>
          <Icon icon={icon} size={20} color={color} />
        </View>
        <Text variant="strong">{title}</Text>
        {subtitle !== undefined && <Text variant="caption">{subtitle}</Text>}
      </Touchable>
    </LoopingView>
  )
}

const breathe = backAndForth(1800, { from: { transform: [{ scale: 1 }] }, to: { transform: [{ scale: 1.03 }] } })

const createStyles = ({ colors, space, radius }: Theme) =>
  StyleSheet.create({
    frame: { flexGrow: 1 },
    tile: {
      flexGrow: 1,
      gap: 2,
      padding: space.medium,
      borderRadius: radius.huge,
      borderWidth: 1,
      borderColor: colors.border,
      backgroundColor: colors.surfaceRaised,
    },
    disc: {
      alignItems: 'center',
      justifyContent: 'center',
      width: 38,
      height: 38,
      marginBottom: 6,
      borderRadius: 19,
    },
    disabled: { opacity: 0.4 },
  })
