import { useCallback, useEffect, useRef } from 'react'
import { Platform, TextInput } from 'react-native'

import { readFrom } from '@/platform/announce'

import { type SetInitialA11yFocus } from './InitialA11yFocus'
import { LAYER_MOTION_MS } from './layerMotion'
import { type LayerEntry } from './layerStore'
import { useRestoreFocus } from './useRestoreFocus'

/**
 * In browsers, the topmost layer takes the focus. On phones, an opening layer closes the page's keyboard, which would
 * cover it, and a closing layer closes its own. Screen readers on phones start with the view given to `readFirst`.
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
    // After the animation, because screen readers use the view's position at the time of the call.
    const timer = setTimeout(() => first.current && readFrom(first.current), LAYER_MOTION_MS)
    return () => {
      clearTimeout(timer)
      releaseKeyboard(true)
    }
  }, [isOpen, keepsKeyboard, frame])
  return { frame, readFirst }
}
