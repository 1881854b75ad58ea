import { type PropsWithChildren, type ReactNode, useLayoutEffect, useState } from 'react'
import { Platform, StyleSheet, View, type ViewProps, type ViewStyle } from 'react-native'
import Animated from 'react-native-reanimated'
import { FullWindowOverlay } from 'react-native-screens'

import { type DialogEntry, dropDialogs, useCurrentDialog } from '@/core/dialog'
import { useHasPassed } from '@/core/hooks'

import { Dialog } from './Dialog'
import { IsTopLayer, LayerIsOpen } from './Layer'
import { LAYER_MOTION_MS } from './layerMotion'
import { dropLayers, type LayerEntry, useLayerStore } from './layerStore'
import { InitialA11yFocusProvider } from './InitialA11yFocus'
import { useKeyboardFocus } from './useKeyboardFocus'
import { useBackHandler } from './useBackHandler'

/**
 * Draws the app, and above it the sheets, modals and dialogs that are open. Only the uppermost can be used and read.
 * It stands inside the navigation container, so that what is in a layer can navigate.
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

  // Without a view around them all: Android would let it take every touch of the page, also while they step aside.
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

/** What was above this app has nothing to do above the next one, as in the next test. */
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
      {!layer.isOpen && <Shield testID="shield" />}
      <Animated.View
        ref={frame}
        style={[styles.frame, layer.isOpen ? visible : goneAfterMotion]}
        pointerEvents={layer.isOpen ? 'auto' : 'none'}
        {...inertIf(!isTop)}
      >
        <IsTopLayer value={isTop}>
          <LayerIsOpen value={layer.isOpen}>
            <InitialA11yFocusProvider value={readFirst}>{layer.content}</InitialA11yFocusProvider>
          </LayerIsOpen>
        </IsTopLayer>
      </Animated.View>
      <Shield />
    </>
  )
}

/**
 * While a layer comes or goes: the second tap on what opened it must not answer its question or close it again, nor must
 * the second one on what closed it reach what lies below.
 */
function Shield({ testID }: { testID?: string }) {
  const [end] = useState(() => Date.now() + LAYER_MOTION_MS)
  // On phones a view that only has a place would be left out.
  return !useHasPassed(end) && <View testID={testID} collapsable={false} style={styles.shield} />
}

const visible = { opacity: 1 }
// Below the edge of the screen, a layer that waits for its page would still cast a shadow and blur what it covers.
const goneAfterMotion = {
  opacity: 0,
  transitionProperty: 'opacity',
  transitionDelay: LAYER_MOTION_MS,
  transitionDuration: 1,
} as const

/**
 * Pages that iOS presents as modals lie above the app's own root view; only a window of its own is above them. While all
 * layers in it wait for their pages, touches and VoiceOver have to reach what lies below.
 */
function AboveModals({ isInUse, children }: { isInUse: boolean; children: ReactNode[] }) {
  if (Platform.OS !== 'ios' || children.length === 0) return children
  const reading = { unstable_accessibilityContainerViewIsModal: isInUse }
  return <FullWindowOverlay {...reading}>{children}</FullWindowOverlay>
}

/** Takes a part of the screen away from screen readers, tests and the keyboard. */
export const inertIf = (isHidden: boolean) =>
  // On phones a view that hides nothing would be left out, and all that is in it moved out and in again: a map is drawn anew.
  (Platform.OS === 'web' ? { inert: isHidden } : { 'aria-hidden': isHidden, collapsable: false }) as ViewProps

const styles = StyleSheet.create({
  fill: { flex: 1 },
  // The second tap would mark words around it in a browser.
  shield: { ...StyleSheet.absoluteFill, userSelect: 'none' } as ViewStyle,
  frame: StyleSheet.absoluteFill,
})
