import { asRecord, isRecord, type JsonRecord, readEach, readId, readText, readTime } from '@/core/read'

import { resolveMediaUrl } from '../mediaUrl'
import { type CurrencyCode, normalizeListingCurrency } from '../money'
import { readNumberOrZero } from '../numberReaders'
import { type Position, readPosition } from '../places'

/** In "FLEX" events guests come at any time of a window; in the others each books a visit of 30 or 60 minutes. */
export type VisitMode = 'FLEX' | 'SLOT_30' | 'SLOT_60'

/** The listing of an event. Missing texts are empty, missing numbers 0. */
export type EventListing = {
  title: string
  city: string
  district: string
  street: string
  price: number
  currency: CurrencyCode
  area: number
  rooms: number
  /** Absolute URL. */
  photo: string | null
}

export type OpenHouseGuest = {
  /** Id of the reservation. */
  id: number
  userId: number | null
  name: string
  guestCount: number
  note: string
}

/** A window or a visit. Times are in ms. */
export type OpenHouseSlot = {
  id: number
  startsAt: number
  endsAt: number
  capacity: number
  reservedCount: number
  spotsLeft: number
  isFull: boolean
  /** The viewer's own reservation. */
  reservationId: number | null
  /** Only for the host. */
  guests: readonly OpenHouseGuest[]
}

export type OpenHouseEvent = {
  id: number
  offerId: number
  title: string
  description: string
  isPublished: boolean
  visitMode: VisitMode
  /** The viewer hosts the event. */
  isHost: boolean
  /** 0 if no slot is still to come. */
  nextSlotStartsAt: number
  spotsLeft: number
  listing: EventListing
  slots: readonly OpenHouseSlot[]
}

/** A current or upcoming open house, for the live panel and the ticker. */
export type OpenHouseTickerItem = {
  id: number
  eventId: number
  offerId: number
  title: string
  city: string
  district: string
  /** In ms; 0 if unknown. */
  startsAt: number
  spotsLeft: number
  photo: string | null
  position: Position | null
}

export type OpenHouseReservation = { id: number; event: OpenHouseEvent }

const modes: readonly unknown[] = ['SLOT_30', 'SLOT_60'] satisfies VisitMode[]

const readEventListing = (json: JsonRecord): EventListing => ({
  title: readText(json.title),
  city: readText(json.city),
  district: readText(json.district),
  street: readText(json.street),
  price: readNumberOrZero(json.price),
  currency: normalizeListingCurrency(json.priceCurrency),
  area: readNumberOrZero(json.area),
  rooms: readNumberOrZero(json.rooms),
  photo: resolveMediaUrl(json.imageUrl),
})

function readGuest(json: unknown): OpenHouseGuest | null {
  const { id, userId, userName, guestCount, note } = asRecord(json)
  const reservationId = readId(id)
  if (reservationId === null) return null
  return {
    id: reservationId,
    userId: readId(userId),
    name: readText(userName),
    guestCount: readNumberOrZero(guestCount),
    note: readText(note),
  }
}

function readSlot(json: unknown): OpenHouseSlot | null {
  if (!isRecord(json)) return null
  const id = readId(json.id)
  if (id === null) return null
  return {
    id,
    startsAt: readTime(json.startsAt),
    endsAt: readTime(json.endsAt),
    capacity: readNumberOrZero(json.capacity),
    reservedCount: readNumberOrZero(json.reservedCount),
    spotsLeft: readNumberOrZero(json.spotsLeft),
    isFull: json.isFull === true,
    reservationId: readId(asRecord(json.myReservation).id),
    guests: readEach(json.reservations, readGuest) ?? [],
  }
}

export function readOpenHouse(json: unknown): OpenHouseEvent | null {
  if (!isRecord(json)) return null
  const [id, offerId] = [readId(json.id), readId(json.offerId)]
  if (id === null || offerId === null) return null
  return {
    id,
    offerId,
    title: readText(json.title),
    description: readText(json.description),
    isPublished: json.status === 'PUBLISHED',
    visitMode: modes.includes(json.visitMode) ? (json.visitMode as VisitMode) : 'FLEX',
    isHost: json.isHost === true,
    nextSlotStartsAt: readTime(json.nextSlotStartsAt),
    spotsLeft: readNumberOrZero(json.totalSpotsLeft),
    listing: readEventListing(asRecord(json.offer)),
    slots: readEach(json.slots, readSlot) ?? [],
  }
}

export function readTickerItem(json: unknown): OpenHouseTickerItem | null {
  if (!isRecord(json)) return null
  const [eventId, offerId] = [readId(json.eventId), readId(json.offerId)]
  if (eventId === null || offerId === null) return null
  return {
    id: readId(json.id) ?? eventId,
    eventId,
    offerId,
    title: readText(json.title),
    city: readText(json.city),
    district: readText(json.district),
    startsAt: readTime(json.startsAt),
    spotsLeft: readNumberOrZero(json.spotsLeft),
    photo: resolveMediaUrl(json.imageUrl),
    position: readPosition(json.lat, json.lng),
  }
}

export function readReservation(json: unknown): OpenHouseReservation | null {
  const { reservationId, event } = asRecord(json)
  const [id, openHouse] = [readId(reservationId), readOpenHouse(event)]
  return id === null || openHouse === null ? null : { id, event: openHouse }
}
