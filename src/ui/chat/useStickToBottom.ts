import { type RefObject, useRef } from 'react'
import { type LayoutChangeEvent, type NativeScrollEvent, type NativeSyntheticEvent } from 'react-native'

import { type ListHandle } from '../page/List'

/** Where a scrolling list stands. */
export type ScrollPlace = {
  /** From its top to the upper edge of what is seen. */
  offset: number
  /** Height of all that scrolls. */
  content: number
  /** Height of what is seen. */
  view: number
}

/** Half a bubble: whoever is that near still reads the newest message. */
const NEAR = 40

/**
 * Whether the reader is at the end. Only moving up leaves it: when the list grows or the keyboard takes half of the
 * screen, the end moves away from the reader, and the list is to follow it.
 */
export function isStillAtEnd(wasAtEnd: boolean, before: ScrollPlace, now: ScrollPlace): boolean {
  if (now.content - now.view - now.offset <= NEAR) return true
  return wasAtEnd && now.offset >= before.offset
}

/** Keeps a list at its end for as long as the reader is there. */
export function useStickToBottom<Row>(list: RefObject<ListHandle<Row> | null>, onReachEnd: () => void) {
  const isAtEnd = useRef(true)
  const place = useRef<ScrollPlace>({ offset: 0, content: 0, view: Infinity })
  /** Height of what comes after the header. */
  const below = useRef(0)

  const note = (isNow: boolean, now: ScrollPlace) => {
    if (isNow && !isAtEnd.current) onReachEnd()
    isAtEnd.current = isNow
    place.current = now
  }
  const stay = () => {
    // The list's own way would first look for the last row, which is there already.
    if (isAtEnd.current) list.current?.getNativeScrollRef()?.scrollToEnd({ animated: false })
  }
  return {
    isAtEnd,
    followProps: {
      onScroll: ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => {
        const { contentOffset, contentSize, layoutMeasurement } = nativeEvent
        const now = { offset: contentOffset.y, content: contentSize.height, view: layoutMeasurement.height }
        note(isStillAtEnd(isAtEnd.current, place.current, now), now)
      },
      onContentSizeChange: (content: number, header: number) => {
        // Both are rounded.
        const isHeaderAlone = Math.abs(content - header - below.current) <= 1
        below.current = content - header
        const now = { ...place.current, content }
        // Whoever opens something in the header looks at it, and is about to press what it says.
        if (isHeaderAlone && now.offset < header) note(isStillAtEnd(false, place.current, now), now)
        else stay()
      },
      onLayout: ({ nativeEvent }: LayoutChangeEvent) => {
        place.current = { ...place.current, view: nativeEvent.layout.height }
        stay()
      },
    },
  }
}
