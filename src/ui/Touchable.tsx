import { type KeyboardEvent, type ReactNode, type Ref, useState } from 'react'
import {
  Platform,
  Pressable,
  type PressableProps,
  type StyleProp,
  StyleSheet,
  type View,
  type ViewStyle,
} from 'react-native'
import Animated from 'react-native-reanimated'

import { transition } from './motion/transition'
import { useGuardedPress } from './PressGuard'
import { IsCompactText } from './Text'

export type TouchableProps = Omit<PressableProps, 'style' | 'children' | 'disabled'> & {
  ref?: Ref<View>
  /** What screen readers and tests call it; needed where the content has no text. */
  label?: string
  disabled?: boolean
  /** The size while pressed. */
  pressedScale?: number
  style?: StyleProp<ViewStyle>
  children?: ReactNode
}

const AnimatedPressable = Animated.createAnimatedComponent(Pressable)

/** Anything that is pressed: it gives way a little under the finger. */
export function Touchable({ label, disabled = false, pressedScale = 0.97, style, children, ...rest }: TouchableProps) {
  const [isPressed, setIsPressed] = useState(false)
  const ifSure = useGuardedPress()
  return (
    <AnimatedPressable
      role="button"
      aria-label={label}
      aria-disabled={disabled}
      {...(Platform.OS === 'web' && !disabled && pressedBySpace(rest))}
      {...rest}
      {...(Platform.OS === 'web' && pressedIfSelected(rest))}
      disabled={disabled}
      onPress={rest.onPress && ifSure(rest.onPress)}
      onAccessibilityAction={rest.onAccessibilityAction && ifSure(rest.onAccessibilityAction)}
      onPressIn={event => {
        setIsPressed(true)
        rest.onPressIn?.(event)
      }}
      onPressOut={event => {
        setIsPressed(false)
        rest.onPressOut?.(event)
      }}
      style={[styles.touchable, give, style, isPressed && { transform: [{ scale: pressedScale }], opacity: 0.85 }]}
    >
      <IsCompactText value>{children}</IsCompactText>
    </AnimatedPressable>
  )
}

/** Browsers know no selected buttons, but pressed ones. */
const pressedIfSelected = ({ role = 'button', 'aria-selected': isSelected }: PressableProps) =>
  role === 'button' &&
  isSelected !== undefined &&
  ({ 'aria-selected': undefined, 'aria-pressed': isSelected } as Partial<PressableProps>)

/** In a browser only buttons take the space key by themselves; switches and tabs are to do so too. */
const pressedBySpace = ({ role = 'button', onPress }: PressableProps) =>
  role !== 'button' && {
    onKeyDown: (event: KeyboardEvent) => {
      if (event.key !== ' ' || event.repeat || event.target !== event.currentTarget) return
      event.preventDefault()
      onPress?.(event as never)
    },
  }

const give = transition(['transform', 'opacity'], 140)

const styles = StyleSheet.create({
  // In a browser, a quick second press would mark the words under it.
  touchable: { transform: [{ scale: 1 }], opacity: 1, userSelect: 'none' } as ViewStyle,
})
