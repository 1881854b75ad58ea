import { MAX_EVENT_DESCRIPTION_LENGTH, MAX_EVENT_TITLE_LENGTH } from '@/domain/limits'

import { countAct } from '../accounts/attempts'
import { type User } from '../accounts/store'
import { MOST_MONEY, id, orElse, orNull, price, read, text, time, whole } from '../frame/fields'
import { refuse } from '../frame/refusal'
import { type Service } from '../frame/service'
import { ownListingForEvent } from '../listings/access'
import { type Auction, OPEN, findAuction, findAuctions } from './store'
import { endWins } from './wins'

export function createAuction(service: Service, user: User, body: Record<string, unknown>): Auction {
  const { db, clock } = service
  const { offerId, ...facts } = read(body, {
    offerId: id,
    title: orNull(text({ max: MAX_EVENT_TITLE_LENGTH })),
    description: orNull(text({ max: MAX_EVENT_DESCRIPTION_LENGTH })),
    startPrice: price,
    reservePrice: orElse(whole({ min: 0, max: MOST_MONEY }), 0),
    minIncrement: orNull(whole({ min: 0, max: MOST_MONEY })),
    startsAt: time,
    endsAt: time,
  })
  const now = clock.now()
  const listing = ownListingForEvent(db, user, offerId, { now, end: facts.endsAt })
  if (facts.endsAt <= Math.max(now, facts.startsAt))
    throw refuse.invalid('Koniec licytacji musi leżeć w przyszłości i po jej początku.')
  if (findAuctions(db, `${OPEN} AND listingId = ?`, now, listing.id).length > 0)
    throw refuse.conflict('Ta oferta ma już otwartą licytację.')
  countAct(db, user.id, now)
  endWins(service, listing, 'Właściciel licytuje tę nieruchomość od nowa')
  const event = { ...facts, listingId: listing.id, hostId: user.id, currency: listing.priceCurrency, createdAt: now }
  return findAuction(db, db.insert('auctions', event))!
}
