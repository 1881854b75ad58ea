const SECOND = 1000
const MINUTE = 60 * SECOND
const HOUR = 60 * MINUTE
const DAY = 24 * HOUR

export type TimeLeft = { days: number; hours: number; minutes: number; seconds: number }

/** ISO 8601 from the service, or a time in ms. */
export type Moment = string | number | null | undefined

const timeOf = (moment: Moment) => (typeof moment === 'string' ? Date.parse(moment) : (moment ?? NaN))

/** 0 for past and invalid moments. */
export const msUntil = (moment: Moment, now: number): number => Math.max(0, timeOf(moment) - now) || 0

export const isFuture = (moment: Moment, now: number): boolean => msUntil(moment, now) > 0

/** Null once the moment has come. */
export function getCountdownParts(moment: Moment, now: number): TimeLeft | null {
  const ms = msUntil(moment, now)
  if (ms === 0) return null
  return {
    days: Math.floor(ms / DAY),
    hours: Math.floor((ms % DAY) / HOUR),
    minutes: Math.floor((ms % HOUR) / MINUTE),
    seconds: Math.floor((ms % MINUTE) / SECOND),
  }
}

/** For the parts of a countdown: 9 is "09", 100 stays. */
export const pad2 = (number: number): string => String(number).padStart(2, '0')

/** Green for more than two days, amber for more than one, red for less. */
export function countdownUrgencyColor(ms: number): string {
  if (ms > 2 * DAY) return '#10B981'
  return ms > DAY ? '#F59E0B' : '#EF4444'
}
