import { MAX_EVENT_DESCRIPTION_LENGTH, MAX_EVENT_TITLE_LENGTH, MAX_OPEN_HOUSE_SLOTS } from '@/domain/limits'

import { countAct } from '../accounts/attempts'
import { type User } from '../accounts/store'
import { id, listOf, oneOf, orNull, read, record, text, time, whole } from '../frame/fields'
import { refuse } from '../frame/refusal'
import { type Service } from '../frame/service'
import { ownListingForEvent } from '../listings/access'
import { VISIT_MODES, cut } from './slots'
import { AHEAD, OPEN_BETWEEN, type OpenHouse, findOpenHouse, findOpenHouses } from './store'

/** More would only keep everybody waiting who looks at them. */
const MOST_AHEAD = 10

const timeWindow = record({ startsAt: time, endsAt: time, capacity: whole({ min: 1, max: 50 }) })

export function createOpenHouse({ db, clock }: Service, user: User, body: Record<string, unknown>): OpenHouse {
  const {
    offerId,
    slots: windows,
    ...facts
  } = read(body, {
    offerId: id,
    title: orNull(text({ max: MAX_EVENT_TITLE_LENGTH })),
    description: orNull(text({ max: MAX_EVENT_DESCRIPTION_LENGTH })),
    visitMode: oneOf(VISIT_MODES),
    slots: listOf(timeWindow),
  })
  const now = clock.now()
  const end = Math.max(...windows.map(({ endsAt }) => endsAt))
  const listing = ownListingForEvent(db, user, offerId, { now, end })
  if (findOpenHouses(db, `listingId = ? AND ${AHEAD}`, listing.id, now).length >= MOST_AHEAD)
    throw refuse.conflict(`Jedna oferta może mieć naraz najwyżej ${MOST_AHEAD} dni otwartych.`)
  for (const { startsAt, endsAt } of windows) {
    if (startsAt <= now) throw refuse.invalid('Termin musi leżeć w przyszłości.')
    if (endsAt <= startsAt) throw refuse.invalid('Koniec terminu musi być po jego początku.')
  }
  const slots = windows.flatMap(window => cut(window, facts.visitMode))
  if (slots.length === 0 || slots.length > MAX_OPEN_HOUSE_SLOTS)
    throw refuse.invalid(`Dzień otwarty musi mieć od 1 do ${MAX_OPEN_HOUSE_SLOTS} terminów.`)
  // Guests of both would book the same hour; and whoever got no answer announces the same again.
  for (const { startsAt, endsAt } of windows)
    if (findOpenHouses(db, `listingId = ? AND ${OPEN_BETWEEN}`, listing.id, endsAt, startsAt).length > 0)
      throw refuse.conflict('W tym czasie ta oferta ma już dzień otwarty.')

  countAct(db, user.id, now)
  const eventId = db.insert('openHouses', { ...facts, listingId: listing.id, hostId: user.id, createdAt: now })
  for (const slot of slots) db.insert('openHouseSlots', { ...slot, eventId })
  return findOpenHouse(db, eventId)!
}
