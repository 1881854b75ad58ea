import { type ViewStyle } from 'react-native'
import { type CSSAnimationProperties } from 'react-native-reanimated'

type Motion = CSSAnimationProperties<ViewStyle>

/** There in `ms`, back in the same time, without end. Make it once: a new one begins anew. */
export const backAndForth = (ms: number, animationName: Motion['animationName']): Motion => ({
  animationName,
  animationDuration: ms,
  animationDirection: 'alternate',
  animationIterationCount: 'infinite',
  animationTimingFunction: 'ease-in-out',
})
