import { type PointerEvent, type SyntheticEvent, useEffect, useState } from 'react'

/** Movement in px per event that the finger on the mouse wheel may cause. */
const JITTER = 3

/**
 * Browsers scroll the element under the pointer, so scrolling the page would turn every picker column on the way. The
 * mouse wheel only turns a column after a press or focus, until pointer or focus leave it. Touch always turns it.
 *
 * A column with a hint needs no press, only a mouse that has moved over it, even if a slight turn has already removed the
 * hint. If scrolling the page has brought the column under a resting mouse, the wheel goes on scrolling the page.
 */
export function useMouseWheel(hasHint: boolean, onTurn: () => void) {
  const [held, setHeld] = useState<Element | null>(null)
  // Tablets may have a mouse beside their touch screen.
  const [isMouse, setIsMouse] = useState(() => matchMedia('(hover: hover)').matches)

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
  const holdForHint = (event: PointerEvent<Element>) => {
    if (hasHint && Math.hypot(event.movementX, event.movementY) > JITTER) hold(event)
  }
  const notePointer = ({ pointerType }: PointerEvent) => setIsMouse(pointerType === 'mouse')
  const canTurn = held !== null || !isMouse
  return {
    holdProps: {
      onFocus: hold,
      onPointerDown: hold,
      onPointerEnter: notePointer,
      onPointerMove: holdForHint,
      onWheel: held ? onTurn : undefined,
    } as object,
    // `contain`: at its end, a column doesn't scroll the page.
    scrollStyle: (canTurn ? { overscrollBehavior: 'contain' } : { overflowY: 'hidden' }) as object,
  }
}
