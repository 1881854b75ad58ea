import { useEffect, useEffectEvent } from 'react'

const listeners = new Set<() => void>()
let isLost = false

/** Every call to the service tells how it went. */
export function noteConnection(isReached: boolean) {
  const isBack = isLost && isReached
  isLost = !isReached
  if (isBack) for (const tell of [...listeners]) tell()
}

/** `listener` hears of it when the service answers again after it couldn't be reached. */
export function onConnectionReturn(listener: () => void): () => void {
  listeners.add(listener)
  return () => void listeners.delete(listener)
}

/** For what is on the screen and couldn't be loaded: `run` tries again as soon as the service answers anybody. */
export function useConnectionReturn(isAwaited: boolean, run: () => void) {
  const onReturn = useEffectEvent(run)
  useEffect(() => {
    if (!isAwaited) return
    return onConnectionReturn(() => onReturn())
  }, [isAwaited])
}
