import { MAX_EVENT_DESCRIPTION_LENGTH, MAX_EVENT_TITLE_LENGTH } from '@/domain/limits'

import { limitActions } from '../accounts/rateLimits'
import { type UserRow } from '../accounts/store'
import { httpErrors } from '../lib/httpErrors'
import { type Service } from '../lib/service'
import { MAX_MONEY, id, integer, nullable, price, read, text, time, withDefault } from '../lib/validation'
import { ownListingForEvent } from '../listings/access'
import { type AuctionRow, OPEN, findAuction, findAuctions } from './store'
import { releaseWinners } from './wins'

export function createAuction(service: Service, user: UserRow, body: Record<string, unknown>): AuctionRow {
  const { db, clock } = service
  const { offerId, ...facts } = read(body, {
    offerId: id,
    title: nullable(text({ max: MAX_EVENT_TITLE_LENGTH })),
    description: nullable(text({ max: MAX_EVENT_DESCRIPTION_LENGTH })),
    startPrice: price,
    reservePrice: withDefault(integer({ min: 0, max: MAX_MONEY }), 0),
    minIncrement: nullable(integer({ min: 0, max: MAX_MONEY })),
    startsAt: time,
    endsAt: time,
  })
  const now = clock.now()
  const listing = ownListingForEvent(db, user, offerId, { now, end: facts.endsAt })
  if (facts.endsAt <= Math.max(now, facts.startsAt))
    throw httpErrors.invalid('Koniec licytacji musi leżeć w przyszłości i po jej początku.')
  if (findAuctions(db, `${OPEN} AND listingId = ?`, now, listing.id).length > 0)
    throw httpErrors.conflict('Ta oferta ma już otwartą licytację.')
  limitActions(db, user.id, now)
  releaseWinners(service, listing, 'Właściciel licytuje tę nieruchomość od nowa')
  const event = { ...facts, listingId: listing.id, hostId: user.id, currency: listing.priceCurrency, createdAt: now }
  return findAuction(db, db.insert('auctions', event))!
}
