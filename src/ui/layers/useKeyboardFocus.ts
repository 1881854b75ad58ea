import { useCallback, useEffect, useRef } from 'react'
import { Platform, TextInput } from 'react-native'

import { readFrom } from '@/platform/announce'

import { LAYER_MOTION_MS } from './layerMotion'
import { type LayerEntry } from './layerStore'
import { type SetInitialA11yFocus } from './InitialA11yFocus'
import { useRestoreFocus } from './useRestoreFocus'

/**
 * In a browser, a layer takes the focus while it is the uppermost. On a phone, the text field in use lets go of the
 * keyboard, which would cover the layer, and one in the layer does so when that leaves or steps aside; a screen reader
 * begins with what is in `readFirst`.
 */
export function useKeyboardFocus({ isOpen, keepsKeyboard = false }: LayerEntry, isTop: boolean) {
  const frame = useRestoreFocus(isTop)
  const first = useRef<Parameters<SetInitialA11yFocus>[0]>(null)
  const readFirst = useCallback<SetInitialA11yFocus>(view => {
    if (first.current) return
    first.current = view
    return () => void (first.current = null)
  }, [])
  useEffect(() => {
    if (!isOpen || Platform.OS === 'web') return
    const releaseKeyboard = (isOfLayer: boolean) => {
      const field = TextInput.State.currentlyFocusedInput()
      if (field && frame.current?.contains(field) === isOfLayer) field.blur()
    }
    if (!keepsKeyboard) releaseKeyboard(false)
    // It looks for the view where that is when it's told.
    const timer = setTimeout(() => first.current && readFrom(first.current), LAYER_MOTION_MS)
    return () => {
      clearTimeout(timer)
      releaseKeyboard(true)
    }
  }, [isOpen, keepsKeyboard, frame])
  return { frame, readFirst }
}
