import { type ComponentType } from 'react'
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native'

import { useTheme } from './theme/ThemeProvider'
import { type AnyColor, colorOf } from './theme/tokens'

/**
 * Import each icon from its own file, such as `lucide-react-native/icons/heart`: the package's index would bundle them
 * all.
 */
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
  // In browsers, the icon would be covered by positioned siblings, and shrink beside a long text.
  icon: { position: 'relative', flexShrink: 0 },
})
