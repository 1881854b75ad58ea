import { type OpenHouseEvent, type OpenHouseSlot, type VisitMode } from '@/domain/events'

import { changeEvent, checkEvent, eventTexts, fetchEvents } from '../events'
import { hosted, openHouses } from './queries'

export type NewOpenHouse = {
  offerId: number
  title: string
  description: string
  visitMode: VisitMode
  slots: readonly { startsAt: string; endsAt: string; capacity: number }[]
}

export function createOpenHouseEvent(event: NewOpenHouse) {
  const start = Date.parse(event.slots[0]?.startsAt ?? '')
  // Only published ones, because the host may have cancelled an earlier open house with the same start.
  const isIt = ({ offerId, isPublished, slots }: OpenHouseEvent) =>
    offerId === event.offerId && isPublished && slots.some(({ startsAt }) => startsAt === start)
  return changeEvent({
    ...openHouses,
    path: '/events',
    method: 'POST',
    body: { ...event, ...eventTexts(event), publish: true },
    find: async token => {
      const found = await fetchEvents(hosted, { token })
      return found.ok ? (found.value.find(isIt) ?? null) : undefined
    },
  })
}

const at = ({ id }: OpenHouseEvent) => ({ ...openHouses, path: `/events/${id}` })

export const cancelOpenHouseEvent = (event: OpenHouseEvent) =>
  changeEvent({
    ...at(event),
    method: 'PATCH',
    body: { status: 'CANCELLED' },
    find: checkEvent(at(event), ({ isPublished }) => !isPublished, event),
  })

const isBooked = ({ slots }: OpenHouseEvent, slotId: number) =>
  slots.some(({ id, reservationId }) => id === slotId && reservationId !== null)

export const reserveOpenHouseSlot = (
  event: OpenHouseEvent,
  slotId: number,
  visit: { guestCount: number; note: string },
) =>
  changeEvent({
    ...openHouses,
    path: `/slots/${slotId}/reservations`,
    method: 'POST',
    body: visit,
    find: checkEvent(at(event), now => isBooked(now, slotId)),
  })

export const cancelOpenHouseReservation = (event: OpenHouseEvent, { id, reservationId }: OpenHouseSlot) =>
  changeEvent({
    ...openHouses,
    path: `/reservations/${reservationId}`,
    method: 'DELETE',
    find: checkEvent(at(event), now => !isBooked(now, id), event),
  })
