import { useState } from 'react'
import { Pressable, ScrollView, StyleSheet, View } from 'react-native'

import { haptic } from '@/platform/haptics'

import { Text } from '../Text'
import { useStyles } from '../theme/ThemeProvider'
import { type Theme } from '../theme/tokens'
import { useMouseWheel } from './useMouseWheel'
import { ROW, useWheel } from './useWheel'
import { useWheelKeys } from './useWheelKeys'
import { WheelHint } from './WheelHint'

export type WheelOption = { value: string; label: string }

export type WheelColumnProps = {
  title: string
  /** A value without an option stays until the user picks another. */
  value: string
  options: readonly WheelOption[]
  onChange: (value: string) => void
  disabled?: boolean
  /** Instructions, shown over the wheel until the first touch. */
  hint?: string
}

/** A picker wheel. The value in the middle is selected. */
export function WheelColumn({ title, value, options, onChange, disabled = false, hint }: WheelColumnProps) {
  const styles = useStyles(createStyles)
  const selected = options.findIndex(option => option.value === value)
  const target = Math.max(0, selected)
  const [isTouched, setIsTouched] = useState(false)
  // A new hint is shown even after a touch.
  const [lastHint, setLastHint] = useState(hint)
  if (hint !== lastHint) {
    setLastHint(hint)
    setIsTouched(false)
  }

  const pick = (index: number) => {
    if (disabled) return
    const option = options[Math.min(options.length - 1, Math.max(0, index))]
    setIsTouched(true)
    if (!option || option.value === value) return
    haptic('selection')
    onChange(option.value)
  }
  const { drawn, wheelProps } = useWheel(target, pick)
  const hasHint = hint !== undefined && !isTouched && !disabled
  const touch = () => setIsTouched(true)
  const { holdProps, scrollStyle } = useMouseWheel(hint !== undefined, touch)
  const keys = useWheelKeys(options, target, pick)

  return (
    <View style={[styles.column, disabled && styles.disabled]} pointerEvents={disabled ? 'none' : 'auto'}>
      <Text variant="overline" align="center" numberOfLines={2}>
        {title}
      </Text>
      <View
        {...keys}
        {...holdProps}
        aria-label={title}
        aria-disabled={disabled}
        aria-valuetext={options[selected]?.label}
        aria-valuemin={0}
        aria-valuemax={options.length - 1}
        aria-valuenow={target}
        onTouchStart={touch}
        style={styles.box}
      >
        <View style={styles.middle} />
        <ScrollView
          scrollsToTop={false}
          {...wheelProps}
          nestedScrollEnabled
          showsVerticalScrollIndicator={false}
          style={scrollStyle}
          contentContainerStyle={{ height: (options.length + 2) * ROW }}
        >
          {options.slice(drawn[0], drawn[1] + 1).map((option, place) => {
            const index = drawn[0] + place
            return (
              <Pressable
                key={option.value}
                // For screen readers and keyboards, the whole wheel is one slider.
                aria-hidden
                tabIndex={-1}
                onPress={() => pick(index)}
                style={[styles.row, { top: (index + 1) * ROW }]}
              >
                <Text
                  variant={index === selected ? 'strong' : 'body'}
                  color={index === selected ? 'text' : 'textMuted'}
                  numberOfLines={1}
                >
                  {option.label}
                </Text>
              </Pressable>
            )
          })}
        </ScrollView>
        {hasHint && <WheelHint text={hint} />}
      </View>
    </View>
  )
}

const createStyles = ({ colors, space, radius }: Theme) =>
  StyleSheet.create({
    // Aligns wheels side by side, however many lines their titles have.
    column: { flexGrow: 1, justifyContent: 'flex-end', gap: space.small },
    disabled: { opacity: 0.38 },
    box: {
      height: 3 * ROW,
      borderRadius: radius.large,
      borderWidth: 1,
      borderColor: colors.border,
      backgroundColor: colors.surface,
      overflow: 'hidden',
    },
    middle: {
      position: 'absolute',
      left: 6,
      right: 6,
      top: ROW,
      height: ROW,
      borderRadius: radius.small,
      backgroundColor: colors.fill,
    },
    row: { position: 'absolute', left: 4, right: 4, height: ROW, alignItems: 'center', justifyContent: 'center' },
  })
