import { readOpenHouse, readReservation, readTickerItem } from '@/domain/events'

import { type EventQueryOptions, useEvent, useEvents, useOwnEvents } from '../events'

const root = '/api/mobile/v1/open-house'

export const openHouses = { root, read: readOpenHouse }

/** Others book and cancel while the page is open. */
const NEWS_MS = 15_000

export const useOpenHouse = (id: number | null) =>
  useEvent({ ...openHouses, path: `/events/${id}`, refetchInterval: () => NEWS_MS, enabled: id !== null })

/** The next open house of a listing. */
export const useOpenHouseOf = (offerId: number) =>
  useEvent({ ...openHouses, path: `/offers/${offerId}`, refetchInterval: () => 2 * NEWS_MS })

/** What anybody can go to. */
export const usePublishedOpenHouses = (asking?: EventQueryOptions) =>
  useEvents({ ...openHouses, path: '/events?scope=published', name: 'events' }, asking)

/** What the user has announced. */
export const hosted = { ...openHouses, path: '/events?scope=host', name: 'events' }
export const useHostedOpenHouses = (asking?: EventQueryOptions) => useOwnEvents(hosted, asking)

/** Where the user has a place. */
export const useOpenHouseReservations = (asking?: EventQueryOptions) =>
  useOwnEvents({ root, path: '/events?scope=reservations', name: 'reservations', read: readReservation }, asking)

/** Open houses that are on or come soon, in short. */
export const useOpenHouseTicker = (asking?: EventQueryOptions) =>
  useEvents({ root, path: '/ticker', name: 'items', read: readTickerItem }, asking)
