import { useEffect, useState } from 'react'

import { type TickerMessage } from './messages'
import { useTabBarTickerStore } from './tickerStore'

export const OPENING_MS = 680
export const CLOSING_MS = 620

/** "parked" is out of sight, at the left; "closing" leaves to the right. */
export type TickerPhase = 'parked' | 'opening' | 'scrolling' | 'closing'

/**
 * Shows one message after the other. Timers drive the phases, so that an interrupted animation can't block the next
 * message.
 */
export function useTickerStrip() {
  const [message, setMessage] = useState<TickerMessage | null>(null)
  const [phase, setPhase] = useState<TickerPhase>('parked')
  const hasNews = useTabBarTickerStore(({ pending }) => pending.length > 0)
  const hasHints = useTabBarTickerStore(({ counts }) => counts !== null)

  useEffect(() => {
    if (phase !== 'parked') return
    let timer: ReturnType<typeof setTimeout> | undefined
    const showNext = () => {
      const next = useTabBarTickerStore.getState().consumeNext()
      if (next) {
        setMessage(next)
        setPhase('opening')
      } else if (hasHints) timer = setTimeout(showNext, msToNextHint())
    }
    showNext()
    return () => clearTimeout(timer)
  }, [phase, hasNews, hasHints])

  useEffect(() => {
    if (phase !== 'opening' && phase !== 'closing') return
    const end = () => {
      if (phase === 'opening') return setPhase('scrolling')
      if (message?.priority === 'info') useTabBarTickerStore.getState().markInfoCycleDone()
      setMessage(null)
      setPhase('parked')
    }
    const timer = setTimeout(end, phase === 'opening' ? OPENING_MS : CLOSING_MS)
    return () => clearTimeout(timer)
  }, [phase, message])

  return { message, phase, close: () => setPhase('closing') }
}

const msToNextHint = () => Math.max(800, useTabBarTickerStore.getState().nextInfoAt - Date.now())
