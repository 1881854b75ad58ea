import { type User } from '../accounts/store'
import { id, oneOf, orElse, orNull, read, text, time, whole } from '../frame/fields'
import { Refusal, refuse } from '../frame/refusal'
import { type Routes } from '../frame/routes'
import { type Service } from '../frame/service'
import { ownOpenListing } from '../listings/access'
import { viewerOf } from '../listings/viewer'
import { pushAboutAuction } from './push'
import { endAfterBid, nextMinBid, statusOf } from './rules'
import { type Auction, OPEN, bidsOf, findAuction, findAuctions } from './store'
import { toEvent, toTickerItem } from './views'

const AUCTION = '/api/mobile/v1/auction'

export const auctionRoutes: Routes = (route, service) => {
  const { db, clock } = service
  const eventFor = (user: User | null, auction: Auction) => toEvent(db, auction, viewerOf(db, user), clock.now())
  const existing = (auctionId: number) => {
    const auction = findAuction(db, auctionId)
    if (!auction) throw refuse.notFound()
    return auction
  }
  /** The next to end first, without hosts whom the reader blocked. */
  const live = (user: User | null) =>
    findAuctions(
      db,
      `${OPEN} AND startsAt <= ? AND hostId NOT IN (SELECT blockedUserId FROM blocks WHERE userId = ?) ORDER BY endsAt`,
      clock.now(),
      clock.now(),
      user?.id ?? null,
    ).map(auction => eventFor(user, auction))

  route('guest', `GET ${AUCTION}/ticker`, ({ user }) => ({ items: live(user).map(toTickerItem) }))

  route('guest', `GET ${AUCTION}/events`, ({ user, query }) => {
    const { scope } = read(query, { scope: orElse(oneOf(['live', 'host', 'bids']), 'live') })
    if (scope === 'live') return { events: live(user) }
    if (!user) throw refuse.signedOut()
    if (scope === 'host')
      return { events: findAuctions(db, 'hostId = ? ORDER BY id DESC', user.id).map(each => eventFor(user, each)) }
    const bids = db.all<{ bidId: number; auctionId: number }>(
      'SELECT max(id) AS bidId, auctionId FROM auctionBids WHERE userId = ? GROUP BY auctionId ORDER BY bidId DESC',
      user.id,
    )
    return { bids: bids.map(({ bidId, auctionId }) => ({ bidId, event: eventFor(user, existing(auctionId)) })) }
  })

  route(
    'user',
    `POST ${AUCTION}/events`,
    ({ user, body }) => ({ event: eventFor(user, createAuction(service, user, body)) }),
    { status: 201 },
  )

  route('guest', `GET ${AUCTION}/events/:eventId`, ({ user, ids }) => ({
    event: eventFor(user, existing(ids.eventId)),
  }))

  route('user', `PATCH ${AUCTION}/events/:eventId`, ({ user, ids, body }) => {
    const auction = existing(ids.eventId)
    if (auction.hostId !== user.id) throw refuse.forbidden()
    read(body, { status: oneOf(['CANCELLED']) })
    if (statusOf(auction, clock.now()) === 'ENDED') throw refuse.conflict('Ta licytacja jest zakończona.')
    db.update('auctions', auction.id, { isCancelled: true })
    return { event: eventFor(user, existing(auction.id)) }
  })

  route('guest', `GET ${AUCTION}/offers/:offerId`, ({ user, ids }) => {
    const [auction] = findAuctions(db, `${OPEN} AND listingId = ?`, clock.now(), ids.offerId)
    return { event: auction ? eventFor(user, auction) : null }
  })

  route(
    'user',
    `POST ${AUCTION}/events/:eventId/bids`,
    ({ user, ids, body }) => {
      const auction = existing(ids.eventId)
      const { amount } = read(body, { amount: whole({ min: 1 }) })
      placeBid(service, user, auction, amount)
      return { event: eventFor(user, existing(auction.id)) }
    },
    { status: 201 },
  )
}

function createAuction({ db, clock }: Service, user: User, body: Record<string, unknown>): Auction {
  const { offerId, ...facts } = read(body, {
    offerId: id,
    title: orNull(text({ max: 200 })),
    description: orNull(text({ max: 5000 })),
    startPrice: whole({ min: 1 }),
    reservePrice: orElse(whole({ min: 0 }), 0),
    minIncrement: orNull(whole({ min: 0 })),
    startsAt: time,
    endsAt: time,
  })
  const now = clock.now()
  const listing = ownOpenListing(db, user, offerId, now)
  if (facts.endsAt <= Math.max(now, facts.startsAt))
    throw refuse.invalid('Koniec licytacji musi leżeć w przyszłości i po jej początku.')
  if (findAuctions(db, `${OPEN} AND listingId = ?`, now, listing.id).length > 0)
    throw refuse.conflict('Ta oferta ma już otwartą licytację.')
  const event = { ...facts, listingId: listing.id, hostId: user.id, currency: listing.priceCurrency, createdAt: now }
  return findAuction(db, db.insert('auctions', event))!
}

function placeBid(service: Service, user: User, auction: Auction, amount: number): void {
  const { db, clock } = service
  const now = clock.now()
  if (auction.hostId === user.id) throw refuse.forbidden('Organizator nie licytuje u siebie.')
  if (statusOf(auction, now) !== 'LIVE') throw refuse.conflict('Ta licytacja nie przyjmuje teraz ofert.')
  const leading = bidsOf(db, auction.id).at(-1)
  const least = nextMinBid(auction, leading)
  if (amount < least)
    throw new Refusal(422, `Minimalna oferta to ${least} ${auction.currency}.`, { error_code: 'BID_TOO_LOW' })

  db.insert('auctionBids', { auctionId: auction.id, userId: user.id, amount, createdAt: now })
  db.update('auctions', auction.id, { endsAt: endAfterBid(auction, now) })
  if (leading && leading.userId !== user.id)
    pushAboutAuction(service, auction, leading.userId, 'AUCTION_OUTBID', 'Ktoś przebił Twoją ofertę.')
}
