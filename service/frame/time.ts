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

export interface WarsawTime {
  year: number
  month: number
  day: number
  hour: number
  minute: number
}

export function warsawTime(time: number): WarsawTime {
  const parts = warsawFormat.formatToParts(time)
  const part = (type: Intl.DateTimeFormatPartTypes) => Number(parts.find(each => each.type === type)?.value)
  return { year: part('year'), month: part('month'), day: part('day'), hour: part('hour'), minute: part('minute') }
}

/** The calendar day in Warsaw as YYYY-MM-DD. */
export function warsawDay(time: number): string {
  const { year, month, day } = warsawTime(time)
  return [year, month, day].map(part => String(part).padStart(2, '0')).join('-')
}
