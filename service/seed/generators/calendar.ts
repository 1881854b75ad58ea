import { readWarsawClock } from '@/core/dates/warsawClock'

import { DAY, HOUR, MINUTE } from '../../lib/time'

/** A full hour in Warsaw, `days` from today. */
export function atHour(now: number, days: number, hour: number): number {
  const { hour: hourNow, minute } = readWarsawClock(now)
  return now - (now % MINUTE) - minute * MINUTE + (hour - hourNow) * HOUR + days * DAY
}
