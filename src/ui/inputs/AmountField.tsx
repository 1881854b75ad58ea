import { useState } from 'react'

import { useI18n } from '@/core/i18n'

import { Text } from '../Text'
import { decimalsOf, groupDigits, keepNumber, readGrouped } from './amountText'
import { TextField, type TextFieldProps } from './TextField'
import { useCaret } from './useCaret'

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
  const { t } = useI18n()
  const { value, onChange, unit, hasDecimals = false, isGrouped = false, ...field } = props
  // Typed decimals stay visible, though `value` lacks them: otherwise the next digits would be appended to the whole
  // number.
  const [typed, setTyped] = useState({ value, decimals: '' })
  const decimals = typed.value === value ? typed.decimals : ''
  const lookOf = (value: string) => (isGrouped ? groupDigits(keepNumber(value, false)) : value)
  const shown = lookOf(value)
  const caret = useCaret(shown + decimals)
  const change = (text: string) => {
    const decimals = hasDecimals ? '' : decimalsOf(text)
    const whole = text.slice(0, text.length - decimals.length)
    const value = isGrouped ? readGrouped(shown, whole, caret.place()) : keepNumber(whole, hasDecimals)
    caret.correct(lookOf(value) + decimals)
    setTyped({ value, decimals })
    onChange(value)
  }
  return (
    <TextField
      returnKeyType="done"
      // The iOS number pad has no return key. The button above it would be labelled in English.
      inputAccessoryViewButtonLabel={t('common.done')}
      {...field}
      value={shown + decimals}
      // `onChange` fires before `onChangeText`.
      onChange={caret.note}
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
