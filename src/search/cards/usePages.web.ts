import { type RefObject, useEffect, useEffectEvent } from 'react'
import { type FlatList } from 'react-native'

/** For browsers that don't tell when a scroll has ended: without a scroll event for so long, it has. */
const REST_MS = 150
/** A mouse that moves less is only clicking. */
const FLICK_PX = 20

/** Tells on which page a row comes to rest after the user has moved it. Scrolls that code has started stay silent. */
export function usePages<Item>(
  list: RefObject<FlatList<Item> | null>,
  pageLength: number,
  onRest: (page: number) => void,
) {
  const onRested = useEffectEvent(onRest)

  useEffect(() => {
    const row: HTMLElement = list.current?.getScrollableNode()
    const listening = new AbortController()
    const listen = <Type extends keyof HTMLElementEventMap>(
      type: Type,
      react: (event: HTMLElementEventMap[Type]) => void,
      options?: AddEventListenerOptions,
    ) => row.addEventListener(type, react, { signal: listening.signal, ...options })

    let isTouched = false
    let isByHand = false
    const touch = (isDown: boolean) => () => {
      isTouched = isDown
    }
    listen('touchstart', touch(true), { passive: true })
    listen('touchend', touch(false))
    listen('touchcancel', touch(false))
    listen('wheel', () => void (isByHand = true), { passive: true })
    listen('scroll', () => void (isByHand ||= isTouched))

    const rest = () => {
      if (isByHand) onRested(Math.round(row.scrollLeft / pageLength))
      isByHand = false
    }
    let timer: ReturnType<typeof setTimeout> | undefined
    const awaitRest = () => {
      clearTimeout(timer)
      timer = setTimeout(() => (isTouched ? awaitRest() : rest()), REST_MS)
    }
    if ('onscrollend' in row) listen('scrollend', rest)
    else listen('scroll', awaitRest)

    // Browsers don't let a mouse swipe, so it turns a page when it is drawn aside.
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
      isByHand = true
      row.scrollBy({ left: Math.sign(drawn) * pageLength, behavior: 'smooth' })
    })
    listen('click', event => void (hasFlicked && event.stopPropagation()), { capture: true })

    return () => {
      listening.abort()
      clearTimeout(timer)
    }
  }, [list, pageLength])

  return {}
}
