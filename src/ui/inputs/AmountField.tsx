import { useState } from 'react'
import { Platform, type TextInputChangeEvent } from 'react-native'

import { Text } from '../Text'
import { decimalsOf, groupDigits, keepNumber, readGrouped } from './amountText'
import { TextField, type TextFieldProps } from './TextField'

export type AmountFieldProps = Omit<
  TextFieldProps,
  'value' | 'onChange' | 'onChangeText' | 'keyboardType' | 'isSecure' | 'right' | 'multiline' | 'rows'
> & {
  /** The number as typed, "450000" or "55,5"; empty when there is none. */
  value: string
  /** Gets digits only; with `hasDecimals` also points and commas. */
  onChange: (value: string) => void
  /** After the number: a currency, "m²", "%". */
  unit?: string
  hasDecimals?: boolean
  /** Shows the digits in groups of three; `value` stays without blanks. */
  isGrouped?: boolean
}

/** A field for a number, on the number keyboard. Other characters don't get in. */
export function AmountField(props: AmountFieldProps) {
  const { value, onChange, unit, hasDecimals = false, isGrouped = false, ...field } = props
  // What is typed behind a comma stays in view, or the next digits would join those before it.
  const [typed, setTyped] = useState({ value, decimals: '' })
  const decimals = typed.value === value ? typed.decimals : ''
  const shown = isGrouped ? groupDigits(keepNumber(value, false)) : value
  const change = (text: string) => {
    const decimals = hasDecimals ? '' : decimalsOf(text)
    const whole = text.slice(0, text.length - decimals.length)
    const value = isGrouped ? readGrouped(shown, whole) : keepNumber(whole, hasDecimals)
    setTyped({ value, decimals })
    onChange(value)
  }
  return (
    <TextField
      returnKeyType="done"
      {...field}
      value={shown + decimals}
      onChange={keepCaret}
      onChangeText={change}
      onBlur={event => {
        setTyped({ value, decimals: '' })
        field.onBlur?.(event)
      }}
      keyboardType={hasDecimals ? 'decimal-pad' : 'number-pad'}
      right={
        unit !== undefined && (
          <Text variant="strong" color="textMuted">
            {unit}
          </Text>
        )
      }
    />
  )
}

/**
 * Browsers put the caret at the end of a text that the app corrects. What follows it isn't changed by a correction, so
 * its distance from the end is the same afterwards.
 */
function keepCaret({ target }: TextInputChangeEvent) {
  if (Platform.OS !== 'web') return
  const input = target as unknown as HTMLInputElement
  const fromEnd = input.value.length - (input.selectionEnd ?? input.value.length)
  if (fromEnd === 0) return
  queueMicrotask(() => {
    const caret = Math.max(0, input.value.length - fromEnd)
    input.setSelectionRange(caret, caret)
  })
}
