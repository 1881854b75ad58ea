import { StyleSheet, View, type ViewStyle } from 'react-native'
import { GestureDetector } from 'react-native-gesture-handler'
import Animated, { type CSSAnimationProperties, useAnimatedStyle } from 'react-native-reanimated'

import { type AnyColor, colorOf, Text, type Theme, useStyles, useTheme } from '@/ui'

import { type ScrubOptions, useScrub } from './useScrub'

export type PremiumScrubberProps = ScrubOptions & {
  /** Name of the value, for screen readers and tests. */
  label: string
  activeColor: AnyColor
  /** The text over the thumb. */
  formatValue: (value: number) => string
  /** The side to which the thumb gives a nudge when it appears: 1 is right, -1 left. */
  bootDirection?: 1 | -1
}

const THUMB_SIZE = 24
const LABEL_WIDTH = 112
const RULER = Array.from({ length: 11 }, (_, index) => index)

/** A slider whose value floats over the thumb. */
export function PremiumScrubber({
  label,
  activeColor,
  formatValue,
  bootDirection = 1,
  ...options
}: PremiumScrubberProps) {
  const styles = useStyles(createStyles)
  const { gesture, progress, trackWidth, track } = useScrub({ ...options, margin: THUMB_SIZE })
  const color = colorOf(useTheme(), activeColor)
  const tint = { backgroundColor: color }
  const text = formatValue(options.value)

  const fill = useAnimatedStyle(() => {
    const travel = Math.max(1, trackWidth.get() - THUMB_SIZE)
    return { width: THUMB_SIZE / 2 + travel * progress.get() }
  })
  const thumb = useAnimatedStyle(() => {
    const travel = Math.max(1, trackWidth.get() - THUMB_SIZE)
    return { transform: [{ translateX: travel * progress.get() }] }
  })
  const floating = useAnimatedStyle(() => {
    const width = trackWidth.get()
    const middle = THUMB_SIZE / 2 + Math.max(1, width - THUMB_SIZE) * progress.get()
    const left = Math.min(Math.max(0, width - LABEL_WIDTH), Math.max(0, middle - LABEL_WIDTH / 2))
    return { transform: [{ translateX: left }] }
  })
  const pointer = useAnimatedStyle(() => {
    const middle = THUMB_SIZE / 2 + Math.max(1, trackWidth.get() - THUMB_SIZE) * progress.get()
    return { transform: [{ translateX: middle - POINTER / 2 }, { rotate: '45deg' }] }
  })

  return (
    <View style={styles.scrubber}>
      <View pointerEvents="none" style={styles.labelRow}>
        <Animated.View style={[styles.pointer, tint, pointer]} />
        <Animated.View style={[styles.label, tint, floating]}>
          <Text variant="label" color="#ffffff" numberOfLines={1} style={styles.value}>
            {text}
          </Text>
        </Animated.View>
      </View>
      <GestureDetector gesture={gesture}>
        <View {...track} aria-label={label} aria-valuetext={text} style={styles.track}>
          <View style={styles.rail}>
            <Animated.View style={[styles.fill, tint, fill]} />
          </View>
          <View pointerEvents="none" style={styles.ruler}>
            {RULER.map(index => (
              <View key={index} style={[styles.tick, index % 5 === 0 && styles.mainTick]} />
            ))}
          </View>
          <Animated.View pointerEvents="none" style={[styles.thumbPlace, thumb]}>
            <Animated.View style={[styles.thumb, { borderColor: color }, bootDirection > 0 ? nudgeRight : nudgeLeft]} />
          </Animated.View>
        </View>
      </GestureDetector>
    </View>
  )
}

const nudge = (translateX: number): CSSAnimationProperties<ViewStyle> => ({
  animationName: {
    from: { transform: [{ translateX: 0 }] },
    '35%': { transform: [{ translateX }] },
    to: { transform: [{ translateX: 0 }] },
  },
  animationDelay: 250,
  animationDuration: 620,
  animationTimingFunction: 'ease-in-out',
})
const nudgeRight = nudge(12)
const nudgeLeft = nudge(-12)

const POINTER = 10

const createStyles = ({ colors }: Theme) =>
  StyleSheet.create({
    scrubber: { paddingTop: 34 },
    labelRow: { position: 'absolute', top: 0, left: 0, right: 0, height: 32 },
    label: {
      position: 'absolute',
      width: LABEL_WIDTH,
      height: 26,
      alignItems: 'center',
      justifyContent: 'center',
      borderRadius: 9,
    },
    value: { fontVariant: ['tabular-nums'], fontWeight: '800' },
    pointer: { position: 'absolute', top: 19, width: POINTER, height: POINTER, borderRadius: 2 },
    track: { height: 36, justifyContent: 'center' },
    rail: { height: 8, borderRadius: 4, overflow: 'hidden', backgroundColor: colors.fill },
    fill: { height: '100%', borderRadius: 4 },
    ruler: {
      position: 'absolute',
      left: 12,
      right: 12,
      bottom: 0,
      flexDirection: 'row',
      alignItems: 'flex-end',
      justifyContent: 'space-between',
    },
    tick: { width: 1, height: 5, opacity: 0.34, backgroundColor: colors.text },
    mainTick: { height: 8, opacity: 0.62 },
    thumbPlace: { position: 'absolute', left: 0, top: (36 - THUMB_SIZE) / 2 },
    thumb: {
      width: THUMB_SIZE,
      height: THUMB_SIZE,
      borderRadius: THUMB_SIZE / 2,
      borderWidth: 3,
      backgroundColor: colors.text,
    },
  })
