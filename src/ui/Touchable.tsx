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
  /** For screen readers and tests; needed if the content has no text. */
  label?: string
  disabled?: boolean
  /** Scale while pressed. */
  pressedScale?: number
  style?: StyleProp<ViewStyle>
  children?: ReactNode
}

const AnimatedPressable = Animated.createAnimatedComponent(Pressable)

/** A button that shrinks a little while pressed. It ignores accidental presses (`useGuardedPress`). */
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

/** ARIA has no `aria-selected` for buttons, but `aria-pressed`. */
const pressedIfSelected = ({ role = 'button', 'aria-selected': isSelected }: PressableProps) =>
  role === 'button' &&
  isSelected !== undefined &&
  ({ 'aria-selected': undefined, 'aria-pressed': isSelected } as Partial<PressableProps>)

/** React Native for Web handles the space key only for buttons, not for switches or tabs. */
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
  // In browsers, a quick second press would select the text under it.
  touchable: { transform: [{ scale: 1 }], opacity: 1, userSelect: 'none' } as ViewStyle,
})
