import { formatDate } from '@/core/dates'
import { t } from '@/core/i18n'
import { type OpenHouseEvent, type OpenHouseSlot } from '@/domain/events'

import { formatSpotsLeft } from '../shared/formatters'

type Event = Pick<OpenHouseEvent, 'visitMode' | 'isHost'>

/** "own": the reader has a place. A visit takes one guest with company, whatever else would fit in. */
type SlotState = 'own' | 'taken' | 'free' | 'over'

export function slotStateOf(slot: OpenHouseSlot, { visitMode }: Event, isOver: boolean): SlotState {
  if (isOver) return 'over'
  if (slot.reservationId !== null) return 'own'
  return slot.isFull || (visitMode !== 'FLEX' && slot.reservedCount > 0) ? 'taken' : 'free'
}

/** The host can choose all, a guest what is free or the guest's own. */
export const isSelectable = (state: SlotState, { isHost }: Event) => isHost || state === 'free' || state === 'own'

/** What a guest reads under the time of a slot. */
export function describeSlot(slot: OpenHouseSlot, state: SlotState): string {
  if (state === 'own') return t('openHouse.event.reservedCta')
  if (state === 'taken') return t('openHouse.event.slotTaken')
  return state === 'over' ? t('openHouse.event.slotOver') : formatSpotsLeft(slot.spotsLeft)
}

/** A longer slot is a window, in which guests come when they like. */
const LONGEST_VISIT_MS = 65 * 60_000

/** The day with both hours. */
export function formatSlot({ startsAt, endsAt }: OpenHouseSlot, { visitMode }: Event): string {
  const end = formatDate(endsAt, 'time')
  if (visitMode === 'FLEX' || endsAt - startsAt > LONGEST_VISIT_MS) {
    return `${formatDate(startsAt, 'shortDayAndTime')} – ${end}`
  }
  return `${formatDate(startsAt, 'shortDay')} · ${formatDate(startsAt, 'time')} – ${end}`
}

const MAX_GUESTS = 5

/** How many can come together. */
export const guestLimitOf = (slot: OpenHouseSlot | undefined): number =>
  slot ? Math.min(MAX_GUESTS, slot.spotsLeft || slot.capacity) : MAX_GUESTS
