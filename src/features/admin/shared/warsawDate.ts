import { toWarsawClock } from '@/core/dates'
import { dates } from '@/i18n/pl/dates'

import { readMoment } from './warsawTime'

const TOKEN = /YYYY|M{2,4}|D{1,2}|HH|mm/g

const twoDigits = (number: number) => String(number).padStart(2, '0')

/** A moment of the service on the clocks of Warsaw, in Polish: "D MMM, HH:mm" is 5 mar, 14:07. Null for no moment. */
export function formatWarsawDate(value: unknown, form: string): string | null {
  const clock = new Date(toWarsawClock(readMoment(value)))
  if (Number.isNaN(clock.getTime())) return null
  const month = clock.getUTCMonth()
  const parts: Record<string, string | number | undefined> = {
    YYYY: clock.getUTCFullYear(),
    MMMM: dates.months[month],
    MMM: dates.shortMonths[month],
    MM: twoDigits(month + 1),
    DD: twoDigits(clock.getUTCDate()),
    D: clock.getUTCDate(),
    HH: twoDigits(clock.getUTCHours()),
    mm: twoDigits(clock.getUTCMinutes()),
  }
  return form.replace(TOKEN, token => String(parts[token]))
}
