import { type ViewProps, type ViewStyle } from 'react-native'
import Animated, { type CSSAnimationProperties } from 'react-native-reanimated'

import { useScreenFocus } from '@/core/hooks'

import { prefersReducedMotion } from './prefersReducedMotion'

type MovingProps = ViewProps & { motion: CSSAnimationProperties<ViewStyle> | false | undefined }

/** For endless animations. They stop while the page is hidden, to save battery, and never run with reduced motion. */
export function LoopingView({ motion, style, ...view }: MovingProps) {
  const isSeen = useScreenFocus()
  return <Animated.View {...view} style={[style, isSeen && !prefersReducedMotion() && motion]} />
}
