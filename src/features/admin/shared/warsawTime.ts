import { readWarsawClock } from '@/core/dates'

const MINUTE = 60_000
const HOUR = 60 * MINUTE
/** Short enough to see one change of the clocks at most. */
const STRETCH = 28 * 24 * HOUR

type Stretch = { before: number; after: number; change: number }
const stretches = new Map<number, Stretch>()

/** How far the clocks of Warsaw are ahead of UTC. Reading a clock is slow, and there are thousands of moments to read. */
function offsetAt(time: number): number {
  const index = Math.floor(time / STRETCH)
  let stretch = stretches.get(index)
  if (!stretch) stretches.set(index, (stretch = findChange(index * STRETCH, (index + 1) * STRETCH)))
  return time < stretch.change ? stretch.before : stretch.after
}

function findChange(start: number, end: number): Stretch {
  const before = readOffset(start)
  const after = readOffset(end)
  if (before === after) return { before, after, change: end }
  let [early, late] = [start, end]
  while (late - early > MINUTE) {
    const middle = Math.round((early + late) / 2 / MINUTE) * MINUTE
    if (readOffset(middle) === before) early = middle
    else late = middle
  }
  return { before, after, change: late }
}

function readOffset(time: number): number {
  const { year, month, day, hour, minute } = readWarsawClock(time)
  return Date.UTC(year, month - 1, day, hour, minute) - Math.floor(time / MINUTE) * MINUTE
}

/** What the clocks of Warsaw show at a moment, as the UTC fields of a date: count days and hours with it. */
export const toWarsawClock = (time: number): number => (Number.isFinite(time) ? time + offsetAt(time) : NaN)

/** The moment at which they show it: the first of two in autumn; an hour later where spring skips the time. */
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
