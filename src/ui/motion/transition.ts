import { type ViewStyle } from 'react-native'
import { type CSSTransitionProperties } from 'react-native-reanimated'

/** Part of an animated view's style: changes of these properties take their time. Make it outside of the component. */
export const transition = (
  properties: (keyof ViewStyle)[],
  transitionDuration: number,
): CSSTransitionProperties<ViewStyle> => ({
  transitionProperty: properties,
  transitionDuration,
  transitionTimingFunction: 'ease-out',
})

/** As fast as an iPhone's keyboard. */
export const riseWithKeyboard = transition(['paddingBottom'], 250)
