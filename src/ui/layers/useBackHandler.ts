import { useEffect, useEffectEvent } from 'react'
import { Platform } from 'react-native'

import { onBackAction } from '@/platform/backAction'

/** While `onBack` is set, only this handler gets the system's back action and the Escape key. */
export function useBackHandler(onBack: (() => void) | undefined) {
  const isOn = onBack !== undefined
  const goBack = useEffectEvent(() => onBack?.())
  useEffect(() => {
    if (!isOn) return
    return onBackAction(() => {
      goBack()
      return true
    })
  }, [isOn])
  useEffect(() => {
    if (!isOn || Platform.OS !== 'web') return
    const leave = () => goBack()
    escapes.add(leave)
    // In the capture phase, because text fields stop the event. Adding the same listener twice has no effect.
    window.addEventListener('keydown', handleKey, true)
    return () => void escapes.delete(leave)
  }, [isOn])
}

const escapes = new Set<() => void>()

/** The newest handler is that of the topmost layer or page. */
function handleKey(event: KeyboardEvent) {
  if (event.key === 'Escape' && !event.isComposing) [...escapes].at(-1)?.()
}
