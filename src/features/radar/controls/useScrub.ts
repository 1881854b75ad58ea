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
  /** Steps per keyboard or screen reader adjustment, and between two haptic ticks of a drag. */
  hapticStep?: number
  /** True during a drag, when the surrounding page must not scroll. */
  onScrubStateChange?: (isScrubbing: boolean) => void
  /** Part of the track that the thumb's centre can't reach, such as the width of the thumb. */
  margin?: number
}

/** Position of `value` in the range, from 0 to 1. */
export function shareOf(value: number, { min, max }: ScrubRange): number {
  'worklet'
  return Math.min(1, Math.max(0, (value - min) / Math.max(1, max - min)))
}

/** Nearest multiple of `step`, clamped to the range. */
export function valueAt(share: number, { min, max, step }: ScrubRange): number {
  'worklet'
  return Math.min(max, Math.max(min, Math.round((min + share * (max - min)) / step) * step))
}

/** A value that is changed by dragging from anywhere on the track. */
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

  // The value from the page is stale while a drag goes on.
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
      // `translationX` leaves out the distance before the gesture was recognised.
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
    /** Props of the track: measures its width, and supports keyboards and screen readers. */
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
