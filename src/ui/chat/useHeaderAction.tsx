import { createContext, type ReactNode, type RefObject, useContext, useRef, useState } from 'react'
import { Platform, View } from 'react-native'

import { type ListHandle } from '../page/List'

const CalledContext = createContext<RefObject<View | null> | undefined>(undefined)

/**
 * Marks the part of a chat header that needs the reader's attention. The button that leads there stays until this part
 * is in view.
 */
export const ChatHeaderAction = ({ children }: { children: ReactNode }) => (
  <View ref={useContext(CalledContext)}>{children}</View>
)

/** Tells whether the reader has scrolled past the marked part of the header (`isAway`), and scrolls back to it. */
export function useHeaderAction<Row>(list: RefObject<ListHandle<Row> | null>, isAtEnd: RefObject<boolean>) {
  const header = useRef<View>(null)
  const called = useRef<View>(null)
  const offset = useRef(0)
  const height = useRef<number>(undefined)
  const [isAway, setIsAway] = useState(false)

  /** Relative to the header, because both scroll: the position is right even during a scroll. */
  const findCalled = (then: (top: number, height: number) => void) =>
    called.current?.measureLayout(header.current!, (_x, top, _width, height) => then(top, height))
  const look = () => {
    if (called.current) findCalled((top, height) => setIsAway(offset.current > top + height / 2))
    else setIsAway(offset.current > (list.current?.getFirstItemOffset() ?? Infinity))
  }
  /** On phones, FlashList compensates only for rows: a header that grows would push down what is being read. */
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

/** Space left above the marked part after scrolling to it. */
const MARGIN = 60
