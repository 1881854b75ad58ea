import { type SyntheticEvent, useEffect, useState } from 'react'

/**
 * Browsers scroll the element under the pointer, so scrolling the page would turn every picker column on the way. The
 * mouse wheel only turns a column after a press or focus, until pointer or focus leave it. Touch always turns it.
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
    // `contain`: at its end, a column doesn't scroll the page.
    scrollStyle: (canTurn ? { overscrollBehavior: 'contain' } : { overflowY: 'hidden' }) as object,
  }
}
