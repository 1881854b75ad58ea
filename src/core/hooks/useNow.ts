import { useEffect, useState, useSyncExternalStore } from 'react'

import { appState } from '@/platform/appState'

import { useScreenFocus } from './useScreenFocus'

const TICK_MS = 1000

const listeners = new Set<() => void>()
let timer: ReturnType<typeof setInterval> | undefined
let now = 0

function readNow() {
  // The timer stops while there are no subscribers.
  if (listeners.size === 0 && Math.abs(Date.now() - now) >= TICK_MS) now = Date.now()
  return now
}

function subscribe(listener: () => void) {
  readNow()
  listeners.add(listener)
  timer ??= setInterval(() => {
    now = Date.now()
    listeners.forEach(tell => tell())
  }, TICK_MS)
  return () => {
    listeners.delete(listener)
    if (listeners.size > 0) return
    clearInterval(timer)
    timer = undefined
  }
}

const noTicks = () => () => {}

/** The current time, updated every second while the screen has focus. All countdowns share one timer. */
export function useNow(): number {
  const isFocused = useScreenFocus()
  return useSyncExternalStore(isFocused ? subscribe : noTicks, readNow)
}

/** `setTimeout` overflows with a longer delay, and fires at once. */
const MAX_TIMEOUT_MS = 24 * 24 * 60 * 60 * 1000

/** Whether the moment (in ms) has passed. Re-renders the component exactly then. */
export function useHasPassed(moment: number | null): boolean {
  const [checkedAt, setCheckedAt] = useState(Date.now)
  const hasPassed = moment !== null && moment <= checkedAt
  useEffect(() => {
    if (moment === null || hasPassed) return
    const check = () => setCheckedAt(Date.now())
    const timer = setTimeout(check, Math.min(Math.max(0, moment - Date.now()), MAX_TIMEOUT_MS))
    // Android pauses timers while the phone sleeps.
    const stop = appState.onChange(status => {
      if (status === 'active') check()
    })
    return () => {
      clearTimeout(timer)
      stop()
    }
  }, [moment, hasPassed, checkedAt])
  return hasPassed
}
