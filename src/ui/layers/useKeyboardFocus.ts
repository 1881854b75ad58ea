import { useEffect, useRef } from 'react'
import { Platform, TextInput, type View } from 'react-native'

/**
 * In a browser, takes the focus into the layer while it is open, and then back to where it was. On a phone, a text field
 * in the layer lets go of the keyboard when the layer leaves or steps aside.
 */
export function useKeyboardFocus(isOpen: boolean) {
  const ref = useRef<View>(null)
  useEffect(() => {
    if (!isOpen) return
    return Platform.OS === 'web' ? moveFocus(ref.current as unknown as HTMLElement) : () => releaseKeyboard(ref.current)
  }, [isOpen])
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

function releaseKeyboard(layer: View | null) {
  const field = TextInput.State.currentlyFocusedInput()
  if (field && layer?.contains(field)) field.blur()
}
