import { useEffect, useEffectEvent } from 'react'

import { useScreenFocus } from './useScreenFocus'

/** False once the response isn't needed any more. Check after every `await`. */
export type IsCurrent = () => boolean

/**
 * Calls `run` each time the screen gains focus, and again when `key` (the id or query that the work belongs to)
 * changes. `run` may return a cleanup function, as in `useEffect`.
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
