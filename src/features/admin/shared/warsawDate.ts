import { toWarsawClock } from '@/core/dates'
import { pad2 } from '@/domain/timeLeft'
import { dates } from '@/i18n/pl/dates'

import { readMoment } from './warsawTime'

const TOKEN = /YYYY|M{2,4}|D{1,2}|HH|mm/g

/** Formats a time of the service in Polish and Warsaw time: "D MMM, HH:mm" gives 5 mar, 14:07. Null if invalid. */
export function formatWarsawDate(value: unknown, form: string): string | null {
  const clock = new Date(toWarsawClock(readMoment(value)))
  if (Number.isNaN(clock.getTime())) return null
  const month = clock.getUTCMonth()
  const parts: Record<string, string | number | undefined> = {
    YYYY: clock.getUTCFullYear(),
    MMMM: dates.months[month],
    MMM: dates.shortMonths[month],
    MM: pad2(month + 1),
    DD: pad2(clock.getUTCDate()),
    D: clock.getUTCDate(),
    HH: pad2(clock.getUTCHours()),
    mm: pad2(clock.getUTCMinutes()),
  }
  return form.replace(TOKEN, token => String(parts[token]))
}
