import { useEffect, useEffectEvent } from 'react'
import { Platform } from 'react-native'

import { onBackAction } from '@/platform/backAction'

/** While there is an `onBack`, the system's back action and the Escape key lead to it and to nothing else. */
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
    // On the way down: text fields keep their keys to themselves. Once, however often it is added.
    window.addEventListener('keydown', handleKey, true)
    return () => void escapes.delete(leave)
  }, [isOn])
}

const escapes = new Set<() => void>()

/** The newest way out is that of the uppermost layer or page. */
function handleKey(event: KeyboardEvent) {
  if (event.key === 'Escape' && !event.isComposing) [...escapes].at(-1)?.()
}
