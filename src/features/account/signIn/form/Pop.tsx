import { type ViewProps, type ViewStyle } from 'react-native'
import Animated, { type CSSStyle, cubicBezier } from 'react-native-reanimated'

/** Springs up from half its size, and shrinks back when hidden. */
export const Pop = ({ isShown, style, ...view }: ViewProps & { isShown: boolean }) => (
  <Animated.View aria-hidden={!isShown} {...view} style={[style, motion, !isShown && hidden]} />
)

const motion: CSSStyle<ViewStyle> = {
  transform: [{ scale: 1 }],
  transitionProperty: ['opacity', 'transform'],
  transitionDuration: 300,
  transitionTimingFunction: cubicBezier(0.3, 1.6, 0.6, 1),
}

const hidden = { opacity: 0, transform: [{ scale: 0.5 }] }
