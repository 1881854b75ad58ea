import { Gesture } from 'react-native-gesture-handler'
import { ReduceMotion, useAnimatedStyle, useSharedValue, withDelay, withSpring } from 'react-native-reanimated'
import { scheduleOnRN } from 'react-native-worklets'

import { LAYER_MOTION_MS } from './layerMotion'

const FAR_ENOUGH = 110
const FAST_ENOUGH = 900

/** Lets a layer be dragged down. Released far down or with a flick, it closes. */
export function useDragToClose(onClose: () => void) {
  const offset = useSharedValue(0)
  const dragGesture = Gesture.Pan()
    .onUpdate(({ translationY }) => {
      offset.set(Math.max(0, translationY))
    })
    .onEnd(({ translationY, velocityY }) => {
      const isClosed = translationY > FAR_ENOUGH || velocityY > FAST_ENOUGH
      if (isClosed) scheduleOnRN(onClose)
      // Springs back after a short drag, and also after a long one, because `onClose` may keep the layer open. The
      // latter has to wait for the closing animation, even with reduced motion, which would skip the delay.
      const back = withSpring(0, { dampingRatio: 0.9 })
      offset.set(withDelay(isClosed ? LAYER_MOTION_MS : 0, back, ReduceMotion.Never))
    })
  const dragStyle = useAnimatedStyle(() => ({ transform: [{ translateY: offset.get() }] }))
  return { dragGesture, dragStyle }
}
