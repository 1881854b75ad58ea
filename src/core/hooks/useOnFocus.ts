import { useEffect, useEffectEvent } from 'react'

import { useScreenFocus } from './useScreenFocus'

/** False once nobody wants the answer any more. Ask after every `await`. */
export type IsCurrent = () => boolean

/**
 * Runs each time the screen gains the focus, and again when `key` (the id or question that the work belongs to)
 * changes meanwhile. A function that the run returns is called when the focus or the key has gone.
 */
export function useOnFocus(run: (isCurrent: IsCurrent) => void | Promise<void> | (() => void), key?: unknown) {
  const isFocused = useScreenFocus()
  const onRun = useEffectEvent(run)
  useEffect(() => {
    if (!isFocused) return
    let isCurrent = true
    const leave = onRun(() => isCurrent)
    return () => {
      isCurrent = false
      if (typeof leave === 'function') leave()
    }
  }, [isFocused, key])
}
