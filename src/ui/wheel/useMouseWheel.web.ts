import { type SyntheticEvent, useEffect, useState } from 'react'

/**
 * Browsers scroll whatever lies under the mouse, so scrolling the page would turn each column on the way. The mouse wheel
 * turns a column only after a press or the focus, until mouse or focus go elsewhere. Touch turns it always.
 */
export function useMouseWheel() {
  const [held, setHeld] = useState<Element | null>(null)

  useEffect(() => {
    if (!held) return
    const listening = new AbortController()
    const release = ({ target }: Event) => {
      if (!held.contains(target as Node)) setHeld(null)
    }
    for (const type of ['pointermove', 'wheel', 'focusin']) {
      addEventListener(type, release, { capture: true, passive: true, signal: listening.signal })
    }
    return () => listening.abort()
  }, [held])

  const hold = ({ currentTarget }: SyntheticEvent<Element>) => setHeld(currentTarget)
  const canTurn = held !== null || !matchMedia('(hover: hover)').matches
  return {
    holdProps: { onFocus: hold, onPointerDown: hold } as object,
    // At its end a column that turns doesn't scroll the page on.
    scrollStyle: (canTurn ? { overscrollBehavior: 'contain' } : { overflowY: 'hidden' }) as object,
  }
}
