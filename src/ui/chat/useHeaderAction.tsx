import { createContext, type ReactNode, type RefObject, useContext, useRef, useState } from 'react'
import { Platform, View } from 'react-native'

import { type ListHandle } from '../page/List'

const CalledContext = createContext<RefObject<View | null> | undefined>(undefined)

/** What the header calls for: the call goes once this is in view, not with the first strip of the header. */
export const ChatHeaderAction = ({ children }: { children: ReactNode }) => (
  <View ref={useContext(CalledContext)}>{children}</View>
)

/** Whether the reader has gone past what waits in the header, and the way back there. */
export function useHeaderAction<Row>(list: RefObject<ListHandle<Row> | null>, isAtEnd: RefObject<boolean>) {
  const header = useRef<View>(null)
  const called = useRef<View>(null)
  const offset = useRef(0)
  const height = useRef<number>(undefined)
  const [isAway, setIsAway] = useState(false)

  /** Both lie in what scrolls, so the place is right in the middle of a movement, too. */
  const findCalled = (then: (top: number, height: number) => void) =>
    called.current?.measureLayout(header.current!, (_x, top, _width, height) => then(top, height))
  const look = () => {
    if (called.current) findCalled((top, height) => setIsAway(offset.current > top + height / 2))
    else setIsAway(offset.current > (list.current?.getFirstItemOffset() ?? Infinity))
  }
  /** On phones the list makes up for rows alone: a header that grows would push down what is being read. */
  const keepPlace = () => {
    const now = list.current?.getFirstItemOffset() ?? 0
    const growth = now - (height.current ?? now)
    height.current = now
    if (growth === 0 || isAtEnd.current || offset.current < now || Platform.OS === 'web') return
    list.current?.scrollToOffset({ offset: offset.current + growth, animated: false })
  }
  return {
    isAway,
    headerHeight: () => header.current?.offsetHeight ?? 0,
    noteSize: () => {
      keepPlace()
      look()
    },
    noteOffset: (y: number) => {
      offset.current = y
      look()
    },
    goThere: () => {
      if (called.current)
        findCalled(top => list.current?.scrollToOffset({ offset: Math.max(0, top - MARGIN), animated: true }))
      else list.current?.scrollToTop({ animated: true })
    },
    wrap: (content: ReactNode) => (
      <CalledContext value={called}>
        <View ref={header}>{content}</View>
      </CalledContext>
    ),
  }
}

/** Above what was called for, so that it doesn't stick to the edge. */
const MARGIN = 60
