import { type ReactNode, useRef } from 'react'
import { StyleSheet, View } from 'react-native'

import { GlassSurface } from '../GlassSurface'
import { useInsets } from '../layers/useInsets'
import { useStyles, useTheme } from '../theme/ThemeProvider'
import { type Theme } from '../theme/tokens'

export type FootBarProps = {
  /** Buttons, two of them `SideBySide`, and what belongs to them. */
  children: ReactNode
  /** What the page keeps free at its end, as padding of its scrolling content. */
  onHeight: (height: number) => void
  /** Kept free under the buttons, where it isn't the device's own part of the screen: pages in a tab end higher. */
  inset?: number
}

/** Stays at the foot of a page, which scrolls under it. */
export function FootBar({ children, onHeight, inset }: FootBarProps) {
  const { isDark } = useTheme()
  const styles = useStyles(createStyles)
  const insets = useInsets()
  const told = useRef(0)
  return (
    <View
      onLayout={({ nativeEvent }) => {
        const height = Math.ceil(nativeEvent.layout.height)
        // Rounding may change it by a point with every layout; a page that follows would tremble.
        if (Math.abs(height - told.current) <= 2) return
        told.current = height
        onHeight(height)
      }}
      style={styles.place}
    >
      <GlassSurface
        tint={isDark ? 'rgba(10,10,12,0.72)' : 'rgba(255,255,255,0.8)'}
        style={[styles.bar, { paddingBottom: inset ?? Math.max(insets.bottom, 16) }]}
      >
        <View style={styles.content}>{children}</View>
      </GlassSurface>
    </View>
  )
}

const createStyles = ({ space }: Theme) =>
  StyleSheet.create({
    place: { position: 'absolute', left: 0, right: 0, bottom: 0 },
    bar: { paddingTop: space.medium, paddingHorizontal: 20, borderWidth: 0, borderTopWidth: StyleSheet.hairlineWidth },
    content: { width: '100%', maxWidth: 560, alignSelf: 'center', gap: space.medium },
  })
