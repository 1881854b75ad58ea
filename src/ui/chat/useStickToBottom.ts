import { type RefObject, useRef } from 'react'
import { type LayoutChangeEvent, type NativeScrollEvent, type NativeSyntheticEvent } from 'react-native'

import { type ListHandle } from '../page/List'

export type ScrollPlace = {
  /** Distance from the top of the content to the top of the viewport. */
  offset: number
  /** Height of the content. */
  content: number
  /** Height of the viewport. */
  view: number
}

/** About half a chat bubble: the newest message is still readable. */
const NEAR = 40

/**
 * Whether the reader is at the end of the chat. Only scrolling up leaves it: if new messages or the keyboard push the
 * end out of view, the list has to follow.
 */
export function isStillAtEnd(wasAtEnd: boolean, before: ScrollPlace, now: ScrollPlace): boolean {
  if (now.content - now.view - now.offset <= NEAR) return true
  return wasAtEnd && now.offset >= before.offset
}

/** Keeps a list scrolled to its end until the reader scrolls up. */
export function useStickToBottom<Row>(list: RefObject<ListHandle<Row> | null>, onReachEnd: () => void) {
  const isAtEnd = useRef(true)
  const place = useRef<ScrollPlace>({ offset: 0, content: 0, view: Infinity })
  /** Height of everything below the header. */
  const below = useRef(0)

  const note = (isNow: boolean, now: ScrollPlace) => {
    if (isNow && !isAtEnd.current) onReachEnd()
    isAtEnd.current = isNow
    place.current = now
  }
  const stay = () => {
    // Not FlashList's `scrollToEnd`: it may scroll to the last row first, and reaches the end a tick later.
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
        // 1 px of tolerance, because both heights are rounded.
        const isHeaderAlone = Math.abs(content - header - below.current) <= 1
        below.current = content - header
        const now = { ...place.current, content }
        // The reader has just expanded the header and is looking at it, so the list doesn't scroll.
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
