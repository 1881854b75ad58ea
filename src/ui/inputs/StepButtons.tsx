import Minus from 'lucide-react-native/icons/minus'
import Plus from 'lucide-react-native/icons/plus'
import { type ReactNode } from 'react'
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'

import { haptic } from '@/platform/haptics'

import { Button } from '../Button'
import { IconButton } from '../IconButton'

export type StepButtonsProps = {
  /** Null when nothing was typed yet; the first step then counts from 0. */
  value: number | null
  onChange: (value: number) => void
  /** Amount that each button adds. Negative steps are shown first. */
  steps: readonly number[]
  /** What a button does, for screen readers: "5000 less". */
  labelOf: (step: number) => string
  /** Shown on the buttons, like "− 5000"; without it they are discs with a minus or a plus. */
  titleOf?: (step: number) => string
  disabled?: boolean
  /** Between a minus and a plus: the field or the value that they change. */
  children?: ReactNode
  style?: StyleProp<ViewStyle>
}

/** Buttons that change a number by fixed steps. */
export function StepButtons(props: StepButtonsProps) {
  const { value, onChange, steps, labelOf, titleOf, disabled, children, style } = props
  const add = (step: number) => {
    const next = Math.max(0, (value ?? 0) + step)
    if (next === value) return
    haptic('selection')
    onChange(next)
  }
  const draw = (step: number) =>
    titleOf ? (
      <Button
        key={step}
        title={titleOf(step)}
        label={labelOf(step)}
        kind="soft"
        size="small"
        color={step < 0 ? 'danger' : 'accent'}
        disabled={disabled}
        onPress={() => add(step)}
        style={styles.titled}
      />
    ) : (
      <IconButton
        key={step}
        icon={step < 0 ? Minus : Plus}
        label={labelOf(step)}
        kind="quiet"
        size={36}
        disabled={disabled}
        onPress={() => add(step)}
      />
    )
  return (
    <View style={[styles.row, style]}>
      {steps.filter(step => step < 0).map(draw)}
      {children}
      {steps.filter(step => step > 0).map(draw)}
    </View>
  )
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 8 },
  // At most three in a row.
  titled: { flexGrow: 1, flexBasis: '30%', paddingHorizontal: 8 },
})
