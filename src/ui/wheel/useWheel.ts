import { useEffect, useRef, useState } from 'react'
import { type NativeScrollEvent, type NativeSyntheticEvent, type ScrollView } from 'react-native'

/** Height of one option. */
export const ROW = 40
/** Options drawn above and below the middle; a fast wheel needs more than one sees. */
const AROUND = 14
/** Without a scroll event for so long, the wheel has come to rest. */
const REST_MS = 120

/** Turns the wheel to the option at `target`, and tells where the user has turned it. */
export function useWheel(target: number, onRest: (index: number) => void) {
  const wheel = useRef<ScrollView>(null)
  const [start] = useState({ x: 0, y: target * ROW })
  const [middle, setMiddle] = useState(target)
  const [rests, setRests] = useState(0)
  const offset = useRef(start.y)
  /** Where the code has sent the wheel; whatever else it rests at was the user's choice. */
  const goal = useRef(target)
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined)
  useEffect(() => () => clearTimeout(timer.current), [])

  // After every rest too: an option may stand askew, and the owner may have refused the choice.
  useEffect(() => {
    goal.current = target
    const y = target * ROW
    const way = Math.abs(offset.current - y)
    if (way >= 1) wheel.current?.scrollTo({ y, animated: way <= 3 * ROW })
  }, [target, rests])

  const handleScroll = ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => {
    // Browsers turn a wheel back to its start when its page is hidden.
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
    /** The first and the last option worth drawing. */
    drawn: [Math.max(0, middle - AROUND), middle + AROUND] as const,
    wheelProps: {
      ref: wheel,
      contentOffset: start,
      // Browsers take no offset to begin with.
      onLayout: () => wheel.current?.scrollTo({ y: goal.current * ROW, animated: false }),
      onScroll: handleScroll,
      scrollEventThrottle: 16,
      snapToInterval: ROW,
    },
  }
}
