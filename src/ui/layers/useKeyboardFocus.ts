import { useEffect, useRef } from 'react'
import { Platform, type View } from 'react-native'

/** In a browser, takes the focus into the layer while it is open, and then back to where it was. */
export function useKeyboardFocus(isOpen: boolean) {
  const ref = useRef<View>(null)
  useEffect(() => {
    if (Platform.OS !== 'web' || !isOpen) return
    const layer = ref.current as unknown as HTMLElement
    const before = document.activeElement
    if (!layer.contains(before)) layer.focus({ preventScroll: true })
    return () => {
      // Not into a text field: phones would bring up their keyboard.
      if (before instanceof HTMLElement && !before.matches('input, textarea')) before.focus({ preventScroll: true })
    }
  }, [isOpen])
  return ref
}
