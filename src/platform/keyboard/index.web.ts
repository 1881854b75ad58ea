import { useSyncExternalStore } from 'react'

import { type Keyboard, type UseKeyboard } from './types'

export type * from './types'

const hidden: Keyboard = { isShown: false, height: 0 }

// Smaller differences are the browser's own bars coming and going.
const MIN_HEIGHT = 120

let last = hidden

/** Browsers tell no keyboard: it is what the visible part of the page lacks, apart from zooming. */
function measure(): Keyboard {
  const visible = window.visualViewport
  const height = visible ? Math.round(window.innerHeight - visible.height * visible.scale) : 0
  const keyboard = height < MIN_HEIGHT ? hidden : { isShown: true, height }
  // React asks again and again, and must get the same object for the same keyboard.
  if (keyboard.height !== last.height) last = keyboard
  return last
}

function subscribe(listener: () => void) {
  window.visualViewport?.addEventListener('resize', listener)
  return () => window.visualViewport?.removeEventListener('resize', listener)
}

export const useKeyboard: UseKeyboard = () => useSyncExternalStore(subscribe, measure)
