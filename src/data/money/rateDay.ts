import { readWarsawClock } from '@/core/dates'

const HOUR_MS = 3_600_000
const REFRESH_STEP_MS = 30_000

/** When a new rate is out, on the clocks of Warsaw. */
const FX_DAILY_REFRESH_HOUR_WARSAW = 8

/** The day as YYYY-MM-DD on which the rate of the given time came out. */
export function getFxSessionKey(time = Date.now()): string {
  const { year, month, day, hour } = readWarsawClock(time)
  return isoDay(Date.UTC(year, month - 1, hour < FX_DAILY_REFRESH_HOUR_WARSAW ? day - 1 : day))
}

/** The day in UTC as YYYY-MM-DD. */
export const isoDay = (time: number) => new Date(time).toISOString().slice(0, 10)

/** Until a new rate is out, in whole steps of half a minute. */
export function msUntilNextFxRefresh(time = Date.now()): number {
  const hoursLeft = (FX_DAILY_REFRESH_HOUR_WARSAW - readWarsawClock(time).hour + 24) % 24 || 24
  const guess = time - (time % HOUR_MS) + hoursLeft * HOUR_MS
  // An hour too early or too late when the clocks change on the way.
  const turn = guess + (FX_DAILY_REFRESH_HOUR_WARSAW - readWarsawClock(guess).hour) * HOUR_MS
  return Math.ceil((turn - time) / REFRESH_STEP_MS) * REFRESH_STEP_MS
}
