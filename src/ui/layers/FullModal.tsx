import { type ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'
import Animated from 'react-native-reanimated'

import { Header } from '../Header'
import { useTheme } from '../theme/ThemeProvider'
import { type AnyColor, colorOf } from '../theme/tokens'
import { Layer, useLayerIsOpen } from './Layer'
import { fadeIn, fadeOut, slideIn, slideOut } from './layerMotion'
import { useInsets } from './useInsets'

export type FullModalProps = {
  isOpen: boolean
  onClose: () => void
  /** Shows a title row with a close button. Without it, the content fills the screen and needs its own close button. */
  title?: string
  /** For screen readers, if there is no `title`. */
  label?: string
  subtitle?: string
  motion?: 'slide' | 'fade'
  background?: AnyColor
  children: ReactNode
}

/** A full-screen page above the whole app. */
export function FullModal({ isOpen, ...page }: FullModalProps) {
  return (
    <Layer isOpen={isOpen} onBack={page.onClose}>
      <Page {...page} />
    </Layer>
  )
}

function Page({
  motion = 'slide',
  background = 'background',
  title,
  label = title,
  children,
  ...header
}: Omit<FullModalProps, 'isOpen'>) {
  const isOpen = useLayerIsOpen()
  const insets = useInsets()
  const backgroundColor = colorOf(useTheme(), background)
  const [come, go] = motion === 'slide' ? [slideIn, slideOut] : [fadeIn, fadeOut]
  return (
    <Animated.View role="dialog" aria-label={label} style={[styles.page, { backgroundColor }, isOpen ? come : go]}>
      {title !== undefined && (
        <View style={[styles.header, { paddingTop: insets.top + 12 }]}>
          <Header title={title} {...header} />
        </View>
      )}
      <View style={styles.content}>{children}</View>
    </Animated.View>
  )
}

const styles = StyleSheet.create({
  page: { flex: 1 },
  header: { paddingHorizontal: 20, paddingBottom: 12 },
  content: { flex: 1 },
})
