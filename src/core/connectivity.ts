import { useEffect, useEffectEvent } from 'react'

const listeners = new Set<() => void>()
let isLost = false

/** Every call to the service tells how it went. */
export function reportConnectivity(isReached: boolean) {
  const isBack = isLost && isReached
  isLost = !isReached
  if (isBack) for (const tell of [...listeners]) tell()
}

/** During an outage: runs the task as soon as the service answers again. */
export function runWhenOnline(task: () => void) {
  if (!isLost) return
  const listener = () => {
    listeners.delete(listener)
    task()
  }
  listeners.add(listener)
}

/** For what is on the screen and couldn't be loaded: `run` tries again as soon as the service answers anybody. */
export function useOnReconnect(isAwaited: boolean, run: () => void) {
  const onReturn = useEffectEvent(run)
  useEffect(() => {
    if (!isAwaited) return
    const listener = () => onReturn()
    listeners.add(listener)
    return () => void listeners.delete(listener)
  }, [isAwaited])
}
