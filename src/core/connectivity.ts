import { useEffect, useEffectEvent } from 'react'

const listeners = new Set<() => void>()
let isLost = false

/** Called after every call to the service. */
export function reportConnectivity(isReached: boolean) {
  const isBack = isLost && isReached
  isLost = !isReached
  if (isBack) for (const tell of [...listeners]) tell()
}

/** Runs the task as soon as the service can be reached again. Does nothing unless there is an outage. */
export function runWhenOnline(task: () => void) {
  if (!isLost) return
  const listener = () => {
    listeners.delete(listener)
    task()
  }
  listeners.add(listener)
}

/**
 * For visible data that couldn't be loaded: while `isAwaited`, calls `run` as soon as the service can be reached again.
 */
export function useOnReconnect(isAwaited: boolean, run: () => void) {
  const onReturn = useEffectEvent(run)
  useEffect(() => {
    if (!isAwaited) return
    const listener = () => onReturn()
    listeners.add(listener)
    return () => void listeners.delete(listener)
  }, [isAwaited])
}
