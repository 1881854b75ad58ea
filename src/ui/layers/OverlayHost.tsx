import { type PropsWithChildren, type ReactNode, useLayoutEffect, useState } from 'react'
import { Platform, StyleSheet, View, type ViewProps, type ViewStyle } from 'react-native'
import Animated from 'react-native-reanimated'
import { FullWindowOverlay } from 'react-native-screens'

import { type DialogEntry, dropDialogs, useCurrentDialog } from '@/core/dialog'
import { useHasPassed } from '@/core/hooks'

import { Dialog } from './Dialog'
import { InitialA11yFocusProvider } from './InitialA11yFocus'
import { IsTopLayer, LayerIsOpen } from './Layer'
import { LAYER_MOTION_MS } from './layerMotion'
import { dropLayers, type LayerEntry, useLayerStore } from './layerStore'
import { useBackHandler } from './useBackHandler'
import { useKeyboardFocus } from './useKeyboardFocus'

/**
 * Renders the app, and the open sheets, modals and dialogs above it. Only the topmost layer can be used and read. The
 * host has to be inside the navigation container, because layers navigate.
 */
export function OverlayHost({ children }: PropsWithChildren) {
  const layers = useLayerStore(state => state.layers)
  const dialog = useCurrentDialog()
  const inApp = layers.filter(layer => !layer.isAboveModals)
  const above = layers.filter(layer => layer.isAboveModals)
  if (dialog) above.push(layerOf(dialog))
  const top = [...inApp, ...above].findLast(layer => layer.isOpen)
  useBackHandler(top?.onBack)
  useLayoutEffect(() => dropEverything, [])

  // No common wrapper view: on Android it would take all touches meant for the page, even while the layers are hidden.
  const draw = (entries: readonly LayerEntry[]) =>
    entries.map(layer => <Frame key={layer.id} layer={layer} isTop={layer === top} />)
  return (
    <View style={styles.fill}>
      <View style={styles.fill} {...inertIf(top !== undefined)}>
        <IsTopLayer value={top === undefined}>{children}</IsTopLayer>
      </View>
      {draw(inApp)}
      <AboveModals isInUse={top !== undefined && above.includes(top)}>{draw(above)}</AboveModals>
    </View>
  )
}

/**
 * The stores of layers and dialogs are global: open ones would stay above the next app instance, such as the next
 * test's.
 */
function dropEverything() {
  dropLayers()
  dropDialogs()
}

const layerOf = (dialog: DialogEntry): LayerEntry => ({
  id: `dialog-${dialog.id}`,
  isOpen: true,
  isAboveModals: true,
  onBack: dialog.dismiss,
  content: <Dialog {...dialog} />,
})

function Frame({ layer, isTop }: { layer: LayerEntry; isTop: boolean }) {
  const { frame, readFirst } = useKeyboardFocus(layer, isTop)
  return (
    <>
      {!layer.isOpen && <TouchBlocker testID="shield" />}
      <Animated.View
        ref={frame}
        style={[styles.frame, layer.isOpen ? visible : hiddenAfterAnimation]}
        pointerEvents={layer.isOpen ? 'auto' : 'none'}
        {...inertIf(!isTop)}
      >
        <IsTopLayer value={isTop}>
          <LayerIsOpen value={layer.isOpen}>
            <InitialA11yFocusProvider value={readFirst}>{layer.content}</InitialA11yFocusProvider>
          </LayerIsOpen>
        </IsTopLayer>
      </Animated.View>
      <TouchBlocker />
    </>
  )
}

/**
 * Blocks touches while a layer opens or closes. Otherwise the second tap of a double tap would press a button of the
 * new layer, or of the page below the closed one.
 */
function TouchBlocker({ testID }: { testID?: string }) {
  const [end] = useState(() => Date.now() + LAYER_MOTION_MS)
  // `collapsable={false}`, because React Native removes views that only affect layout.
  return !useHasPassed(end) && <View testID={testID} collapsable={false} style={styles.shield} />
}

const visible = { opacity: 1 }
// Hidden layers are also transparent: below the edge of the screen they would still cast a shadow and blur the page.
const hiddenAfterAnimation = {
  opacity: 0,
  transitionProperty: 'opacity',
  transitionDelay: LAYER_MOTION_MS,
  transitionDuration: 1,
} as const

/**
 * iOS presents modal pages above the app's root view, so layers above them need a window of their own. While all layers
 * in that window are hidden, touches and VoiceOver have to reach the page below.
 */
function AboveModals({ isInUse, children }: { isInUse: boolean; children: ReactNode[] }) {
  if (Platform.OS !== 'ios' || children.length === 0) return children
  const reading = { unstable_accessibilityContainerViewIsModal: isInUse }
  return <FullWindowOverlay {...reading}>{children}</FullWindowOverlay>
}

/** Hides a part of the screen from screen readers, tests and the keyboard. */
export const inertIf = (isHidden: boolean) =>
  // `collapsable={false}`: React Native would remove the view whenever it hides nothing, and recreate the native views
  // in it. A map would load again.
  (Platform.OS === 'web' ? { inert: isHidden } : { 'aria-hidden': isHidden, collapsable: false }) as ViewProps

const styles = StyleSheet.create({
  fill: { flex: 1 },
  // In browsers, the second tap would select the text around it.
  shield: { ...StyleSheet.absoluteFill, userSelect: 'none' } as ViewStyle,
  frame: StyleSheet.absoluteFill,
})
