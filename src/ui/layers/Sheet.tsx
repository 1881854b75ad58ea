import { createContext, type ReactNode, useContext } from 'react'
import { ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native'
import { GestureDetector } from 'react-native-gesture-handler'
import Animated from 'react-native-reanimated'

import { useI18n } from '@/core/i18n'
import { useKeyboard } from '@/platform/keyboard'

import { Header } from '../Header'
import { riseWithKeyboard } from '../motion/transition'
import { useStyles } from '../theme/ThemeProvider'
import { type Theme } from '../theme/tokens'
import { Backdrop } from './Backdrop'
import { Grabber } from './Grabber'
import { Layer, useLayerIsOpen } from './Layer'
import { slideIn, slideOut } from './layerMotion'
import { useDragToClose } from './useDragToClose'
import { useFieldInView } from './useFieldInView'
import { useInsets } from './useInsets'

export type SheetProps = {
  isOpen: boolean
  /**
   * Called by the close button, the backdrop, a drag down, the back action and Escape. A sheet that has to stay open
   * ignores it.
   */
  onClose: () => void
  /** Shows a title row with a close button. */
  title?: string
  subtitle?: string
  /** Replaces the title row; `title` is then only for screen readers. */
  header?: ReactNode
  /** Label of the close button, if "close" doesn't say enough. */
  closeLabel?: string
  /** Shows a back button beside the title, for sheets with several steps. */
  onBack?: () => void
  /** Beside the close button. */
  right?: ReactNode
  /** Stays in view under the content. */
  footer?: ReactNode
  /** Full height, even with little content. */
  isTall?: boolean
  /** A card with a margin on all sides: for decisions rather than forms. */
  isInset?: boolean
  /** False if the content scrolls by itself; a `List` in it also needs `isTall`. */
  canScroll?: boolean
  children: ReactNode
}

/** A bottom sheet that stays above the keyboard. */
export function Sheet({ isOpen, ...panel }: SheetProps) {
  return (
    <Layer isOpen={isOpen} onBack={panel.onClose}>
      <Panel {...panel} />
    </Layer>
  )
}

type PanelProps = Omit<SheetProps, 'isOpen'>

const SheetEnd = createContext(0)

/** Bottom padding for a list in a sheet, because its rows scroll down to the edge of the screen. */
export const useSheetInset = () => useContext(SheetEnd)

function Panel({
  onClose,
  title,
  subtitle,
  header,
  closeLabel,
  onBack,
  right,
  footer,
  isTall,
  isInset = false,
  canScroll = true,
  children,
}: PanelProps) {
  const { t } = useI18n()
  const styles = useStyles(createStyles)
  const isOpen = useLayerIsOpen()
  const window = useWindowDimensions()
  const insets = useInsets()
  const keyboard = useKeyboard()
  const { dragGesture, dragStyle } = useDragToClose(onClose)
  const scrolling = useFieldInView()

  const free = Math.max(window.height * (isInset ? 0.12 : 0.08), insets.top + 12)
  const lowest = keyboard.isShown ? 16 : Math.max(insets.bottom, 16)
  const scrollsToEdge = !isInset && !footer
  return (
    <>
      <Backdrop
        onPress={onClose}
        label={title === undefined || header ? (closeLabel ?? t('common.close')) : undefined}
      />
      <Animated.View
        pointerEvents="box-none"
        style={[styles.screen, riseWithKeyboard, { paddingTop: free, paddingBottom: keyboard.height }]}
      >
        <Animated.View
          pointerEvents="box-none"
          style={[
            styles.slide,
            isTall && styles.tall,
            isInset && { paddingHorizontal: 12, paddingBottom: lowest },
            isOpen ? slideIn : slideOut,
          ]}
        >
          <Animated.View
            role="dialog"
            aria-label={title}
            style={[
              styles.panel,
              isInset ? styles.card : { paddingBottom: footer ? lowest : 0 },
              isTall && styles.tall,
              dragStyle,
            ]}
          >
            <GestureDetector gesture={dragGesture}>
              <View style={styles.top}>
                <Grabber />
                {header ??
                  (title !== undefined && (
                    <Header
                      title={title}
                      subtitle={subtitle}
                      onBack={onBack}
                      onClose={onClose}
                      closeLabel={closeLabel}
                      right={right}
                    />
                  ))}
              </View>
            </GestureDetector>
            {canScroll ? (
              <ScrollView
                scrollsToTop={false}
                {...scrolling}
                keyboardShouldPersistTaps="handled"
                style={styles.scroll}
                contentContainerStyle={[styles.content, scrollsToEdge && { paddingBottom: lowest + 12 }]}
              >
                {children}
              </ScrollView>
            ) : (
              <SheetEnd value={scrollsToEdge ? lowest : 0}>
                <View style={styles.own}>{children}</View>
              </SheetEnd>
            )}
            {footer && <View style={styles.footer}>{footer}</View>}
          </Animated.View>
        </Animated.View>
      </Animated.View>
    </>
  )
}

const createStyles = ({ colors, space, radius, shadow }: Theme) =>
  StyleSheet.create({
    screen: {
      flex: 1,
      justifyContent: 'flex-end',
      alignItems: 'center',
    },
    // The panel is as high as its content, and shrinks to the room above the keyboard.
    slide: { flexShrink: 1, width: '100%', maxWidth: 560 },
    tall: { flexGrow: 1 },
    panel: {
      flexShrink: 1,
      borderTopLeftRadius: radius.giant,
      borderTopRightRadius: radius.giant,
      backgroundColor: colors.surface,
      boxShadow: shadow.floating,
    },
    card: { paddingBottom: 16, borderRadius: radius.giant },
    top: { paddingTop: 10, paddingBottom: space.tiny, paddingHorizontal: space.huge - 4, gap: space.small },
    scroll: { flexShrink: 1 },
    content: { paddingHorizontal: space.huge - 4, paddingVertical: space.medium, gap: space.medium },
    own: { flexShrink: 1, flexGrow: 1 },
    footer: { paddingHorizontal: space.huge - 4, paddingTop: space.small },
  })
