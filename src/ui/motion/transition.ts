import { type ViewStyle } from 'react-native'
import { type CSSTransitionProperties } from 'react-native-reanimated'

/** Style of an animated view that makes these properties change gradually. Create it outside of the component. */
export const transition = (
  properties: (keyof ViewStyle)[],
  transitionDuration: number,
): CSSTransitionProperties<ViewStyle> => ({
  transitionProperty: properties,
  transitionDuration,
  transitionTimingFunction: 'ease-out',
})

/** As fast as the keyboard of iOS. */
export const riseWithKeyboard = transition(['paddingBottom'], 250)
