import { useSyncExternalStore } from 'react'

import { type Keyboard, type UseKeyboard } from './types'

export type * from './types'

const hidden: Keyboard = { isShown: false, height: 0 }

// Smaller differences are the browser's own bars coming and going.
const MIN_HEIGHT = 120

let last = hidden

/** Browsers don't report the keyboard. Its height is that part of the page which isn't visible, apart from zooming. */
function measure(): Keyboard {
  const visible = window.visualViewport
  const height = visible ? Math.round(window.innerHeight - visible.height * visible.scale) : 0
  const keyboard = height < MIN_HEIGHT ? hidden : { isShown: true, height }
  // `useSyncExternalStore` needs the same object for the same keyboard.
  if (keyboard.height !== last.height) last = keyboard
  return last
}

function subscribe(listener: () => void) {
  window.visualViewport?.addEventListener('resize', listener)
  return () => window.visualViewport?.removeEventListener('resize', listener)
}

export const useKeyboard: UseKeyboard = () => useSyncExternalStore(subscribe, measure)
