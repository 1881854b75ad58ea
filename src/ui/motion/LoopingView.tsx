import { type ViewProps, type ViewStyle } from 'react-native'
import Animated, { type CSSAnimationProperties } from 'react-native-reanimated'

import { useScreenFocus } from '@/core/hooks'

import { prefersReducedMotion } from './prefersReducedMotion'

type MovingProps = ViewProps & { motion: CSSAnimationProperties<ViewStyle> | false | undefined }

/**
 * For a motion without end: it rests while its page isn't seen, or the phone never would, and always where the system is
 * to move less.
 */
export function LoopingView({ motion, style, ...view }: MovingProps) {
  const isSeen = useScreenFocus()
  return <Animated.View {...view} style={[style, isSeen && !prefersReducedMotion() && motion]} />
}
