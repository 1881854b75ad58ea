import { type AppLocale, catalogues } from '@/i18n'

import { getAppLocale } from '../i18n'

/** "day" is 5.03.2025, "longDay" 5 marca 2025, "shortDay" śr., 5 mar. The catalogues hold them all. */
export type DateForm = keyof (typeof catalogues)['pl']['dates']['forms']

const TOKEN = /YYYY|M{1,4}|D{1,2}|d{3,4}|HH|hh|mm|A/g

/**
 * Formats a moment in the device's time zone; null if it is missing or no date. Without `Intl`, because the JavaScript
 * engines of phones differ in what they know about Polish and Russian.
 */
export function formatDate(
  moment: Date | string | number | null | undefined,
  form: DateForm,
  language: AppLocale = getAppLocale(),
): string | null {
  const date = new Date(moment ?? NaN)
  if (Number.isNaN(date.getTime())) return null
  const { forms, ...words } = catalogues[language].dates
  const day = date.getDate()
  const month = date.getMonth()
  const hours = date.getHours()
  const parts: Record<string, string | number | undefined> = {
    YYYY: date.getFullYear(),
    MMMM: words.months[month],
    MMM: words.shortMonths[month],
    MM: twoDigits(month + 1),
    M: month + 1,
    DD: twoDigits(day),
    D: day,
    dddd: words.weekdays[date.getDay()],
    ddd: words.shortWeekdays[date.getDay()],
    HH: twoDigits(hours),
    hh: twoDigits(hours % 12 || 12),
    mm: twoDigits(date.getMinutes()),
    A: hours < 12 ? 'AM' : 'PM',
  }
  return forms[form].replace(TOKEN, token => String(parts[token]))
}

const twoDigits = (number: number) => String(number).padStart(2, '0')
