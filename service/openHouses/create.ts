/*
 * Turns a host's request into an open house with bookable slots. The body, the listing, the number
 * of upcoming events, the time windows and overlaps with other events are checked before anything
 * is inserted. The event row goes in first, because each slot row needs its id.
 */
import { MAX_EVENT_DESCRIPTION_LENGTH, MAX_EVENT_TITLE_LENGTH, MAX_OPEN_HOUSE_SLOTS } from '@/domain/limits'

import { limitActions } from '../accounts/rateLimits'
import { type UserRow } from '../accounts/store'
import { httpErrors } from '../lib/httpErrors'
import { type Service } from '../lib/service'
import { arrayOf, id, integer, nullable, oneOf, read, record, text, time } from '../lib/validation'
import { ownListingForEvent } from '../listings/access'
import { VISIT_MODES, splitIntoSlots } from './slots'
import { OPEN_BETWEEN, type OpenHouse, UPCOMING, findOpenHouse, findOpenHouses } from './store'

/** Maximum of upcoming open houses per listing, because each one slows down the lists of events. */
const MAX_AHEAD = 10

const timeWindow = record({ startsAt: time, endsAt: time, capacity: integer({ min: 1, max: 50 }) })

export function createOpenHouse({ db, clock }: Service, user: UserRow, body: Record<string, unknown>): OpenHouse {
  const {
    offerId,
    slots: windows,
    ...facts
  } = read(body, {
    offerId: id,
    title: nullable(text({ max: MAX_EVENT_TITLE_LENGTH })),
    description: nullable(text({ max: MAX_EVENT_DESCRIPTION_LENGTH })),
    visitMode: oneOf(VISIT_MODES),
    slots: arrayOf(timeWindow),
  })
  const now = clock.now()
  // The end of the latest window, since windows may come in any order. For an empty list this
  // would be -Infinity, and the slot count check below refuses such a list.
  const end = Math.max(...windows.map(({ endsAt }) => endsAt))
  const listing = ownListingForEvent(db, user, offerId, { now, end })
  if (findOpenHouses(db, `listingId = ? AND ${UPCOMING}`, listing.id, now).length >= MAX_AHEAD)
    throw httpErrors.conflict(`Jedna oferta może mieć naraz najwyżej ${MAX_AHEAD} dni otwartych.`)
  for (const { startsAt, endsAt } of windows) {
    if (startsAt <= now) throw httpErrors.invalid('Termin musi leżeć w przyszłości.')
    if (endsAt <= startsAt) throw httpErrors.invalid('Koniec terminu musi być po jego początku.')
  }
  // A window shorter than one visit adds no slots, so 30 minutes of SLOT_60 give none. The request
  // fails for that only if no other window yields a slot.
  const slots = windows.flatMap(window => splitIntoSlots(window, facts.visitMode))
  if (slots.length === 0 || slots.length > MAX_OPEN_HOUSE_SLOTS)
    throw httpErrors.invalid(`Dzień otwarty musi mieć od 1 do ${MAX_OPEN_HOUSE_SLOTS} terminów.`)
  // Overlapping events would be booked for the same hour. This also stops a retry from creating a duplicate.
  for (const { startsAt, endsAt } of windows)
    if (findOpenHouses(db, `listingId = ? AND ${OPEN_BETWEEN}`, listing.id, endsAt, startsAt).length > 0)
      throw httpErrors.conflict('W tym czasie ta oferta ma już dzień otwarty.')

  // Comes after all the checks, so a refused request never gets this far.
  limitActions(db, user.id, now)
  // The facts are the title, description and visit mode. The windows themselves aren't stored,
  // only the slots made from them.
  const eventId = db.insert('openHouses', { ...facts, listingId: listing.id, hostId: user.id, createdAt: now })
  for (const slot of slots) db.insert('openHouseSlots', { ...slot, eventId })
  return findOpenHouse(db, eventId)!
}
