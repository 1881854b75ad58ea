import { Easing, interpolate, useAnimatedStyle, useSharedValue, withDelay, withTiming } from 'react-native-reanimated'

import { wait } from '@/core/wait'

const DELAY_MS = 150
const DURATION_MS = 850

/** The page falls back a little, then turns over and flies past the viewer. */
export function useExitAnimation() {
  const progress = useSharedValue(0)

  const playExit = async () => {
    const easing = Easing.bezier(0.25, 0.1, 0.25, 1)
    progress.set(withDelay(DELAY_MS, withTiming(1, { duration: DURATION_MS, easing })))
    await wait(DELAY_MS + DURATION_MS)
  }

  const exitStyle = useAnimatedStyle(() => {
    const at = progress.get()
    return {
      opacity: interpolate(at, [0, 0.6, 1], [1, 1, 0]),
      backfaceVisibility: 'hidden',
      transform: [
        { perspective: 850 },
        { scale: interpolate(at, [0, 0.3, 1], [1, 0.85, 3]) },
        { rotateX: `${interpolate(at, [0, 0.3, 1], [0, -12, 0])}deg` },
        { rotateY: `${interpolate(at, [0, 0.3, 1], [0, 0, 180])}deg` },
      ],
    }
  })

  return { playExit, exitStyle }
}
