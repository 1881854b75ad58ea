import { type ComponentType } from 'react'
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native'

import { useTheme } from './theme/ThemeProvider'
import { type AnyColor, colorOf } from './theme/tokens'

/** Import one from its own file, `lucide-react-native/icons/heart`: the package's index holds all of them. */
export type IconGlyph = ComponentType<{
  size?: number
  color?: string
  fill?: string
  strokeWidth?: number
  style?: StyleProp<ViewStyle>
}>

export type IconProps = {
  icon: IconGlyph
  size?: number
  color?: AnyColor
  isFilled?: boolean
  strokeWidth?: number
}

export function Icon({ icon: Glyph, size = 20, color = 'text', isFilled = false, strokeWidth = 2 }: IconProps) {
  const drawn = colorOf(useTheme(), color)
  return (
    <Glyph size={size} color={drawn} fill={isFilled ? drawn : 'none'} strokeWidth={strokeWidth} style={styles.icon} />
  )
}

const styles = StyleSheet.create({
  // In a browser it would lie under its positioned siblings, and shrink beside a long text.
  icon: { position: 'relative', flexShrink: 0 },
})
