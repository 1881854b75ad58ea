import { type ViewStyle } from 'react-native'
import { type CSSAnimationProperties } from 'react-native-reanimated'

type Motion = CSSAnimationProperties<ViewStyle>

/** An endless animation: `ms` there, `ms` back. Create it once, because a new object restarts it. */
export const backAndForth = (ms: number, animationName: Motion['animationName']): Motion => ({
  animationName,
  animationDuration: ms,
  animationDirection: 'alternate',
  animationIterationCount: 'infinite',
  animationTimingFunction: 'ease-in-out',
})
