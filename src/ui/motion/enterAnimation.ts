import { type ViewStyle } from 'react-native'
import {
  type CSSAnimationKeyframes,
  type CSSAnimationProperties,
  type CSSAnimationTimingFunction,
} from 'react-native-reanimated'

export type Look = CSSAnimationKeyframes<ViewStyle>[string]

/**
 * Animates a new view from one style to another. `from` is also set as a plain style, because phones render a new view
 * once before its animation starts.
 */
export const enterAnimation = (
  ms: number,
  from: Look,
  to: Look,
  easing: CSSAnimationTimingFunction = 'ease-out',
): CSSAnimationProperties<ViewStyle> => ({
  // The types of CSS animations don't allow other styles.
  ...(from as object),
  animationName: { from, to },
  animationDuration: ms,
  animationTimingFunction: easing,
  animationFillMode: 'both',
})
