import { request, type Result } from '@/core/api'
import {
  currentSession,
  keepEqual,
  keepRecordsById,
  requestAsUser,
  userAnswer,
  useUserQuery,
  useViewerQuery,
} from '@/core/query'
import { asRecord, isRecord, readEach } from '@/core/read'

import {
  type OpenHouseEvent,
  type OpenHouseReservation,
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

async function find(path: string, token: string | null, signal: AbortSignal): Promise<Result<Found>> {
  const answer = await request(PATH + path, { token, signal, read: readFound })
  return !answer.ok && answer.kind === 'unknownPath' ? { ok: true, value: nothing } : answer
}

/** One open house, as long as it is on. */
export const useOpenHouse = (id: number | null) =>
  useViewerQuery({
    key: [KEY, 'event', id],
    load: (token, signal) => find(`/events/${id}`, token, signal),
    keepEqual,
    enabled: id !== null,
    showsListings: true,
  })

/** The next open house of a listing. */
export const useOpenHouseOf = (offerId: number) =>
  useViewerQuery({
    key: [KEY, 'listing', offerId],
    load: (token, signal) => find(`/offers/${offerId}`, token, signal),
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

/** A changed event is shown at once where it stands alone; whatever else tells of open houses asks anew. */
async function change(path: string, call: Parameters<typeof requestAsUser>[1]): Promise<Result<OpenHouseEvent>> {
  const session = currentSession()
  const answer = await requestAsUser(PATH + path, { ...call, read: data => readFound(data)?.event })
  if (currentSession()?.userId !== session?.userId) return answer
  if (answer.ok) {
    const event = answer.value
    userAnswer<Found>(KEY, 'event', event.id).change(() => ({ event }))
  }
  // Also after a failure: the change may have come through, or somebody else was faster.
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

export const createOpenHouseEvent = ({ title, description, ...event }: NewOpenHouse) =>
  change('/events', {
    method: 'POST',
    body: {
      ...event,
      title: title.trim() || undefined,
      description: description.trim() || undefined,
      publish: true,
    },
  })

export const cancelOpenHouseEvent = (id: number) =>
  change(`/events/${id}`, { method: 'PATCH', body: { status: 'CANCELLED' } })

export const reserveOpenHouseSlot = (slotId: number, visit: { guestCount: number; note: string }) =>
  change(`/slots/${slotId}/reservations`, { method: 'POST', body: visit })

export const cancelOpenHouseReservation = (id: number) => change(`/reservations/${id}`, { method: 'DELETE' })
