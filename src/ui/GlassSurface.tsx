import { BlurView } from 'expo-blur'
import { type PropsWithChildren } from 'react'
import { type StyleProp, StyleSheet, View, type ViewProps, type ViewStyle } from 'react-native'

import { Afterwards } from './Afterwards'
import { useStyles, useTheme } from './theme/ThemeProvider'
import { type AnyColor, colorOf, type Theme } from './theme/tokens'

export type GlassSurfaceProps = PropsWithChildren<{
  /** Of the blur, 1 to 100. */
  intensity?: number
  /** The colour that lies over the blur. */
  tint?: AnyColor
  /** For the first screen: to blur takes longer than to draw all the rest, so the blur comes after the first picture. */
  blursLater?: boolean
  style?: StyleProp<ViewStyle>
  pointerEvents?: ViewProps['pointerEvents']
}>

/** Frosted glass over whatever lies behind: bars, discs on a map, the backdrop of a layer. */
export function GlassSurface(props: GlassSurfaceProps) {
  const { intensity = 60, tint = 'glass', blursLater = false, style, pointerEvents, children } = props
  const theme = useTheme()
  const styles = useStyles(createStyles)
  const { borderRadius } = StyleSheet.flatten(style) ?? {}
  // Browsers blur a rectangle whatever clips it, so the blur needs the corners itself.
  const blur = <BlurView intensity={intensity} tint={theme.mode} style={[StyleSheet.absoluteFill, { borderRadius }]} />
  return (
    <View style={[styles.surface, style]} pointerEvents={pointerEvents}>
      {blursLater ? <Afterwards>{blur}</Afterwards> : blur}
      <View style={[StyleSheet.absoluteFill, { backgroundColor: colorOf(theme, tint) }]} />
      {children}
    </View>
  )
}

const createStyles = ({ colors }: Theme) =>
  StyleSheet.create({
    surface: { overflow: 'hidden', borderWidth: StyleSheet.hairlineWidth, borderColor: colors.border },
  })
