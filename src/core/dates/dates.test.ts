/*
 * Checks the hand-written date formatter against `Intl` in three languages, then its handling of
 * missing and invalid input. The app locale is shared state that the first test leaves changed, so
 * later checks of formatted text pass the language themselves.
 */
import { type AppLocale, localeToDateFormat, setAppLocale } from '../i18n'
import { type DateForm, formatDate } from './dates'

const numeric = { year: 'numeric', month: 'numeric', day: 'numeric' } as const
const time = { hour: '2-digit', minute: '2-digit' } as const
const shortDay = { weekday: 'short', month: 'short', day: 'numeric' } as const
const longDay = { year: 'numeric', month: 'long', day: 'numeric' } as const

/** The same forms for `Intl`, which knows all languages in Node.js. */
const forms: Record<DateForm, Intl.DateTimeFormatOptions> = {
  day: numeric,
  longDay,
  fullDay: { weekday: 'long', ...longDay },
  weekday: { weekday: 'short' },
  dayAndMonth: { month: 'short', day: 'numeric' },
  shortDay,
  time,
  dayAndTime: { ...numeric, ...time },
  dayMonthAndTime: { month: '2-digit', day: '2-digit', ...time },
  shortDayAndTime: { ...shortDay, ...time },
}

test.each<AppLocale>(['pl', 'en', 'ru'])('formats dates in %s as Intl does, for every weekday and month', language => {
  setAppLocale(language)
  // Hours run from 0 to 22 in steps of two, so midnight and noon, where a 12-hour clock shows 12,
  // are both covered.
  const moments = Array.from({ length: 12 }, (_, month) => new Date(2025, month, 3 + month, month * 2, month * 5))
  for (const [form, options] of Object.entries(forms)) {
    const format = new Intl.DateTimeFormat(localeToDateFormat(language), options)
    const expected = moments.map(moment => format.format(moment))
    expect(moments.map(moment => formatDate(moment, form as DateForm))).toEqual(expected)
  }
})

test('returns null for a missing or invalid date', () => {
  // Null needs care: `new Date(null)` would be a valid date in 1970.
  for (const moment of [null, undefined, '', 'soon', NaN]) expect(formatDate(moment, 'day')).toBeNull()
  // 0 is a moment, not a missing value.
  expect(formatDate(0, 'day', 'pl')).toMatch(/1970/)
  expect(formatDate('2025-03-05T12:00:00Z', 'longDay', 'pl')).toBe('5 marca 2025')
})
