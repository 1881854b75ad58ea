import { type BackListener, type OnBackAction } from './types'

export type * from './types'

const listeners = new Set<BackListener>()

const isOurEntry = (state: unknown) => (state as { isBackGuard?: boolean } | null)?.isBackGuard === true

/** Adds a history entry of our own: going back removes it first, and the page stays open. */
const guard = () => window.history.pushState({ isBackGuard: true }, '')

function handleHistoryMove(event: PopStateEvent) {
  if (isOurEntry(event.state)) return
  if ([...listeners].reverse().some(listener => listener())) guard()
  else window.history.back()
}

export const onBackAction: OnBackAction = listener => {
  if (!isOurEntry(window.history.state)) guard()
  window.addEventListener('popstate', handleHistoryMove)
  listeners.add(listener)
  return () => void listeners.delete(listener)
}
