import { useCallback, useEffect, useEffectEvent, useRef } from 'react'

import { appState } from '@/platform/appState'

import { type IsCurrent } from './useOnFocus'
import { useScreenFocus } from './useScreenFocus'

/** A run that takes longer counts as lost, so that one request without an answer doesn't end the polling. */
const LOST_AFTER_MS = 15_000

export type PollingOptions = {
  everyMs: number
  /** "focused": while the screen has the focus; "active": while the app is in the foreground. */
  during?: 'mounted' | 'focused' | 'active'
  /** False: the first run comes after the first interval. */
  atOnce?: boolean
  enabled?: boolean
  /** The id or question that the runs belong to. When it changes, the polling begins anew. */
  key?: unknown
}

/**
 * Runs again and again, one run at a time. The answer starts a run now; an older one that is still under way is then
 * no longer current.
 */
export function usePolling(
  run: (isCurrent: IsCurrent) => void | Promise<void>,
  { everyMs, during = 'mounted', atOnce = true, enabled = true, key }: PollingOptions,
): () => void {
  const isFocused = useScreenFocus()
  const isOn = enabled && (during !== 'focused' || isFocused)
  const onlyWhenActive = during === 'active'
  const onRun = useEffectEvent(run)
  const firstRunAtOnce = useEffectEvent(() => atOnce)
  const runNow = useRef(() => {})

  useEffect(() => {
    if (!isOn) return
    let latest = 0
    let busySince: number | undefined

    const start = async () => {
      const mine = ++latest
      busySince = Date.now()
      try {
        await onRun(() => latest === mine)
      } finally {
        if (latest === mine) busySince = undefined
      }
    }
    const tick = () => {
      const isBusy = busySince !== undefined && Date.now() - busySince < LOST_AFTER_MS
      if (!isBusy && !(onlyWhenActive && appState.current() !== 'active')) void start()
    }

    runNow.current = () => void start()
    if (firstRunAtOnce()) tick()
    const timer = setInterval(tick, everyMs)
    return () => {
      latest++
      runNow.current = () => {}
      clearInterval(timer)
    }
  }, [isOn, onlyWhenActive, everyMs, key])

  return useCallback(() => runNow.current(), [])
}
