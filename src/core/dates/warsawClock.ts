const HOUR_MS = 3_600_000

/**
 * What the clocks of Warsaw show at a moment, as the UTC fields of a date: rates come out by them, and administrators
 * count their days. A date format for a time zone would take longer to make than anything else at the start of the app.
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

/** From the last Sunday of March to that of October, in the whole Union at one o'clock UTC. */
function isSummerTime(time: number): boolean {
  const year = new Date(time).getUTCFullYear()
  return time >= lastSundayOf(year, 2) && time < lastSundayOf(year, 9)
}

function lastSundayOf(year: number, month: number): number {
  const lastDay = new Date(Date.UTC(year, month + 1, 0, 1))
  return lastDay.setUTCDate(lastDay.getUTCDate() - lastDay.getUTCDay())
}
