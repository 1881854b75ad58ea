import { type RefObject, useCallback, useEffect, useEffectEvent } from 'react'
import { type FlatList } from 'react-native'

/** For browsers without `scrollend`: time without a `scroll` event after which scrolling has ended. */
const REST_MS = 150
/** A shorter mouse movement is a click. */
const FLICK_PX = 20

/** Scrolls a row page by page. `onRest` gets the page at which the user's own scroll ends. */
export function usePagedScroll<Item>(
  list: RefObject<FlatList<Item> | null>,
  pageLength: number,
  onRest: (page: number) => void,
) {
  const onRested = useEffectEvent(onRest)

  useEffect(() => {
    const row = rowOf(list)
    const listening = new AbortController()
    const listen = <Type extends keyof HTMLElementEventMap>(
      type: Type,
      react: (event: HTMLElementEventMap[Type]) => void,
      options?: AddEventListenerOptions,
    ) => row.addEventListener(type, react, { signal: listening.signal, ...options })

    // Scroll snapping is only on while the user scrolls. Code may scroll to pages that aren't rendered yet: with
    // nothing to snap to there, the browser would stop on the way.
    const takeOver = () => {
      row.style.scrollSnapType = 'x mandatory'
    }
    listen('touchstart', takeOver, { passive: true })
    listen('wheel', takeOver, { passive: true })

    const rest = () => {
      if (row.style.scrollSnapType !== 'none') onRested(Math.round(row.scrollLeft / pageLength))
    }
    let timer: ReturnType<typeof setTimeout> | undefined
    const awaitRest = () => {
      clearTimeout(timer)
      timer = setTimeout(rest, REST_MS)
    }
    if ('onscrollend' in row) listen('scrollend', rest)
    else listen('scroll', awaitRest)

    // Browsers don't scroll by dragging with a mouse, so a drag to the side turns the page.
    let pressedAt = 0
    let hasFlicked = false
    listen('dragstart', event => event.preventDefault())
    listen('mousedown', ({ clientX }) => {
      pressedAt = clientX
      hasFlicked = false
    })
    listen('mouseup', ({ clientX }) => {
      const drawn = pressedAt - clientX
      hasFlicked = Math.abs(drawn) > FLICK_PX
      if (!hasFlicked) return
      takeOver()
      row.scrollBy({ left: Math.sign(drawn) * pageLength, behavior: 'smooth' })
    })
    listen('click', event => void (hasFlicked && event.stopPropagation()), { capture: true })

    return () => {
      listening.abort()
      clearTimeout(timer)
    }
  }, [list, pageLength])

  const goToPage = useCallback(
    (index: number, animated: boolean) => {
      rowOf(list).style.scrollSnapType = 'none'
      list.current?.scrollToIndex({ index, animated })
    },
    [list],
  )
  return { goToPage, scrollProps: {} }
}

const rowOf = <Item>(list: RefObject<FlatList<Item> | null>): HTMLElement => list.current?.getScrollableNode()
