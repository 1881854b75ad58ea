import { useEffect, useRef } from 'react'
import { Platform, TextInput, type View } from 'react-native'

import { type LayerEntry } from './layerStore'

/**
 * In a browser, takes the focus into the layer while it is open, and then back to where it was. On a phone, the text
 * field in use lets go of the keyboard, which would cover the layer, and one in the layer does so when that leaves or
 * steps aside.
 */
export function useKeyboardFocus({ isOpen, keepsKeyboard = false }: LayerEntry) {
  const ref = useRef<View>(null)
  useEffect(() => {
    if (!isOpen) return
    if (Platform.OS === 'web') return moveFocus(ref.current as unknown as HTMLElement)
    const releaseKeyboard = (isOfLayer: boolean) => {
      const field = TextInput.State.currentlyFocusedInput()
      if (field && ref.current?.contains(field) === isOfLayer) field.blur()
    }
    if (!keepsKeyboard) releaseKeyboard(false)
    return () => releaseKeyboard(true)
  }, [isOpen, keepsKeyboard])
  return ref
}

function moveFocus(layer: HTMLElement) {
  const before = document.activeElement
  if (!layer.contains(before)) layer.focus({ preventScroll: true })
  return () => {
    const now = document.activeElement
    // The page that has taken the layer's place may have put it into a field of its own.
    const isLost = now === document.body || layer.contains(now)
    // Not into a text field: phones would bring up their keyboard.
    if (isLost && before instanceof HTMLElement && !before.matches('input, textarea')) {
      before.focus({ preventScroll: true })
    }
  }
}
