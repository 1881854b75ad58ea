import { t } from '@/core/i18n'
import { type TextFieldProps } from '@/ui'

import { charsRemainingLabel } from '../draft/stepRules'

/** What a text field says about the length of its text; quietly while nothing has been typed. */
export function lengthNote(text: string, min: number, max = Infinity): Pick<TextFieldProps, 'error' | 'hint'> {
  const { length } = text.trim()
  if (length > max) {
    const count = length - max
    return { error: t('addOffer.fieldHint.shortenBy', { count, unit: charsRemainingLabel(count) }) }
  }
  if (length >= min) return {}
  const count = min - length
  const note = t('addOffer.fieldHint.missingChars', { count, unit: charsRemainingLabel(count), min })
  return length > 0 ? { error: note } : { hint: note }
}
