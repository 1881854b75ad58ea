import { toWarsawClock } from '@/core/dates'

const HOUR = 3_600_000

/** Timestamp of a Warsaw wall-clock time: the first of two in autumn; an hour later if spring skips the time. */
function fromWarsawClock(clock: number): number {
  const inSummer = clock - 2 * HOUR
  return toWarsawClock(inSummer) === clock ? inSummer : clock - HOUR
}

const hasZone = /(Z|[+-]\d{2}:?\d{2})$/i
const wallTime = /^(\d{4}-\d{2}-\d{2})[T ](\d{2}:\d{2}:\d{2})/

/** Timestamp of a time from the service, which is Warsaw time unless it has a zone. NaN if invalid. */
export function readMoment(value: unknown): number {
  if (typeof value !== 'string') return NaN
  const text = value.trim()
  const [, day, time] = (!hasZone.test(text) && wallTime.exec(text)) || []
  return day ? fromWarsawClock(Date.parse(`${day}T${time}Z`)) : Date.parse(text)
}

/** Warsaw time: "14:07:33". */
export const formatTimeOfDay = (time: number): string => new Date(toWarsawClock(time)).toISOString().slice(11, 19)
