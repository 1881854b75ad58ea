import { BlurView } from 'expo-blur'
import { useEffect } from 'react'
import { Pressable, StyleSheet } from 'react-native'
import Animated, { useAnimatedProps, useSharedValue, withTiming } from 'react-native-reanimated'

import { useStyles, useTheme } from '../theme/ThemeProvider'
import { type Theme } from '../theme/tokens'
import { useLayerIsOpen } from './Layer'
import { fadeIn, fadeOut, LAYER_MOTION_MS } from './layerMotion'

const AnimatedBlurView = Animated.createAnimatedComponent(BlurView)

export type BackdropProps = {
  onPress: () => void
  /** For screen readers, if the layer has no other close button. Without a label, the backdrop is hidden from them. */
  label?: string
  /** Strength of the blur. */
  blur?: number
}

/** Blurs and dims what lies behind a layer. */
export function Backdrop({ onPress, label, blur }: BackdropProps) {
  const { mode, isDark } = useTheme()
  const styles = useStyles(createStyles)
  const isOpen = useLayerIsOpen()
  // Animates the intensity rather than the opacity, because a blurred view shows nothing until it is opaque.
  const strength = blur ?? (isDark ? 50 : 65)
  const intensity = useSharedValue(0)
  useEffect(() => {
    intensity.set(withTiming(isOpen ? strength : 0, { duration: LAYER_MOTION_MS }))
  }, [intensity, isOpen, strength])
  const blurProps = useAnimatedProps(() => ({ intensity: intensity.get() }))
  return (
    <>
      <AnimatedBlurView tint={mode} animatedProps={blurProps} style={StyleSheet.absoluteFill} />
      <Animated.View style={[styles.dim, isOpen ? fadeIn : fadeOut]}>
        <Pressable
          role="button"
          aria-label={label}
          aria-hidden={label === undefined}
          tabIndex={label === undefined ? -1 : 0}
          onPress={onPress}
          style={StyleSheet.absoluteFill}
        />
      </Animated.View>
    </>
  )
}

const createStyles = ({ colors }: Theme) =>
  StyleSheet.create({ dim: { ...StyleSheet.absoluteFill, backgroundColor: colors.backdrop } })
