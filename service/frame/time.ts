export const SECOND = 1000
export const MINUTE = 60 * SECOND
export const HOUR = 60 * MINUTE
export const DAY = 24 * HOUR

/** How long a chat shows that somebody is typing. */
export const TYPING_HOLDS = 5 * SECOND

export const iso = (time: number) => new Date(time).toISOString()
export const isoOrNull = (time: number | null) => (time === null ? null : iso(time))

const warsawFormat = new Intl.DateTimeFormat('en-GB', {
  timeZone: 'Europe/Warsaw',
  hourCycle: 'h23',
  year: 'numeric',
  month: 'numeric',
  day: 'numeric',
  hour: 'numeric',
  minute: 'numeric',
})

interface WarsawTime {
  year: number
  month: number
  day: number
  hour: number
  minute: number
}

const offsets = new Map<number, number>()

/** How far the clock of Warsaw is ahead at a full hour. */
function offsetAt(time: number): number {
  const known = offsets.get(time)
  if (known !== undefined) return known
  const parts = warsawFormat.formatToParts(time)
  const part = (type: Intl.DateTimeFormatPartTypes) => Number(parts.find(each => each.type === type)?.value)
  const offset = Date.UTC(part('year'), part('month') - 1, part('day'), part('hour'), part('minute')) - time
  offsets.set(time, offset)
  return offset
}

/** On most days the clocks aren't changed. */
function warsawOffset(time: number): number {
  const day = Math.floor(time / DAY) * DAY
  const offset = offsetAt(day)
  return offset === offsetAt(day + DAY) ? offset : offsetAt(Math.floor(time / HOUR) * HOUR)
}

/** Statistics ask for tens of thousands of times at once: the formatter alone takes far too long. */
export function warsawTime(time: number): WarsawTime {
  const shown = new Date(time + warsawOffset(time))
  return {
    year: shown.getUTCFullYear(),
    month: shown.getUTCMonth() + 1,
    day: shown.getUTCDate(),
    hour: shown.getUTCHours(),
    minute: shown.getUTCMinutes(),
  }
}

/** The calendar day in Warsaw as YYYY-MM-DD. */
export function warsawDay(time: number): string {
  const { year, month, day } = warsawTime(time)
  return [year, month, day].map(part => String(part).padStart(2, '0')).join('-')
}
