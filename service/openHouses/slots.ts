import { MAX_OPEN_HOUSE_SLOTS } from '@/domain/limits'

import { MINUTE } from '../lib/time'

export const VISIT_MODES = ['FLEX', 'SLOT_30', 'SLOT_60'] as const
/** Guests come at any time of a window, or each to a visit of their own. */
export type VisitMode = (typeof VISIT_MODES)[number]

const VISIT = { SLOT_30: 30 * MINUTE, SLOT_60: 60 * MINUTE }

interface TimeWindow {
  startsAt: number
  endsAt: number
  capacity: number
}

/** A window as the slots that are booked; what is left of it after the last whole visit is dropped. */
export function splitIntoSlots(window: TimeWindow, mode: VisitMode): TimeWindow[] {
  if (mode === 'FLEX') return [window]
  const length = VISIT[mode]
  // One more than allowed is enough to refuse a window of a hundred years.
  const count = Math.min(Math.floor((window.endsAt - window.startsAt) / length), MAX_OPEN_HOUSE_SLOTS + 1)
  return Array.from({ length: count }, (_, index) => {
    const startsAt = window.startsAt + index * length
    return { startsAt, endsAt: startsAt + length, capacity: window.capacity }
  })
}

/** One booking takes a whole visit; a window takes guests until it is full. */
export function spotsLeft(mode: VisitMode, capacity: number, reserved: number): number {
  if (mode !== 'FLEX' && reserved > 0) return 0
  return Math.max(0, capacity - reserved)
}
