import { asRecord, isRecord, type JsonRecord, readEach, readId, readText, readTime } from '@/core/read'

import { resolveMediaUrl } from '../mediaUrl'
import { type CurrencyCode, normalizeListingCurrency } from '../money'
import { readNumberOrZero } from '../numberReaders'
import { type Position, readPosition } from '../places'

/** "FLEX": guests come at any time of a window. The others: each books a visit of so many minutes. */
export type VisitMode = 'FLEX' | 'SLOT_30' | 'SLOT_60'

/** The listing that an event is about. A text is empty and a number 0 where it doesn't say. */
export type EventListing = {
  title: string
  city: string
  district: string
  street: string
  price: number
  currency: CurrencyCode
  area: number
  rooms: number
  /** The whole address. */
  photo: string | null
}

export type OpenHouseGuest = {
  /** Of the reservation. */
  id: number
  userId: number | null
  name: string
  guestCount: number
  note: string
}

/** A window or a visit. All times are in milliseconds. */
export type OpenHouseSlot = {
  id: number
  startsAt: number
  endsAt: number
  capacity: number
  reservedCount: number
  spotsLeft: number
  isFull: boolean
  /** The reader's own. */
  reservationId: number | null
  /** For the host alone. */
  guests: readonly OpenHouseGuest[]
}

export type OpenHouseEvent = {
  id: number
  offerId: number
  title: string
  description: string
  isPublished: boolean
  visitMode: VisitMode
  /** The reader's own event. */
  isHost: boolean
  /** 0 when none is to come. */
  nextSlotStartsAt: number
  spotsLeft: number
  listing: EventListing
  slots: readonly OpenHouseSlot[]
}

/** An open house that is on or still to come, as the live panel and the ticker know it. */
export type OpenHouseTickerItem = {
  id: number
  eventId: number
  offerId: number
  title: string
  city: string
  district: string
  /** In milliseconds; 0 when it isn't known. */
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
