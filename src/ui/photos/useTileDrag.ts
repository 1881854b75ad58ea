import { useEffect } from 'react'
import { Gesture } from 'react-native-gesture-handler'
import { useAnimatedStyle, useSharedValue, withSpring } from 'react-native-reanimated'
import { scheduleOnRN } from 'react-native-worklets'

import { haptic } from '@/platform/haptics'

import { spring } from '../motion/spring'

export type TileDrag = {
  /** Position of the tile in the grid. */
  corner: { x: number; y: number }
  /** Whether the tile follows the finger instead. */
  isLifted: boolean
  onLift: () => void
  /** Gets the tile's corner while it is dragged. */
  onHover: (x: number, y: number) => void
  onDrop: () => void
  /** For rows of a scrolling list: the time in ms to hold a row before it can be dragged, and then only vertically. */
  restMs?: number
}

const settle = spring(9, 68)

/** Drag and drop for a tile. Tiles that aren't dragged slide to their position. */
export function useTileDrag({ corner, isLifted, onLift, onHover, onDrop, restMs = 0 }: TileDrag) {
  const x = useSharedValue(corner.x)
  const y = useSharedValue(corner.y)
  const start = useSharedValue<typeof corner | null>(null)
  const lift = useSharedValue(0)

  useEffect(() => {
    if (isLifted) return
    x.set(withSpring(corner.x, settle))
    y.set(withSpring(corner.y, settle))
  }, [corner.x, corner.y, isLifted, x, y])

  const take = () => {
    'worklet'
    start.set({ x: x.get(), y: y.get() })
    lift.set(withSpring(1))
    scheduleOnRN(haptic, 'medium')
    scheduleOnRN(onLift)
  }
  const gesture = Gesture.Pan()
    .onBegin(() => {
      if (!restMs) take()
    })
    .onStart(() => {
      if (restMs) take()
    })
    .onUpdate(({ translationX, translationY }) => {
      const from = start.get() ?? corner
      if (!restMs) x.set(from.x + translationX)
      y.set(from.y + translationY)
      scheduleOnRN(onHover, x.get(), y.get())
    })
    .onFinalize(() => {
      // The finger may leave before the tile was lifted.
      if (!start.get()) return
      start.set(null)
      lift.set(withSpring(0))
      scheduleOnRN(haptic, 'light')
      scheduleOnRN(onDrop)
    })

  // A shorter distance than the page needs to start scrolling.
  if (restMs) gesture.activateAfterLongPress(restMs)
  else gesture.minDistance(4)

  const place = useAnimatedStyle(() => ({
    zIndex: lift.get() > 0.02 ? 1 : 0,
    transform: [{ translateX: x.get() }, { translateY: y.get() }, { scale: 1 + (restMs ? 0.02 : 0.08) * lift.get() }],
  }))
  return { gesture, place }
}
