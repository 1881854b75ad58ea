import { BlurView } from 'expo-blur'
import { type PropsWithChildren } from 'react'
import { type StyleProp, StyleSheet, View, type ViewProps, type ViewStyle } from 'react-native'

import { useStyles, useTheme } from './theme/ThemeProvider'
import { type AnyColor, colorOf, type Theme } from './theme/tokens'

export type GlassSurfaceProps = PropsWithChildren<{
  /** Of the blur, 1 to 100. */
  intensity?: number
  /** The colour that lies over the blur. */
  tint?: AnyColor
  style?: StyleProp<ViewStyle>
  pointerEvents?: ViewProps['pointerEvents']
}>

/** Frosted glass over whatever lies behind: bars, discs on a map, the backdrop of a layer. */
export function GlassSurface({ intensity = 60, tint = 'glass', style, pointerEvents, children }: GlassSurfaceProps) {
  const theme = useTheme()
  const styles = useStyles(createStyles)
  const { borderRadius } = StyleSheet.flatten(style) ?? {}
  return (
    <View style={[styles.surface, style]} pointerEvents={pointerEvents}>
      {/* Browsers blur a rectangle whatever clips it, so the blur needs the corners itself. */}
      <BlurView intensity={intensity} tint={theme.mode} style={[StyleSheet.absoluteFill, { borderRadius }]} />
      <View style={[StyleSheet.absoluteFill, { backgroundColor: colorOf(theme, tint) }]} />
      {children}
    </View>
  )
}

const createStyles = ({ colors }: Theme) =>
  StyleSheet.create({
    surface: { overflow: 'hidden', borderWidth: StyleSheet.hairlineWidth, borderColor: colors.border },
  })
