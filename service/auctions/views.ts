import { DELETED_ACCOUNT } from '../accounts/deletedAccount'
import { findUser } from '../accounts/store'
import { type Db } from '../lib/database'
import { iso } from '../lib/time'
import { toOffer } from '../listings/offer'
import { findListing } from '../listings/store'
import { type Viewer } from '../listings/viewer'
import { nextMinBid, statusOf, winningBid } from './rules'
import { type AuctionRow, bidsOf } from './store'

const RECENT_BIDS = 20

/** The auction's JSON for this viewer. Only the host sees the bidders' names. */
export function toEvent(db: Db, auction: AuctionRow, viewer: Viewer, now: number) {
  const { id, listingId, hostId, title, description, startsAt, endsAt, startPrice, currency, minIncrement } = auction
  const listing = findListing(db, listingId)!
  const offer = toOffer(listing, viewer, now)
  const isHost = hostId === viewer.userId
  const bids = bidsOf(db, id)
  const bidders = [...new Set(bids.map(({ userId }) => userId))]
  const leading = bids.at(-1)
  const status = statusOf(auction, now)
  return {
    id,
    offerId: listingId,
    title,
    description,
    status,
    startsAt: iso(startsAt),
    effectiveEndsAt: iso(endsAt),
    timeRemainingMs: auction.isCancelled ? 0 : Math.max(0, endsAt - now),
    startPrice,
    currentPrice: leading?.amount ?? 0,
    currency,
    nextMinBid: nextMinBid(auction, leading),
    minIncrement,
    bidCount: bids.length,
    isHost,
    isLeading: leading !== undefined && leading.userId === viewer.userId,
    // `recentBids` may not include the viewer's.
    hasBid: bids.some(({ userId }) => userId === viewer.userId),
    hasWinner: status === 'ENDED' && winningBid(auction, bids) !== undefined,
    isWinOver: Boolean(auction.isWinOver),
    hostUserId: hostId,
    host: { name: findUser(db, hostId)!.name },
    offer: {
      // Apps don't warn the winner of a home that is 'SOLD', because it is theirs. That goes for rentals, too.
      status: listing.state === 'SOLD' ? 'SOLD' : offer.status,
      title: offer.title,
      city: offer.city,
      district: offer.district,
      imageUrl: offer.images[0] ?? null,
      lat: offer.lat,
      lng: offer.lng,
    },
    recentBids: bids
      .slice(-RECENT_BIDS)
      .reverse()
      .map(bid => ({
        id: bid.id,
        amount: bid.amount,
        currency,
        createdAt: iso(bid.createdAt),
        isMine: bid.userId === viewer.userId,
        ...(isHost && bid.userId !== DELETED_ACCOUNT
          ? { bidderLabel: bid.bidderName, bidderUserId: bid.userId }
          : numbered(bidders.indexOf(bid.userId) + 1)),
      })),
  }
}

/** Apps translate the label, using `bidderNumber`. */
const numbered = (bidderNumber: number) => ({ bidderLabel: `Licytujący ${bidderNumber}`, bidderNumber })

export function toTickerItem({
  id,
  offerId,
  title,
  offer,
  currentPrice,
  startPrice,
  currency,
  bidCount,
}: AuctionEvent) {
  return {
    eventId: id,
    offerId,
    title: title ?? offer.title,
    city: offer.city,
    district: offer.district,
    currentPrice: currentPrice || startPrice,
    currency,
    bidCount,
  }
}

type AuctionEvent = ReturnType<typeof toEvent>
