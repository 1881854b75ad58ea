/*
 * Defines the HTTP routes of open houses and decides who may see or change them. Handlers get
 * stored events, from a query or from the functions that create, book and cancel, and turn them
 * into views for the current user. Where a route changes something, the view is built after the
 * write, so the response has the new free spots and reservations.
 */
import { type UserRow } from '../accounts/store'
import { BLOCKED_BY } from '../blocks/hasBlocked'
import { httpErrors } from '../lib/httpErrors'
import { mapSafely } from '../lib/records'
import { type Routes } from '../lib/routes'
import { oneOf, read, withDefault } from '../lib/validation'
import { visibleListing } from '../listings/access'
import { viewerOf } from '../listings/viewer'
import { cancelOpenHouse } from './cancel'
import { createOpenHouse } from './create'
import { cancelReservation, reserve } from './reservations'
import { type OpenHouse, UPCOMING, findOpenHouse, findOpenHouses } from './store'
import { toEvent, toTickerItem } from './views'

const OPEN_HOUSE = '/api/mobile/v1/open-house'

export const openHouseRoutes: Routes = (route, service) => {
  const { db, clock } = service
  const eventsFor = (user: UserRow | null, events: OpenHouse[]) => {
    const viewer = viewerOf(db, user)
    // Events without a next slot compare as the word "over", which sorts after ISO times because
    // those begin with a digit. The comparison is a const declared below this function, which
    // works because it is first needed when a request comes in.
    return mapSafely('open house', events, event => toEvent(db, event, viewer, clock.now())).sort((one, other) =>
      soonestFirst(one.nextSlotStartsAt, other.nextSlotStartsAt),
    )
  }
  const eventFor = (user: UserRow | null, event: OpenHouse) => toEvent(db, event, viewerOf(db, user), clock.now())
  /** Upcoming events, without hosts whom the user has blocked. */
  const published = (user: UserRow | null) =>
    findOpenHouses(db, `${UPCOMING} AND hostId NOT IN ${BLOCKED_BY}`, clock.now(), user?.id ?? null)

  route('guest', `GET ${OPEN_HOUSE}/ticker`, ({ user }) => ({
    items: eventsFor(user, published(user)).map(toTickerItem),
  }))

  route('guest', `GET ${OPEN_HOUSE}/events`, ({ user, query }) => {
    const { scope } = read(query, { scope: withDefault(oneOf(['published', 'host', 'reservations']), 'published') })
    if (scope === 'published') return { events: eventsFor(user, published(user)) }
    // Only the published scope works without an account, as the other two search by the user's id.
    if (!user) throw httpErrors.signedOut()
    if (scope === 'host') return { events: eventsFor(user, findOpenHouses(db, 'hostId = ?', user.id)) }
    // The condition in ORDER BY is 0 for slots still ahead and 1 for past ones. At 12:00, slots
    // starting at 10:00, 13:00 and 15:00 come as 13:00, 15:00, 10:00 if each lasts an hour.
    const reservations = db.all<{ id: number; eventId: number }>(
      `SELECT openHouseReservations.id, eventId FROM openHouseReservations
       JOIN openHouseSlots ON openHouseSlots.id = slotId
       WHERE userId = ? ORDER BY endsAt <= ?, startsAt`,
      user.id,
      clock.now(),
    )
    // Gives one item per reservation in the order of the query, so these aren't sorted again by
    // the next slot of the event.
    return {
      reservations: mapSafely('reservation', reservations, ({ id, eventId }) => ({
        reservationId: id,
        event: eventFor(user, findOpenHouse(db, eventId)!),
      })),
    }
  })

  route(
    'user',
    `POST ${OPEN_HOUSE}/events`,
    ({ user, body }) => ({ event: eventFor(user, createOpenHouse(service, user, body)) }),
    { status: 201 },
  )

  route('guest', `GET ${OPEN_HOUSE}/events/:eventId`, ({ user, ids }) => {
    const found = findOpenHouse(db, ids.eventId)
    if (!found) throw httpErrors.notFound()
    // The view is built before access is decided, because it tells whether the user is the host or
    // has a reservation.
    const event = eventFor(user, found)
    // The host and booked guests can still open a cancelled event.
    if (event.isHost || event.slots.some(({ myReservation }) => myReservation)) return { event }
    if (event.status !== 'PUBLISHED') throw httpErrors.notFound()
    // The result isn't used. The call is here for its error, which hides the event when its
    // listing isn't visible to this user.
    visibleListing(db, viewerOf(db, user), event.offerId)
    return { event }
  })

  route('user', `PATCH ${OPEN_HOUSE}/events/:eventId`, ({ user, ids, body }) => {
    const event = findOpenHouse(db, ids.eventId)
    if (!event) throw httpErrors.notFound()
    if (event.hostId !== user.id) throw httpErrors.forbidden()
    // Comes after the ownership check, so others get 403 whatever they send.
    read(body, { status: oneOf(['CANCELLED']) })
    // Repeating the request skips this, so guests aren't notified again, and the answer is the
    // same.
    if (event.status === 'PUBLISHED') cancelOpenHouse(service, event)
    // The event was read before the update and may still say PUBLISHED, so the copy sets the new
    // status.
    return { event: eventFor(user, { ...event, status: 'CANCELLED' }) }
  })

  route('guest', `GET ${OPEN_HOUSE}/offers/:offerId`, ({ user, ids }) => {
    // Sorted by next start, so the first match is the soonest. If Monday is full and Tuesday has a
    // spot, Tuesday is returned; if both are full, Monday is.
    const ahead = eventsFor(user, findOpenHouses(db, `${UPCOMING} AND listingId = ?`, clock.now(), ids.offerId))
    // Prefers an event with free spots to an earlier full one.
    return { event: ahead.find(({ totalSpotsLeft }) => totalSpotsLeft > 0) ?? ahead[0] ?? null }
  })

  route(
    'user',
    `POST ${OPEN_HOUSE}/slots/:slotId/reservations`,
    ({ user, ids, body }) => ({ event: eventFor(user, reserve(service, user, ids.slotId, body)) }),
    { status: 201 },
  )

  route('user', `DELETE ${OPEN_HOUSE}/reservations/:reservationId`, ({ user, ids }) => ({
    event: eventFor(user, cancelReservation(service, user, ids.reservationId)),
  }))
}

/** Past events come last. */
const soonestFirst = (one: string | null, other: string | null) => (one ?? 'over').localeCompare(other ?? 'over')
