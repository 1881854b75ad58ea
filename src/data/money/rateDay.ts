import { readWarsawClock } from '@/core/dates'

/** Hour in Warsaw at which a new rate is published. */
const FX_DAILY_REFRESH_HOUR_WARSAW = 8

/** The day (YYYY-MM-DD) on which the rate for the given time was published. */
export function getFxSessionKey(time = Date.now()): string {
  const { year, month, day, hour } = readWarsawClock(time)
  return isoDay(Date.UTC(year, month - 1, hour < FX_DAILY_REFRESH_HOUR_WARSAW ? day - 1 : day))
}

/** The day in UTC as YYYY-MM-DD. */
export const isoDay = (time: number) => new Date(time).toISOString().slice(0, 10)
