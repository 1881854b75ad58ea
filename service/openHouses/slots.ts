import { MAX_OPEN_HOUSE_SLOTS } from '@/domain/limits'

import { MINUTE } from '../lib/time'

export const VISIT_MODES = ['FLEX', 'SLOT_30', 'SLOT_60'] as const
/** `FLEX`: guests come at any time of the window. Otherwise, each booking gets a visit of 30 or 60 minutes. */
export type VisitMode = (typeof VISIT_MODES)[number]

const VISIT = { SLOT_30: 30 * MINUTE, SLOT_60: 60 * MINUTE }

interface TimeWindow {
  startsAt: number
  endsAt: number
  capacity: number
}

/** Splits a window into bookable slots. The rest after the last whole visit is dropped. */
export function splitIntoSlots(window: TimeWindow, mode: VisitMode): TimeWindow[] {
  if (mode === 'FLEX') return [window]
  const length = VISIT[mode]
  // Stops just above the limit, because a window of a hundred years would fill the memory.
  const count = Math.min(Math.floor((window.endsAt - window.startsAt) / length), MAX_OPEN_HOUSE_SLOTS + 1)
  return Array.from({ length: count }, (_, index) => {
    const startsAt = window.startsAt + index * length
    return { startsAt, endsAt: startsAt + length, capacity: window.capacity }
  })
}

/** With visits, a booking takes the whole slot. A flexible window takes guests until it is full. */
export function spotsLeft(mode: VisitMode, capacity: number, reserved: number): number {
  if (mode !== 'FLEX' && reserved > 0) return 0
  return Math.max(0, capacity - reserved)
}
