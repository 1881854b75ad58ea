import { readWarsawClock } from '@/core/dates'

const HOUR_MS = 3_600_000
const REFRESH_STEP_MS = 30_000

/** Hour in Warsaw at which a new rate is published. */
const FX_DAILY_REFRESH_HOUR_WARSAW = 8

/** The day (YYYY-MM-DD) on which the rate for the given time was published. */
export function getFxSessionKey(time = Date.now()): string {
  const { year, month, day, hour } = readWarsawClock(time)
  return isoDay(Date.UTC(year, month - 1, hour < FX_DAILY_REFRESH_HOUR_WARSAW ? day - 1 : day))
}

/** The day in UTC as YYYY-MM-DD. */
export const isoDay = (time: number) => new Date(time).toISOString().slice(0, 10)

/** Time until the next rate is published, rounded up to half a minute. */
export function msUntilNextFxRefresh(time = Date.now()): number {
  const hoursLeft = (FX_DAILY_REFRESH_HOUR_WARSAW - readWarsawClock(time).hour + 24) % 24 || 24
  const guess = time - (time % HOUR_MS) + hoursLeft * HOUR_MS
  // `guess` is off by an hour if daylight saving time begins or ends before it.
  const turn = guess + (FX_DAILY_REFRESH_HOUR_WARSAW - readWarsawClock(guess).hour) * HOUR_MS
  return Math.ceil((turn - time) / REFRESH_STEP_MS) * REFRESH_STEP_MS
}
