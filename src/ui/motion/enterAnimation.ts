import { type ViewStyle } from 'react-native'
import {
  type CSSAnimationKeyframes,
  type CSSAnimationProperties,
  type CSSAnimationTimingFunction,
} from 'react-native-reanimated'

export type Look = CSSAnimationKeyframes<ViewStyle>[string]

/**
 * For a view that comes in. It has its first look by itself, too: phones draw a new view once before its motion takes
 * hold.
 */
export const enterAnimation = (
  ms: number,
  from: Look,
  to: Look,
  easing: CSSAnimationTimingFunction = 'ease-out',
): CSSAnimationProperties<ViewStyle> => ({
  // The types of a motion know no other looks.
  ...(from as object),
  animationName: { from, to },
  animationDuration: ms,
  animationTimingFunction: easing,
  animationFillMode: 'both',
})
