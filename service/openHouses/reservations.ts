import { countAct } from '../accounts/attempts'
import { type User } from '../accounts/store'
import { refuseBlocked } from '../blocks/hasBlocked'
import { orNull, read, text, whole } from '../frame/fields'
import { refuse } from '../frame/refusal'
import { type Service } from '../frame/service'
import { iso } from '../frame/time'
import { pushAboutListing } from '../listings/listingPush'
import { findListing } from '../listings/store'
import { viewerOf } from '../listings/viewer'
import { type OpenHouse, type Slot, findOpenHouse, findOpenHouses, findReservation, findSlot } from './store'
import { toEvent } from './views'

const TOO_LATE = 'Ten termin jest nieaktualny.'
const LEAVES = 'rezygnuje z terminu w dniu otwartym.'
const isOver = ({ status }: OpenHouse, { endsAt }: Slot, now: number) => status === 'CANCELLED' || endsAt <= now

export function reserve(service: Service, user: User, slotId: number, body: Record<string, unknown>): OpenHouse {
  const { db, clock } = service
  const now = clock.now()
  const booking = read(body, { guestCount: whole({ min: 1, max: 5 }), note: orNull(text({ max: 500 })) })
  const slot = findSlot(db, slotId)
  if (!slot) throw refuse.notFound()
  const event = findOpenHouse(db, slot.eventId)!
  if (event.hostId === user.id) throw refuse.forbidden('Gospodarz nie rezerwuje terminu u siebie.')
  refuseBlocked(db, user, event.hostId)
  if (isOver(event, slot, now)) throw refuse.conflict(TOO_LATE)
  const { slots } = toEvent(db, event, viewerOf(db, user), now)
  if (slots.some(({ myReservation, endsAt }) => myReservation && endsAt > iso(now)))
    throw refuse.conflict('Masz już rezerwację na ten dzień otwarty. Anuluj ją, aby wybrać inny termin.')
  const { spotsLeft } = slots.find(({ id }) => id === slotId)!
  if (spotsLeft === 0) throw refuse.conflict('Ten termin jest już zajęty.')
  if (spotsLeft < booking.guestCount) throw refuse.conflict('Na ten termin nie ma tylu wolnych miejsc.')
  countAct(db, user.id, now)
  db.insert('openHouseReservations', { ...booking, slotId, userId: user.id, createdAt: now })
  tellHost(service, user, event, 'rezerwuje termin w dniu otwartym.')
  return event
}

export function cancelReservation(service: Service, user: User, id: number): OpenHouse {
  const { db, clock } = service
  const reservation = findReservation(db, id)
  if (!reservation) throw refuse.notFound()
  if (reservation.userId !== user.id) throw refuse.forbidden()
  const event = findOpenHouse(db, reservation.eventId)!
  if (isOver(event, findSlot(db, reservation.slotId)!, clock.now())) throw refuse.conflict(TOO_LATE)
  countAct(db, user.id, clock.now())
  db.run('DELETE FROM openHouseReservations WHERE id = ?', id)
  tellHost(service, user, event, LEAVES)
  return event
}

/** For a guest whose account goes, and all reservations with it. */
export function tellHostsOfLeaving(service: Service, user: User): void {
  const events = findOpenHouses(
    service.db,
    `id IN (SELECT eventId FROM openHouseSlots JOIN openHouseReservations ON slotId = openHouseSlots.id
            WHERE userId = ? AND endsAt > ?)`,
    user.id,
    service.clock.now(),
  )
  for (const event of events) tellHost(service, user, event, LEAVES)
}

function tellHost({ db, outbox }: Service, user: User, { listingId, hostId }: OpenHouse, act: string): void {
  const { title } = findListing(db, listingId)!
  pushAboutListing(outbox, listingId, { to: hostId, from: user.id, tie: 'visit', title, body: `${user.name} ${act}` })
}
