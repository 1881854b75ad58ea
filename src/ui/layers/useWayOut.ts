import { useEffect, useEffectEvent } from 'react'
import { Platform } from 'react-native'

import { onBackAction } from '@/platform/backAction'

/** While there is an `onBack`, the system's back action and the Escape key lead to it and to nothing else. */
export function useWayOut(onBack: (() => void) | undefined) {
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
    const handleKey = (event: KeyboardEvent) => {
      if (event.key === 'Escape' && !event.isComposing) goBack()
    }
    // On the way down: text fields keep their keys to themselves.
    window.addEventListener('keydown', handleKey, true)
    return () => window.removeEventListener('keydown', handleKey, true)
  }, [isOn])
}
