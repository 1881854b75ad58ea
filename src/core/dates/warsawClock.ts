const HOUR_MS = 3_600_000

/**
 * Returns Warsaw's local time as if it were UTC, to be read with `getUTC…`. Used for exchange rates, and for days in
 * the administrators' statistics. Creating a date format with a time zone would be the slowest step of the app's start.
 */
export const toWarsawClock = (time: number): number => time + (isSummerTime(time) ? 2 : 1) * HOUR_MS

/** The hour is 0 to 23. */
export function readWarsawClock(time: number) {
  const clock = new Date(toWarsawClock(time))
  return {
    year: clock.getUTCFullYear(),
    month: clock.getUTCMonth() + 1,
    day: clock.getUTCDate(),
    hour: clock.getUTCHours(),
    minute: clock.getUTCMinutes(),
  }
}

/** EU rule: from the last Sunday of March to the last Sunday of October, each at 01:00 UTC. */
function isSummerTime(time: number): boolean {
  const year = new Date(time).getUTCFullYear()
  return time >= lastSundayOf(year, 2) && time < lastSundayOf(year, 9)
}

function lastSundayOf(year: number, month: number): number {
  const lastDay = new Date(Date.UTC(year, month + 1, 0, 1))
  return lastDay.setUTCDate(lastDay.getUTCDate() - lastDay.getUTCDay())
}
