import { useEffect } from 'react'
import { type LayoutChangeEvent, type ViewProps } from 'react-native'
import { Gesture } from 'react-native-gesture-handler'
import { useSharedValue } from 'react-native-reanimated'
import { scheduleOnRN } from 'react-native-worklets'

import { haptic } from '@/platform/haptics'
import { adjustableProps } from '@/ui'

export type ScrubRange = { min: number; max: number; step: number }

export type ScrubOptions = ScrubRange & {
  value: number
  onChange: (value: number) => void
  /** How many steps the keyboard or a screen reader goes at once; the finger feels each such stretch. */
  hapticStep?: number
  /** True while the finger is on it: the page around it has to keep still. */
  onScrubStateChange?: (isScrubbing: boolean) => void
  /** What of the track the finger can't use, such as the width of the thumb. */
  margin?: number
}

/** Where a value stands between both ends, from 0 to 1. */
export function shareOf(value: number, { min, max }: ScrubRange): number {
  'worklet'
  return Math.min(1, Math.max(0, (value - min) / Math.max(1, max - min)))
}

/** The nearest whole step, counted from 0. */
export function valueAt(share: number, { min, max, step }: ScrubRange): number {
  'worklet'
  return Math.min(max, Math.max(min, Math.round((min + share * (max - min)) / step) * step))
}

/** A value that follows the way of the finger, wherever on the track it begins. */
export function useScrub({
  value,
  onChange,
  hapticStep = 1,
  onScrubStateChange = nothing,
  margin = 0,
  ...range
}: ScrubOptions) {
  const { min, max, step } = range
  const progress = useSharedValue(shareOf(value, range))
  const trackWidth = useSharedValue(0)
  const drag = useSharedValue({ isOn: false, x: 0, from: 0, value, felt: value })

  // What comes back from the page while the finger moves on is already old.
  useEffect(() => {
    if (!drag.get().isOn) progress.set(shareOf(value, { min, max, step }))
  }, [value, min, max, step, drag, progress])

  const gesture = Gesture.Pan()
    .minDistance(1)
    .onBegin(({ absoluteX }) => {
      drag.set({ isOn: true, x: absoluteX, from: progress.get(), value, felt: value })
      scheduleOnRN(haptic, 'medium')
      scheduleOnRN(onScrubStateChange, true)
    })
    .onUpdate(({ absoluteX }) => {
      const width = trackWidth.get() - margin
      if (width <= 0) return
      const { x, from, value: before, felt } = drag.get()
      // The gesture's own way leaves out what it took to begin.
      const share = Math.min(1, Math.max(0, from + (absoluteX - x) / width))
      progress.set(share)
      const next = valueAt(share, range)
      if (next === before) return
      const isFelt = Math.abs(next - felt) >= step * hapticStep
      drag.set({ isOn: true, x, from, value: next, felt: isFelt ? next : felt })
      if (isFelt) scheduleOnRN(haptic, 'light')
      scheduleOnRN(onChange, next)
    })
    .onFinalize(() => {
      const { value: last } = drag.get()
      drag.set({ ...drag.get(), isOn: false })
      progress.set(shareOf(last, range))
      scheduleOnRN(haptic, 'heavy')
      scheduleOnRN(onScrubStateChange, false)
    })

  const shift = (direction: number) => {
    const next = Math.min(max, Math.max(min, value + direction * step * hapticStep))
    if (next !== value) onChange(next)
  }
  return {
    gesture,
    progress,
    trackWidth,
    /** For the track: its width, and the ways to move the value without a finger. */
    track: {
      'aria-valuemin': min,
      'aria-valuemax': max,
      'aria-valuenow': value,
      onLayout: ({ nativeEvent }: LayoutChangeEvent) => trackWidth.set(nativeEvent.layout.width),
      ...adjustableProps(shift),
    } satisfies ViewProps,
  }
}

const nothing = () => {}
