/*
 * Listens for touches on the list's scrolling element and calls `onPull` once per gesture that
 * starts at the top and moves down far enough.
 */
import { type RefObject, useEffect, useEffectEvent } from 'react'
import { Platform } from 'react-native'

import { type ListHandle } from './List'

const FAR_ENOUGH = 70

/** Pull-to-refresh for browsers; on phones, the list has it built in. */
export function usePullToRefresh<Row>(list: RefObject<ListHandle<Row> | null>, onPull: () => void) {
  // Calls the latest `onPull`, so the listeners needn't be attached again at each render.
  const pull = useEffectEvent(onPull)
  useEffect(() => {
    if (Platform.OS !== 'web') return
    const scroller = list.current?.getScrollableNode() as HTMLElement
    // Otherwise the browser may reload the whole page.
    scroller.style.overscrollBehaviorY = 'contain'
    let start: number | undefined
    const begin = ({ touches }: TouchEvent) => {
      start = scroller.scrollTop <= 0 ? touches[0]?.clientY : undefined
    }
    const move = ({ touches }: TouchEvent) => {
      // With a start at 200, a move to 260 does nothing and one to 270 refreshes. Clearing `start`
      // then ignores the rest of the gesture.
      if (start === undefined || (touches[0]?.clientY ?? 0) - start < FAR_ENOUGH) return
      start = undefined
      pull()
    }
    const listening = new AbortController()
    const options = { passive: true, signal: listening.signal }
    scroller.addEventListener('touchstart', begin, options)
    scroller.addEventListener('touchmove', move, options)
    return () => listening.abort()
  }, [list])
}
