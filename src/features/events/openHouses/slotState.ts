import { formatDate } from '@/core/dates'
import { t } from '@/core/i18n'
import { type OpenHouseEvent, type OpenHouseSlot } from '@/domain/events'

import { formatSpotsLeft } from '../shared/formatters'

type Event = Pick<OpenHouseEvent, 'visitMode' | 'isHost'>

/**
 * "own" is the viewer's reservation. A slot for a single visit is "taken" after one reservation, even if places are
 * left.
 */
type SlotState = 'own' | 'taken' | 'free' | 'over'

export function slotStateOf(slot: OpenHouseSlot, { visitMode }: Event, isOver: boolean): SlotState {
  if (isOver) return 'over'
  if (slot.reservationId !== null) return 'own'
  return slot.isFull || (visitMode !== 'FLEX' && slot.reservedCount > 0) ? 'taken' : 'free'
}

/** The host can select every slot, guests only free ones and their own. */
export const isSelectable = (state: SlotState, { isHost }: Event) => isHost || state === 'free' || state === 'own'

/** Returns the text that guests see under the time of a slot. */
export function describeSlot(slot: OpenHouseSlot, state: SlotState): string {
  if (state === 'own') return t('openHouse.event.reservedCta')
  if (state === 'taken') return t('openHouse.event.slotTaken')
  return state === 'over' ? t('openHouse.event.slotOver') : formatSpotsLeft(slot.spotsLeft)
}

/** Longer slots are windows, in which guests come at any time. */
const LONGEST_VISIT_MS = 65 * 60_000

/** Returns the day with start and end. */
export function formatSlot({ startsAt, endsAt }: OpenHouseSlot, { visitMode }: Event): string {
  const end = formatDate(endsAt, 'time')
  if (visitMode === 'FLEX' || endsAt - startsAt > LONGEST_VISIT_MS) {
    return `${formatDate(startsAt, 'shortDayAndTime')} – ${end}`
  }
  return `${formatDate(startsAt, 'shortDay')} · ${formatDate(startsAt, 'time')} – ${end}`
}

const MAX_GUESTS = 5

/** Maximum number of people in one reservation. */
export const guestLimitOf = (slot: OpenHouseSlot | undefined): number =>
  slot ? Math.min(MAX_GUESTS, slot.spotsLeft || slot.capacity) : MAX_GUESTS
