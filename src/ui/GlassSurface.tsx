import { BlurView } from 'expo-blur'
import { type PropsWithChildren } from 'react'
import { Platform, type StyleProp, StyleSheet, View, type ViewProps, type ViewStyle } from 'react-native'

import { Deferred } from './Deferred'
import { useStyles, useTheme } from './theme/ThemeProvider'
import { type AnyColor, colorOf, type Theme, withAlpha } from './theme/tokens'

export type GlassSurfaceProps = PropsWithChildren<{
  /** Strength of the blur, 1 to 100. */
  intensity?: number
  /** The colour that lies over the blur. */
  tint?: AnyColor
  /** For the first screen: adds the blur after the first render, because blurring takes longer than all the rest. */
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
  // Browsers don't clip a blur to the rounded corners of its parent, so it gets the same radius.
  const ground = [StyleSheet.absoluteFill, { borderRadius }]
  const blur =
    Platform.OS === 'android' ? (
      <View
        pointerEvents="none"
        style={[ground, { backgroundColor: withAlpha(FROST[theme.mode], Math.min(1, intensity / 60)) }]}
      />
    ) : (
      <BlurView pointerEvents="none" intensity={intensity} tint={theme.mode} style={ground} />
    )
  return (
    <View style={[styles.surface, style]} pointerEvents={pointerEvents}>
      {blursLater ? <Deferred>{blur}</Deferred> : blur}
      <View pointerEvents="none" style={[StyleSheet.absoluteFill, { backgroundColor: colorOf(theme, tint) }]} />
      {children}
    </View>
  )
}

/**
 * On Android, a blur means drawing the background twice per frame. A nearly opaque colour replaces it, so that texts
 * don't shine through.
 */
const FROST = { light: '#f9f9f9', dark: '#191919' }

const createStyles = ({ colors }: Theme) =>
  StyleSheet.create({
    surface: { overflow: 'hidden', borderWidth: StyleSheet.hairlineWidth, borderColor: colors.border },
  })
