import { type ReactNode, useRef } from 'react'
import { StyleSheet, View } from 'react-native'

import { useInsets } from '../layers/useInsets'
import { useStyles } from '../theme/ThemeProvider'
import { type Theme } from '../theme/tokens'

export type StickyFooterProps = {
  /** Buttons, and texts that belong to them. Two buttons go into a `SideBySide`. */
  children: ReactNode
  /** Gets the height of the footer, which the page adds as bottom padding to its scrolling content. */
  onHeight: (height: number) => void
  /** Space under the buttons instead of the safe area. Tab pages need more, for the tab bar. */
  inset?: number
}

/** A bar at the bottom of a page, which scrolls under it. */
export function StickyFooter({ children, onHeight, inset }: StickyFooterProps) {
  const styles = useStyles(createStyles)
  const insets = useInsets()
  const told = useRef(0)
  return (
    <View
      onLayout={({ nativeEvent }) => {
        const height = Math.ceil(nativeEvent.layout.height)
        // Rounding may change the height by a point at every layout, and the page would jitter.
        if (Math.abs(height - told.current) <= 2) return
        told.current = height
        onHeight(height)
      }}
      style={styles.place}
    >
      <View style={[styles.bar, { paddingBottom: inset ?? Math.max(insets.bottom, 16) }]}>
        <View style={styles.content}>{children}</View>
      </View>
    </View>
  )
}

const createStyles = ({ colors, space, isDark }: Theme) =>
  StyleSheet.create({
    place: { position: 'absolute', left: 0, right: 0, bottom: 0 },
    bar: {
      paddingTop: space.medium,
      paddingHorizontal: 20,
      borderTopWidth: StyleSheet.hairlineWidth,
      borderColor: colors.border,
      // Texts that shine through would make those of the bar hard to read.
      backgroundColor: isDark ? '#0a0a0c' : '#ffffff',
    },
    content: { width: '100%', maxWidth: 560, alignSelf: 'center', gap: space.medium },
  })
