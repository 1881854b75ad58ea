import { toWarsawClock } from '@/core/dates'

const HOUR = 3_600_000

/** When the clocks of Warsaw show this: the first of two in autumn; an hour later where spring skips the time. */
function fromWarsawClock(clock: number): number {
  const inSummer = clock - 2 * HOUR
  return toWarsawClock(inSummer) === clock ? inSummer : clock - HOUR
}

const hasZone = /(Z|[+-]\d{2}:?\d{2})$/i
const wallTime = /^(\d{4}-\d{2}-\d{2})[T ](\d{2}:\d{2}:\d{2})/

/** A moment that the service names; without a zone it is what the clocks of Warsaw show. NaN for anything else. */
export function readMoment(value: unknown): number {
  if (typeof value !== 'string') return NaN
  const text = value.trim()
  const [, day, time] = (!hasZone.test(text) && wallTime.exec(text)) || []
  return day ? fromWarsawClock(Date.parse(`${day}T${time}Z`)) : Date.parse(text)
}

/** "14:07:33" on the clocks of Warsaw. */
export const formatTimeOfDay = (time: number): string => new Date(toWarsawClock(time)).toISOString().slice(11, 19)
