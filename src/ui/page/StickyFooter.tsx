import { type ReactNode, useRef } from 'react'
import { StyleSheet, View } from 'react-native'

import { useInsets } from '../layers/useInsets'
import { useStyles } from '../theme/ThemeProvider'
import { type Theme } from '../theme/tokens'

export type StickyFooterProps = {
  /** Buttons, two of them `SideBySide`, and what belongs to them. */
  children: ReactNode
  /** What the page keeps free at its end, as padding of its scrolling content. */
  onHeight: (height: number) => void
  /** Kept free under the buttons, where it isn't the device's own part of the screen: pages in a tab end higher. */
  inset?: number
}

/** Stays at the foot of a page, which scrolls under it. */
export function StickyFooter({ children, onHeight, inset }: StickyFooterProps) {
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
