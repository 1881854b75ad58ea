import { useEffect, useLayoutEffect, useRef, useState } from 'react'
import { Platform, type View } from 'react-native'
import { Gesture } from 'react-native-gesture-handler'
import { useAnimatedStyle, useSharedValue, withSpring } from 'react-native-reanimated'
import { scheduleOnRN } from 'react-native-worklets'

export type Side = 'left' | 'right'

export const ACTION_WIDTH = 92
/** The card follows the finger at half its speed. */
const FRICTION = 2
/** Share of the speed at release that is added to the position. */
const TOSS = 0.05

const placeOf = { left: ACTION_WIDTH, right: -ACTION_WIDTH, closed: 0 }
const settle = { mass: 2, damping: 1000, stiffness: 700, overshootClamping: true }

/** Swipe gesture of a card. A new `id` closes the card, because the list reuses its rows. */
export function useSwipe(id: number | string, hasRight: boolean) {
  const [side, setSide] = useState<Side | 'closed'>('closed')
  const x = useSharedValue(0)
  const start = useSharedValue(0)
  const { frame, noteSwipe } = useNoClickAfterSwipe()
  useLayoutEffect(() => {
    x.set(0)
    setSide('closed')
  }, [id, x])

  const show = (next: Side | 'closed') => {
    x.set(withSpring(placeOf[next], settle))
    setSide(next)
  }
  const gesture = Gesture.Pan()
    .activeOffsetX([-10, 10])
    .failOffsetY([-10, 10])
    .onStart(() => {
      start.set(x.get())
      scheduleOnRN(noteSwipe)
    })
    .onUpdate(({ translationX }) => {
      const lowest = hasRight ? -Infinity : 0
      x.set(Math.min(ACTION_WIDTH, Math.max(lowest, start.get() + translationX / FRICTION)))
    })
    .onEnd(({ velocityX }) => {
      const end = x.get() + (TOSS * velocityX) / FRICTION
      scheduleOnRN(show, end > ACTION_WIDTH / 2 ? 'left' : end < -ACTION_WIDTH / 2 ? 'right' : 'closed')
    })

  return {
    frame,
    gesture,
    side,
    show,
    card: useAnimatedStyle(() => ({ transform: [{ translateX: x.get() }] })),
    // The buttons are hidden while the card is closed, because they would show around it when a press shrinks it.
    left: useAnimatedStyle(() => ({ opacity: x.get() > 0 ? 1 : 0 })),
    right: useAnimatedStyle(() => ({ opacity: x.get() < 0 ? 1 : 0 })),
  }
}

/** In browsers, releasing the mouse after a swipe would also click the card. */
function useNoClickAfterSwipe() {
  const frame = useRef<View>(null)
  const hasSwiped = useRef(false)
  useEffect(() => {
    if (Platform.OS !== 'web') return
    const element = frame.current as unknown as HTMLElement
    const listening = new AbortController()
    const options = { capture: true, signal: listening.signal }
    element.addEventListener('pointerdown', () => (hasSwiped.current = false), options)
    element.addEventListener('click', event => hasSwiped.current && event.stopPropagation(), options)
    return () => listening.abort()
  }, [])
  return { frame, noteSwipe: () => void (hasSwiped.current = true) }
}
