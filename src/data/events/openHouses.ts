import { type Address, request, type Result } from '@/core/api'
import {
  currentSession,
  keepEqual,
  keepRecordsById,
  requestOnce,
  userAnswer,
  useUserQuery,
  useViewerQuery,
} from '@/core/query'
import { asRecord, isRecord, readEach } from '@/core/read'
import { isSameUser } from '@/core/session'

import {
  type OpenHouseEvent,
  type OpenHouseReservation,
  type OpenHouseSlot,
  type OpenHouseTickerItem,
  readOpenHouse,
  readReservation,
  readTickerItem,
  type VisitMode,
} from './openHouse'

const PATH = '/api/mobile/v1/open-house'

/** All questions about open houses begin with it. */
const KEY = 'openHouses'

type Asking = { during?: 'focused' | 'mounted'; everyMs?: number; enabled?: boolean }

/** That there is no event is an answer, too, and takes an earlier one off the screen. */
type Found = { event: OpenHouseEvent | null }

const nothing: Found = { event: null }

const readFound = (answer: unknown): Found | null => {
  if (!isRecord(answer) || answer.event === undefined) return null
  return { event: readOpenHouse(answer.event) }
}

type Call = { token: string | null; signal?: AbortSignal }

async function find(path: string, call: Call): Promise<Result<Found>> {
  const answer = await request(PATH + path, { ...call, read: readFound })
  return !answer.ok && answer.kind === 'unknownPath' ? { ok: true, value: nothing } : answer
}

/** Others book and cancel while the page is open. */
const NEWS_MS = 15_000

/** One open house, as long as it is on. */
export const useOpenHouse = (id: number | null) =>
  useViewerQuery({
    key: [KEY, 'event', id],
    load: (token, signal) => find(`/events/${id}`, { token, signal }),
    everyMs: found => (found?.event ? NEWS_MS : false),
    keepEqual,
    enabled: id !== null,
    showsListings: true,
  })

/** The next open house of a listing. */
export const useOpenHouseOf = (offerId: number) =>
  useViewerQuery({
    key: [KEY, 'listing', offerId],
    load: (token, signal) => find(`/offers/${offerId}`, { token, signal }),
    keepEqual,
    showsListings: true,
  })

const readEvents = (answer: unknown) => readEach(asRecord(answer).events, readOpenHouse)

/** What anybody can go to. */
export const usePublishedOpenHouses = (asking: Asking = {}) =>
  useViewerQuery({
    key: [KEY, 'published'],
    load: (token, signal) => request(`${PATH}/events?scope=published`, { token, signal, read: readEvents }),
    keepEqual: keepRecordsById<OpenHouseEvent>,
    showsListings: true,
    ...asking,
  })

/** What the user has announced. */
export const useHostedOpenHouses = (asking: Asking = {}) =>
  useUserQuery({
    key: [KEY, 'host'],
    load: ({ token }, signal) => request(`${PATH}/events?scope=host`, { token, signal, read: readEvents }),
    keepEqual: keepRecordsById<OpenHouseEvent>,
    showsListings: true,
    ...asking,
  })

/** Where the user has a place. */
export const useOpenHouseReservations = (asking: Asking = {}) =>
  useUserQuery({
    key: [KEY, 'reservations'],
    load: ({ token }, signal) =>
      request(`${PATH}/events?scope=reservations`, {
        token,
        signal,
        read: answer => readEach(asRecord(answer).reservations, readReservation),
      }),
    keepEqual: keepRecordsById<OpenHouseReservation>,
    showsListings: true,
    ...asking,
  })

/** Open houses that are on or come soon, in short. */
export const useOpenHouseTicker = (asking: Asking = {}) =>
  useViewerQuery({
    key: [KEY, 'ticker'],
    load: (token, signal) =>
      request(`${PATH}/ticker`, { token, signal, read: answer => readEach(asRecord(answer).items, readTickerItem) }),
    keepEqual: keepRecordsById<OpenHouseTickerItem>,
    showsListings: true,
    ...asking,
  })

type Change = Omit<Address, 'path'> & {
  /** Looks for the changed event when no answer came. */
  find: (token: string | null) => Promise<OpenHouseEvent | null>
}

/** A changed event is shown at once where it stands alone; whatever else tells of open houses asks anew. */
async function change(path: string, { find, ...call }: Change): Promise<Result<OpenHouseEvent>> {
  const session = currentSession()
  const answer = await requestOnce<OpenHouseEvent>(
    PATH + path,
    { ...call, read: data => readFound(data)?.event, find: () => find(session?.token ?? null) },
    session,
  )
  if (!isSameUser(session?.userId)) return answer
  if (answer.ok) {
    const event = answer.value
    userAnswer<Found>(KEY, 'event', event.id).change(() => ({ event }))
  }
  // Also after a failure: somebody else may have been faster.
  void userAnswer(KEY).renew()
  return answer
}

export type NewOpenHouse = {
  offerId: number
  title: string
  description: string
  visitMode: VisitMode
  slots: readonly { startsAt: string; endsAt: string; capacity: number }[]
}

export function createOpenHouseEvent(announced: NewOpenHouse): Promise<Result<OpenHouseEvent>> {
  const { title, description, ...event } = announced
  const words = { title: title.trim() || undefined, description: description.trim() || undefined }
  const start = Date.parse(event.slots[0]?.startsAt ?? '')
  const isIt = ({ offerId, slots }: OpenHouseEvent) =>
    offerId === event.offerId && slots.some(({ startsAt }) => startsAt === start)
  const find = async (token: string | null) => {
    const hosted = await request(`${PATH}/events?scope=host`, { token, read: readEvents })
    return (hosted.ok && hosted.value.find(isIt)) || null
  }
  return change('/events', { method: 'POST', body: { ...event, ...words, publish: true }, find })
}

/** `isDone` tells by the event as it is now, or by its absence, whether the change was made. */
const changeEvent = (
  event: OpenHouseEvent,
  path: string,
  { isDone, ...call }: Omit<Address, 'path'> & { isDone: (now: OpenHouseEvent | null) => boolean },
) =>
  change(path, {
    ...call,
    find: async token => {
      const found = await find(`/events/${event.id}`, { token })
      return found.ok && isDone(found.value.event) ? (found.value.event ?? event) : null
    },
  })

export const cancelOpenHouseEvent = (event: OpenHouseEvent) =>
  changeEvent(event, `/events/${event.id}`, {
    method: 'PATCH',
    body: { status: 'CANCELLED' },
    isDone: now => !now?.isPublished,
  })

const isBooked = (event: OpenHouseEvent | null, slotId: number) =>
  event?.slots.some(({ id, reservationId }) => id === slotId && reservationId !== null) === true

export const reserveOpenHouseSlot = (
  event: OpenHouseEvent,
  slotId: number,
  visit: { guestCount: number; note: string },
) =>
  changeEvent(event, `/slots/${slotId}/reservations`, {
    method: 'POST',
    body: visit,
    isDone: now => isBooked(now, slotId),
  })

export const cancelOpenHouseReservation = (event: OpenHouseEvent, { id, reservationId }: OpenHouseSlot) =>
  changeEvent(event, `/reservations/${reservationId}`, { method: 'DELETE', isDone: now => !isBooked(now, id) })
