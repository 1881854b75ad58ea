import { type AppLocale, getAppLocale } from '@/core/i18n'

const NO_BREAK_SPACE = '\u00a0'

const grouped = (digits: string, separator: string) => digits.replace(/\B(?=(\d{3})+$)/g, separator)

/**
 * A whole number in Polish format: 4500, but 12 500 with a no-break space. Not by `Intl`, which differs between phones.
 */
export function formatPolishNumber(value: number): string {
  const digits = String(Math.round(value))
  return digits.replace('-', '').length < 5 ? digits : grouped(digits, NO_BREAK_SPACE)
}

/** A whole number in the format of the app's language. */
export function formatNumber(value: number, language: AppLocale = getAppLocale()): string {
  if (language === 'pl') return formatPolishNumber(value)
  return grouped(String(Math.round(value)), language === 'en' ? ',' : NO_BREAK_SPACE)
}
