import { Gesture } from 'react-native-gesture-handler'
import { ReduceMotion, useAnimatedStyle, useSharedValue, withDelay, withSpring } from 'react-native-reanimated'
import { scheduleOnRN } from 'react-native-worklets'

import { LAYER_MOTION_MS } from './layerMotion'

const FAR_ENOUGH = 110
const FAST_ENOUGH = 900

/** A layer that follows the finger downwards and closes when it is let go far down or with a flick. */
export function useDragToClose(onClose: () => void) {
  const offset = useSharedValue(0)
  const dragGesture = Gesture.Pan()
    .onUpdate(({ translationY }) => {
      offset.set(Math.max(0, translationY))
    })
    .onEnd(({ translationY, velocityY }) => {
      const isClosed = translationY > FAR_ENOUGH || velocityY > FAST_ENOUGH
      if (isClosed) scheduleOnRN(onClose)
      // It comes back when it wasn't to close, and also when its owner keeps it open: then after the way out, however
      // little the system wants to move.
      const back = withSpring(0, { dampingRatio: 0.9 })
      offset.set(withDelay(isClosed ? LAYER_MOTION_MS : 0, back, ReduceMotion.Never))
    })
  const dragStyle = useAnimatedStyle(() => ({ transform: [{ translateY: offset.get() }] }))
  return { dragGesture, dragStyle }
}
