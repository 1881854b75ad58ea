import { useEffect, useRef, useState } from 'react'
import { type NativeScrollEvent, type NativeSyntheticEvent, type ScrollView } from 'react-native'

/** Height of one option. */
export const ROW = 40
/** Options rendered above and below the middle: more than are visible, for fast scrolling. */
const AROUND = 14
/** Time without a scroll event after which the wheel counts as stopped. */
const REST_MS = 120

/** Scrolls the wheel to the option at `target`. `onRest` gets the option that the user has scrolled to. */
export function useWheel(target: number, onRest: (index: number) => void) {
  const wheel = useRef<ScrollView>(null)
  const [start] = useState({ x: 0, y: target * ROW })
  const [middle, setMiddle] = useState(target)
  const [rests, setRests] = useState(0)
  const offset = useRef(start.y)
  /** Option that the code has scrolled to. If the wheel stops at another one, the user has chosen it. */
  const goal = useRef(target)
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined)
  useEffect(() => () => clearTimeout(timer.current), [])

  // Also after every stop: the wheel may stand between two options, or the parent may have rejected the choice.
  useEffect(() => {
    goal.current = target
    const y = target * ROW
    const way = Math.abs(offset.current - y)
    if (way >= 1) wheel.current?.scrollTo({ y, animated: way <= 3 * ROW })
  }, [target, rests])

  const handleScroll = ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => {
    // Browsers reset the scroll position when the page is hidden.
    if (nativeEvent.layoutMeasurement.height === 0) return
    offset.current = nativeEvent.contentOffset.y
    const index = Math.round(offset.current / ROW)
    if (Math.abs(index - middle) > AROUND / 3) setMiddle(index)
    clearTimeout(timer.current)
    timer.current = setTimeout(() => {
      if (index !== goal.current) onRest(index)
      setRests(count => count + 1)
    }, REST_MS)
  }
  return {
    /** Indexes of the first and the last option to render. */
    drawn: [Math.max(0, middle - AROUND), middle + AROUND] as const,
    wheelProps: {
      ref: wheel,
      contentOffset: start,
      // `contentOffset` doesn't work in browsers.
      onLayout: () => wheel.current?.scrollTo({ y: goal.current * ROW, animated: false }),
      onScroll: handleScroll,
      scrollEventThrottle: 16,
      snapToInterval: ROW,
    },
  }
}
