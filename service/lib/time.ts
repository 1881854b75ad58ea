import { toWarsawClock } from '@/core/dates/warsawClock'

export const SECOND = 1000
export const MINUTE = 60 * SECOND
export const HOUR = 60 * MINUTE
export const DAY = 24 * HOUR

/** How long the typing indicator is shown. */
export const TYPING_TIMEOUT = 5 * SECOND

export const iso = (time: number) => new Date(time).toISOString()
export const isoOrNull = (time: number | null) => (time === null ? null : iso(time))

/** The calendar day in Warsaw as YYYY-MM-DD. */
export const warsawDay = (time: number) => iso(toWarsawClock(time)).slice(0, 10)
