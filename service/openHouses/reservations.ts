/*
 * Books and cancels places in the slots of open houses, and tells the host about it. Both actions
 * load the rows, refuse what isn't allowed, call limitActions, write, and only then notify, so a
 * refused request sends nothing. They return the stored event, from which the routes build the
 * response.
 */
import { limitActions } from '../accounts/rateLimits'
import { type UserRow } from '../accounts/store'
import { requireNotBlocked } from '../blocks/hasBlocked'
import { httpErrors } from '../lib/httpErrors'
import { type Service } from '../lib/service'
import { iso } from '../lib/time'
import { integer, nullable, read, text } from '../lib/validation'
import { pushAboutListing } from '../listings/listingPush'
import { findListing } from '../listings/store'
import { viewerOf } from '../listings/viewer'
import { type OpenHouse, type Slot, findOpenHouse, findOpenHouses, findReservation, findSlot } from './store'
import { toEvent } from './views'

const TOO_LATE = 'Ten termin jest nieaktualny.'
const LEAVES = 'rezygnuje z terminu w dniu otwartym.'
/**
 * A slot can be booked or given up while it is running. One that ends at 11:00 is still open at
 * 10:59, and over at 11:00 sharp.
 */
const isOver = ({ status }: OpenHouse, { endsAt }: Slot, now: number) => status === 'CANCELLED' || endsAt <= now

export function reserve(service: Service, user: UserRow, slotId: number, body: Record<string, unknown>): OpenHouse {
  const { db, clock } = service
  const now = clock.now()
  const booking = read(body, { guestCount: integer({ min: 1, max: 5 }), note: nullable(text({ max: 500 })) })
  const slot = findSlot(db, slotId)
  if (!slot) throw httpErrors.notFound()
  const event = findOpenHouse(db, slot.eventId)!
  if (event.hostId === user.id) throw httpErrors.forbidden('Gospodarz nie rezerwuje terminu u siebie.')
  requireNotBlocked(db, user, event.hostId)
  if (isOver(event, slot, now)) throw httpErrors.conflict(TOO_LATE)
  // The free spots are taken from the view that clients get, so booking follows the same count
  // they see, including visits that one reservation fills.
  const { slots } = toEvent(db, event, viewerOf(db, user), now)
  // Only a slot that hasn't ended blocks another booking, so a guest whose visit is over may book
  // a later slot of the same event. Both times are ISO texts, which sort by time.
  if (slots.some(({ myReservation, endsAt }) => myReservation && endsAt > iso(now)))
    throw httpErrors.conflict('Masz już rezerwację na ten dzień otwarty. Anuluj ją, aby wybrać inny termin.')
  const { spotsLeft } = slots.find(({ id }) => id === slotId)!
  if (spotsLeft === 0) throw httpErrors.conflict('Ten termin jest już zajęty.')
  // With 1 spot left, a booking for 2 is refused here, and one for 1 goes through.
  if (spotsLeft < booking.guestCount) throw httpErrors.conflict('Na ten termin nie ma tylu wolnych miejsc.')
  limitActions(db, user.id, now)
  db.insert('openHouseReservations', { ...booking, slotId, userId: user.id, createdAt: now })
  notifyHost(service, user, event, 'rezerwuje termin w dniu otwartym.')
  return event
}

export function cancelReservation(service: Service, user: UserRow, id: number): OpenHouse {
  const { db, clock } = service
  const reservation = findReservation(db, id)
  if (!reservation) throw httpErrors.notFound()
  if (reservation.userId !== user.id) throw httpErrors.forbidden()
  const event = findOpenHouse(db, reservation.eventId)!
  // A reservation for a past slot or a cancelled event can't be deleted here, so it stays among
  // the guest's visits.
  if (isOver(event, findSlot(db, reservation.slotId)!, clock.now())) throw httpErrors.conflict(TOO_LATE)
  limitActions(db, user.id, clock.now())
  db.run('DELETE FROM openHouseReservations WHERE id = ?', id)
  notifyHost(service, user, event, LEAVES)
  return event
}

/** Notifies the hosts when a guest's account, and all its reservations, are deleted. */
export function notifyHostsOfLeaving(service: Service, user: UserRow): void {
  // Finds the events through the reservations, so it must run before those are deleted. A host
  // gets one push per event, even if the guest has several slots in it.
  const events = findOpenHouses(
    service.db,
    `id IN (SELECT eventId FROM openHouseSlots JOIN openHouseReservations ON slotId = openHouseSlots.id
            WHERE userId = ? AND endsAt > ?)`,
    user.id,
    service.clock.now(),
  )
  for (const event of events) notifyHost(service, user, event, LEAVES)
}

/**
 * The act is the rest of a sentence that begins with the guest's name.
 */
function notifyHost({ db, outbox }: Service, user: UserRow, { listingId, hostId }: OpenHouse, act: string): void {
  const { title } = findListing(db, listingId)!
  pushAboutListing(outbox, listingId, { to: hostId, from: user.id, tie: 'visit', title, body: `${user.name} ${act}` })
}
