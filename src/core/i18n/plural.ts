import { type AppLocale } from '@/i18n'

import { getAppLocale } from './texts'

/** `few` is for 2 to 4, 22 to 24 and so on; English takes `many` there. */
export type PluralForms<Form> = { one: Form; few: Form; many: Form }

/**
 * Returns the form for a count: a text or its key. In Russian `one` is also used for 21, 31 and so on, so it must
 * contain the count instead of "1". Without `Intl.PluralRules`, which the JavaScript engines of phones lack.
 */
export function plural<Form>(count: number, forms: PluralForms<Form>, language: AppLocale = getAppLocale()): Form {
  const number = Math.abs(count)
  const lastDigit = number % 10
  const isTeen = number % 100 >= 11 && number % 100 <= 14
  if (number === 1 || (language === 'ru' && lastDigit === 1 && !isTeen)) return forms.one
  return language !== 'en' && lastDigit >= 2 && lastDigit <= 4 && !isTeen ? forms.few : forms.many
}
