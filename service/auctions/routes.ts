import { type UserRow } from '../accounts/store'
import { BLOCKED_BY } from '../blocks/hasBlocked'
import { httpErrors } from '../lib/httpErrors'
import { mapSafely } from '../lib/records'
import { type Routes } from '../lib/routes'
import { oneOf, read, withDefault } from '../lib/validation'
import { visibleListing } from '../listings/access'
import { viewerOf } from '../listings/viewer'
import { cancelAuction } from './cancel'
import { createAuction } from './create'
import { placeBid } from './placeBid'
import { statusOf } from './rules'
import { type AuctionRow, OPEN, findAuction, findAuctions } from './store'
import { toEvent, toTickerItem } from './views'

const AUCTION = '/api/mobile/v1/auction'

export const auctionRoutes: Routes = (route, service) => {
  const { db, clock } = service
  const eventsFor = (user: UserRow | null, auctions: AuctionRow[]) => {
    const viewer = viewerOf(db, user)
    return mapSafely('auction', auctions, auction => toEvent(db, auction, viewer, clock.now()))
  }
  const eventFor = (user: UserRow | null, auction: AuctionRow) => toEvent(db, auction, viewerOf(db, user), clock.now())
  const existing = (auctionId: number) => {
    const auction = findAuction(db, auctionId)
    if (!auction) throw httpErrors.notFound()
    return auction
  }
  /** Ending soonest first, without hosts whom the user has blocked. */
  const live = (user: UserRow | null) =>
    eventsFor(
      user,
      findAuctions(
        db,
        `${OPEN} AND startsAt <= ? AND hostId NOT IN ${BLOCKED_BY} ORDER BY endsAt`,
        clock.now(),
        clock.now(),
        user?.id ?? null,
      ),
    )

  route('guest', `GET ${AUCTION}/ticker`, ({ user }) => ({ items: live(user).map(toTickerItem) }))

  route('guest', `GET ${AUCTION}/events`, ({ user, query }) => {
    const { scope } = read(query, { scope: withDefault(oneOf(['live', 'host', 'bids']), 'live') })
    if (scope === 'live') return { events: live(user) }
    if (!user) throw httpErrors.signedOut()
    if (scope === 'host') {
      const isOverLast = 'hostId = ? ORDER BY isCancelled OR endsAt <= ?, id DESC'
      return { events: eventsFor(user, findAuctions(db, isOverLast, user.id, clock.now())) }
    }
    const bids = db.all<{ bidId: number; id: number }>(
      'SELECT max(id) AS bidId, auctionId AS id FROM auctionBids WHERE userId = ? GROUP BY auctionId ORDER BY bidId DESC',
      user.id,
    )
    return { bids: mapSafely('auction', bids, ({ bidId, id }) => ({ bidId, event: eventFor(user, existing(id)) })) }
  })

  route(
    'user',
    `POST ${AUCTION}/events`,
    ({ user, body }) => ({ event: eventFor(user, createAuction(service, user, body)) }),
    { status: 201 },
  )

  route('guest', `GET ${AUCTION}/events/:eventId`, ({ user, ids }) => {
    const event = eventFor(user, existing(ids.eventId))
    // Bidders still see how an auction ended after a moderator has taken the listing down. Others need access to the
    // listing.
    if (!event.hasBid) visibleListing(db, viewerOf(db, user), event.offerId)
    return { event }
  })

  route('user', `PATCH ${AUCTION}/events/:eventId`, ({ user, ids, body }) => {
    const auction = existing(ids.eventId)
    if (auction.hostId !== user.id) throw httpErrors.forbidden()
    read(body, { status: oneOf(['CANCELLED']) })
    const status = statusOf(auction, clock.now())
    if (status === 'ENDED') throw httpErrors.conflict('Ta licytacja jest zakończona.')
    if (status !== 'CANCELLED') cancelAuction(service, auction)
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
      placeBid(service, user, existing(ids.eventId), body)
      return { event: eventFor(user, existing(ids.eventId)) }
    },
    { status: 201 },
  )
}
