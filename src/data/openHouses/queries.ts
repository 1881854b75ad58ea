import { type QueryTiming } from '@/core/query'
import { readOpenHouse, readReservation, readTickerItem } from '@/domain/events'

import { useEvent, useEvents, useOwnEvents } from '../events'

const root = '/api/mobile/v1/open-house'

export const openHouses = { root, read: readOpenHouse }

/** Visitors book and cancel while the page is open. */
const NEWS_MS = 15_000

export const useOpenHouse = (id: number | null) =>
  useEvent({ ...openHouses, path: `/events/${id}`, refetchInterval: () => NEWS_MS, enabled: id !== null })

/** The next open house of a listing. */
export const useNextOpenHouse = (offerId: number) =>
  useEvent({ ...openHouses, path: `/offers/${offerId}`, refetchInterval: () => 2 * NEWS_MS })

export const usePublishedOpenHouses = (timing?: QueryTiming) =>
  useEvents({ ...openHouses, path: '/events?scope=published', name: 'events' }, timing)

export const hosted = { ...openHouses, path: '/events?scope=host', name: 'events' }
export const useHostedOpenHouses = (timing?: QueryTiming) => useOwnEvents(hosted, timing)

export const useOpenHouseReservations = (timing?: QueryTiming) =>
  useOwnEvents({ root, path: '/events?scope=reservations', name: 'reservations', read: readReservation }, timing)

/** Short entries for current and upcoming open houses. */
export const useOpenHouseTicker = (timing?: QueryTiming) =>
  useEvents({ root, path: '/ticker', name: 'items', read: readTickerItem }, timing)
