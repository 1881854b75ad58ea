import { type NewOpenHouse } from '@/data/openHouses'
import { type VisitMode } from '@/domain/events'
import { buildHours } from '@/domain/visitTimes'

/** A time window as its host edits it. */
export type TimeWindow = {
  /** Stays the same while other windows are added and removed. */
  id: number
  /** A local midnight. */
  date: Date
  /** Like "10:00". */
  startHour: string
  endHour: string
  /** Guests for the whole window, or for each visit. */
  capacity: number
}

export const capacities: Record<VisitMode, readonly number[]> = {
  FLEX: [4, 6, 8, 10, 12, 16],
  SLOT_30: [1, 2, 3, 4, 5],
  SLOT_60: [1, 2, 3, 4, 5],
}

const usualCapacity = (mode: VisitMode) => (mode === 'FLEX' ? 8 : 1)

let lastId = 0

export const makeWindow = (date: Date, mode: VisitMode): TimeWindow => ({
  id: ++lastId,
  date,
  startHour: '10:00',
  endHour: '14:00',
  capacity: usualCapacity(mode),
})

/** Resets the capacity to the default of the new mode. Windows for `FLEX` keep theirs if that mode allows it. */
export const withMode = (windows: readonly TimeWindow[], mode: VisitMode): readonly TimeWindow[] =>
  windows.map(window => {
    const isKept = mode === 'FLEX' && capacities.FLEX.includes(window.capacity)
    return isKept ? window : { ...window, capacity: usualCapacity(mode) }
  })

const hours = buildHours()

/** A window has to end after its start. */
export const startHours = hours.slice(0, -1)
export const endHoursAfter = (startHour: string) => hours.filter(hour => hour > startHour)

/** A start after the end also moves the end, so that the window keeps its length if the day is long enough. */
export function withStart(window: TimeWindow, startHour: string): TimeWindow {
  if (startHour < window.endHour) return { ...window, startHour }
  const length = hours.indexOf(window.endHour) - hours.indexOf(window.startHour)
  const end = Math.min(hours.indexOf(startHour) + length, hours.length - 1)
  return { ...window, startHour, endHour: hours[end]! }
}

function momentOf(date: Date, hour: string): Date {
  const [hours = 0, minutes = 0] = hour.split(':').map(Number)
  return new Date(date.getFullYear(), date.getMonth(), date.getDate(), hours, minutes)
}

export const toSlots = (windows: readonly TimeWindow[]): NewOpenHouse['slots'] =>
  windows.map(({ date, startHour, endHour, capacity }) => ({
    startsAt: momentOf(date, startHour).toISOString(),
    endsAt: momentOf(date, endHour).toISOString(),
    capacity,
  }))

const MINUTE = 60_000
const visitMs = { SLOT_30: 30 * MINUTE, SLOT_60: 60 * MINUTE }

/** Number of slots that guests can book. A remainder shorter than a visit is lost. */
export const countSlots = (windows: readonly TimeWindow[], mode: VisitMode): number =>
  mode === 'FLEX'
    ? windows.length
    : toSlots(windows).reduce(
        (sum, { startsAt, endsAt }) => sum + Math.floor((Date.parse(endsAt) - Date.parse(startsAt)) / visitMs[mode]),
        0,
      )
