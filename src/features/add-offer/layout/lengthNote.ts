import { t } from '@/core/i18n'
import { type TextFieldProps } from '@/ui'

import { charsRemainingLabel } from '../draft/stepRules'

/** The hint below a text field whose text is too short or too long; an error once something has been typed. */
export function lengthNote(text: string, min: number, max = Infinity): Pick<TextFieldProps, 'status' | 'hint'> {
  const { length } = text.trim()
  if (length > max) {
    const count = length - max
    return { status: 'error', hint: t('addOffer.fieldHint.shortenBy', { count, unit: charsRemainingLabel(count) }) }
  }
  if (length >= min) return {}
  const count = min - length
  const hint = t('addOffer.fieldHint.missingChars', { count, unit: charsRemainingLabel(count), min })
  return length > 0 ? { status: 'error', hint } : { hint }
}
