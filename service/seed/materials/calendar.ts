import { DAY, HOUR, MINUTE, warsawTime } from '../../frame/time'

/** A full hour in Warsaw, so many days from today. */
export function atHour(now: number, days: number, hour: number): number {
  const { hour: hourNow, minute } = warsawTime(now)
  return now - (now % MINUTE) - minute * MINUTE + (hour - hourNow) * HOUR + days * DAY
}
