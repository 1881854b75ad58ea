import { readOpenHouse, readReservation, readTickerItem } from '@/domain/events'

import { type EventQueryOptions, useEvent, useEvents, useOwnEvents } from '../events'

const root = '/api/mobile/v1/open-house'

export const openHouses = { root, read: readOpenHouse }

/** Visitors book and cancel while the page is open. */
const NEWS_MS = 15_000

export const useOpenHouse = (id: number | null) =>
  useEvent({ ...openHouses, path: `/events/${id}`, refetchInterval: () => NEWS_MS, enabled: id !== null })

/** The next open house of a listing. */
export const useOpenHouseOf = (offerId: number) =>
  useEvent({ ...openHouses, path: `/offers/${offerId}`, refetchInterval: () => 2 * NEWS_MS })

export const usePublishedOpenHouses = (asking?: EventQueryOptions) =>
  useEvents({ ...openHouses, path: '/events?scope=published', name: 'events' }, asking)

export const hosted = { ...openHouses, path: '/events?scope=host', name: 'events' }
export const useHostedOpenHouses = (asking?: EventQueryOptions) => useOwnEvents(hosted, asking)

export const useOpenHouseReservations = (asking?: EventQueryOptions) =>
  useOwnEvents({ root, path: '/events?scope=reservations', name: 'reservations', read: readReservation }, asking)

/** Short entries for current and upcoming open houses. */
export const useOpenHouseTicker = (asking?: EventQueryOptions) =>
  useEvents({ root, path: '/ticker', name: 'items', read: readTickerItem }, asking)
