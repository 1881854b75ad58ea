import { BlurView } from 'expo-blur'
import { useEffect, useRef } from 'react'
import { StyleSheet, View } from 'react-native'
import Animated, {
  useAnimatedStyle,
  useSharedValue,
  withSequence,
  withSpring,
  withTiming,
} from 'react-native-reanimated'

import { haptic } from '@/platform/haptics'
import { spring, useTheme } from '@/ui'

const HAPTIC_PAUSE_MS = 900

/** The circle that marks the area on the map. Its animation settles when the map stops. */
export function CalibrationLens({ isMoving, diameter }: { isMoving: boolean; diameter: number }) {
  const { mode } = useTheme()
  const scale = useSharedValue(1)
  const opacity = useSharedValue(1)
  const glow = useSharedValue(0)
  const lastHaptic = useRef(0)

  useEffect(() => {
    if (isMoving) {
      scale.set(withSpring(1.08, spring(7)))
      opacity.set(withTiming(0.72, { duration: 140 }))
      glow.set(withTiming(0, { duration: 100 }))
      return
    }
    const now = Date.now()
    if (now - lastHaptic.current > HAPTIC_PAUSE_MS) {
      lastHaptic.current = now
      haptic('light')
    }
    scale.set(withSequence(withSpring(0.96, spring(7)), withSpring(1, spring(9))))
    opacity.set(withTiming(1, { duration: 180 }))
    glow.set(withSequence(withTiming(1, { duration: 120 }), withTiming(0, { duration: 360 })))
  }, [isMoving, scale, opacity, glow])

  const glowStyle = useAnimatedStyle(() => ({ opacity: glow.get(), transform: [{ scale: 1 + 0.3 * glow.get() }] }))
  const coreStyle = useAnimatedStyle(() => ({ opacity: opacity.get(), transform: [{ scale: scale.get() }] }))
  const circle = { width: diameter, height: diameter, borderRadius: diameter / 2 }
  return (
    <View aria-hidden pointerEvents="none" style={[styles.lens, circle]}>
      <Animated.View style={[styles.glow, circle, glowStyle]} />
      <Animated.View style={[circle, styles.core, isMoving ? styles.moving : styles.still, coreStyle]}>
        <BlurView intensity={isMoving ? 18 : 4} tint={mode} style={[StyleSheet.absoluteFill, circle]} />
      </Animated.View>
      <View style={[styles.dot, { backgroundColor: isMoving ? '#8E8E93' : GREEN }]} />
      {ticks.map((place, index) => (
        <View key={index} style={[styles.tick, place]} />
      ))}
    </View>
  )
}

const GREEN = '#10b981'
const [across, along] = [2.5, 12]

const ticks = [
  { top: 0, width: across, height: along },
  { bottom: 0, width: across, height: along },
  { left: 0, width: along, height: across },
  { right: 0, width: along, height: across },
]

const styles = StyleSheet.create({
  lens: { alignItems: 'center', justifyContent: 'center' },
  glow: { position: 'absolute', backgroundColor: 'rgba(16, 185, 129, 0.25)' },
  core: { position: 'absolute', overflow: 'hidden' },
  moving: { borderWidth: 2, borderColor: 'rgba(142,142,147,0.48)' },
  still: { borderWidth: 3.5, borderColor: '#10f08a' },
  dot: { width: 8, height: 8, borderRadius: 4 },
  tick: { position: 'absolute', backgroundColor: GREEN },
})
