import { type ReactNode } from 'react'
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'

import { useStyles } from './theme/ThemeProvider'
import { type Theme } from './theme/tokens'
import { Touchable } from './Touchable'

export type CardProps = {
  /** Makes the whole card a button; `label` names it. */
  onPress?: () => void
  label?: string
  style?: StyleProp<ViewStyle>
  children: ReactNode
}

/** A raised surface that groups what belongs together. */
export function Card({ onPress, label, style, children }: CardProps) {
  const styles = useStyles(createStyles)
  if (!onPress) return <View style={[styles.card, style]}>{children}</View>
  return (
    <Touchable onPress={onPress} label={label} pressedScale={0.985} style={[styles.card, style]}>
      {children}
    </Touchable>
  )
}

const createStyles = ({ colors, space, radius, shadow }: Theme) =>
  StyleSheet.create({
    card: {
      padding: space.large,
      borderRadius: radius.huge,
      borderWidth: StyleSheet.hairlineWidth,
      borderColor: colors.border,
      backgroundColor: colors.surface,
      boxShadow: shadow.card,
    },
  })
