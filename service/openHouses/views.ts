import { type Db } from '../lib/database'
import { iso } from '../lib/time'
import { toOffer } from '../listings/offer'
import { findListing } from '../listings/store'
import { type Viewer } from '../listings/viewer'
import { spotsLeft } from './slots'
import { type OpenHouse, type Reservation, type Slot, reservationsOf, slotsOf } from './store'

export function toEvent(db: Db, event: OpenHouse, viewer: Viewer, now: number) {
  const offer = toOffer(findListing(db, event.listingId)!, viewer, now)
  const isHost = event.hostId === viewer.userId
  const reservations = reservationsOf(db, event.id)
  const slots = slotsOf(db, event.id).map(slot => toSlot(event, slot, reservations, viewer))
  const ahead = slots.filter(slot => slot.endsAt > iso(now))
  const next = ahead.find(slot => slot.startsAt > iso(now)) ?? ahead[0]
  return {
    id: event.id,
    offerId: event.listingId,
    title: event.title ?? offer.title,
    description: event.description,
    status: event.status,
    visitMode: event.visitMode,
    isHost,
    nextSlotStartsAt: next?.startsAt ?? null,
    totalSpotsLeft: ahead.reduce((sum, slot) => sum + slot.spotsLeft, 0),
    offer: {
      title: offer.title,
      city: offer.city,
      district: offer.district,
      street: offer.street,
      price: offer.price,
      priceCurrency: offer.priceCurrency,
      area: offer.area,
      rooms: offer.rooms,
      imageUrl: offer.images[0] ?? null,
      lat: offer.lat,
      lng: offer.lng,
    },
    slots,
  }
}

/** Only the host sees the guests. */
function toSlot(event: OpenHouse, slot: Slot, all: readonly Reservation[], viewer: Viewer) {
  const reservations = all.filter(({ slotId }) => slotId === slot.id)
  const reservedCount = reservations.reduce((sum, { guestCount }) => sum + guestCount, 0)
  const left = spotsLeft(event.visitMode, slot.capacity, reservedCount)
  const own = reservations.find(({ userId }) => userId === viewer.userId)
  const isHost = event.hostId === viewer.userId
  return {
    id: slot.id,
    startsAt: iso(slot.startsAt),
    endsAt: iso(slot.endsAt),
    capacity: slot.capacity,
    reservedCount,
    spotsLeft: left,
    isFull: left === 0,
    myReservation: own ? { id: own.id } : null,
    reservations: isHost
      ? reservations.map(({ id, userId, userName, guestCount, note }) => ({ id, userId, userName, guestCount, note }))
      : [],
  }
}

/** Only for events that aren't over. */
export function toTickerItem(event: ReturnType<typeof toEvent>) {
  const { city, district, imageUrl, lat, lng } = event.offer
  return {
    id: event.id,
    eventId: event.id,
    offerId: event.offerId,
    title: event.title,
    city,
    district,
    startsAt: event.nextSlotStartsAt!,
    spotsLeft: event.totalSpotsLeft,
    imageUrl,
    lat,
    lng,
  }
}
