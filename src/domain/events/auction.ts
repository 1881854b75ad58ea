import { asRecord, isRecord, readEach, readId, readText, readTime } from '@/core/read'

import { type ClosedStatus, readClosedStatus } from '../listing/lifecycle'
import { resolveMediaUrl } from '../mediaUrl'
import { type CurrencyCode, normalizeListingCurrency } from '../money'
import { readNumberOrZero } from '../numberReaders'
import { type Position, readPosition } from '../places'

/** A "SCHEDULED" auction may have started since: see `auctionHasStarted`. */
export type AuctionStatus = 'SCHEDULED' | 'LIVE' | 'ENDED' | 'CANCELLED'

export type AuctionBid = {
  id: number
  amount: number
  currency: CurrencyCode
  createdAt: string
  /** The bidder's label from the service; only the host gets names. */
  bidder: string
  /** Replaces the name for everybody but the host. The first bidder is 1. */
  bidderNumber: number | null
  /** Only for the host. */
  bidderId: number | null
  isMine: boolean
}

/** An auction as its viewer may see it. Times are in ms by the server clock; 0 if they can't be read. */
export type Auction = {
  id: number
  offerId: number
  /** The auction's own title, else the listing's. */
  title: string
  description: string
  status: AuctionStatus
  startsAt: number
  /** Late bids extend it. */
  endsAt: number
  /** The highest bid, else the start price. */
  price: number
  currency: CurrencyCode
  /** Minimum for the next bid. */
  nextMinBid: number
  /** 0 if the host set none. */
  minIncrement: number
  bidCount: number
  isHost: boolean
  isLeading: boolean
  /** The viewer has bid at least once. */
  hasBid: boolean
  /** The auction has ended, and the highest bid is enough for the host. */
  hasWinner: boolean
  /** The winner is no longer bound, for instance because the home was sold to another buyer or is auctioned again. */
  isWinOver: boolean
  /** The status that closed the listing for this viewer; null while it is open. */
  listingClosedAs: ClosedStatus | null
  hostId: number | null
  hostName: string
  city: string
  district: string
  photo: string | null
  position: Position | null
  /** Newest first. */
  recentBids: readonly AuctionBid[]
}

const known: readonly unknown[] = ['SCHEDULED', 'LIVE', 'CANCELLED'] satisfies AuctionStatus[]

function readBid(json: unknown): AuctionBid | null {
  const bid = asRecord(json)
  const id = readId(bid.id)
  if (id === null) return null
  return {
    id,
    amount: readNumberOrZero(bid.amount),
    currency: normalizeListingCurrency(bid.currency),
    createdAt: readText(bid.createdAt),
    bidder: readText(bid.bidderLabel),
    bidderNumber: readId(bid.bidderNumber),
    bidderId: readId(bid.bidderUserId),
    isMine: bid.isMine === true,
  }
}

export function readAuction(json: unknown): Auction | null {
  if (!isRecord(json)) return null
  const [id, offerId] = [readId(json.id), readId(json.offerId)]
  if (id === null || offerId === null) return null
  const offer = asRecord(json.offer)
  const status = known.includes(json.status) ? (json.status as AuctionStatus) : 'ENDED'
  const startPrice = readNumberOrZero(json.startPrice)
  const bidCount = readNumberOrZero(json.bidCount)
  const recentBids = readEach(json.recentBids, readBid) ?? []
  return {
    id,
    offerId,
    title: readText(json.title) || readText(offer.title),
    description: readText(json.description),
    status,
    startsAt: readTime(json.startsAt),
    endsAt: readTime(json.effectiveEndsAt),
    price: readNumberOrZero(json.currentPrice) || startPrice,
    currency: normalizeListingCurrency(json.currency),
    nextMinBid: readNumberOrZero(json.nextMinBid) || startPrice,
    minIncrement: readNumberOrZero(json.minIncrement),
    bidCount,
    isHost: json.isHost === true,
    isLeading: json.isLeading === true,
    hasBid: json.hasBid === true || recentBids.some(({ isMine }) => isMine),
    hasWinner: status === 'ENDED' && bidCount > 0 && json.hasWinner !== false,
    isWinOver: json.isWinOver === true,
    listingClosedAs: readClosedStatus(offer),
    hostId: readId(json.hostUserId),
    hostName: readText(asRecord(json.host).name),
    city: readText(offer.city),
    district: readText(offer.district),
    photo: resolveMediaUrl(offer.imageUrl),
    position: readPosition(offer.lat, offer.lng),
    recentBids,
  }
}

/** State of the viewer's own bids. */
export type Standing = 'leading' | 'outbid' | 'won' | 'winOver' | 'lost' | 'noWinner' | 'calledOff'

/** Null if the viewer hasn't bid. Ignores the clock, because only the service knows the outcome. */
export function standingIn({ status, hasBid, isLeading, hasWinner, isWinOver }: Auction): Standing | null {
  if (!hasBid) return null
  if (status === 'CANCELLED') return 'calledOff'
  if (status !== 'ENDED') return isLeading ? 'leading' : 'outbid'
  if (!hasWinner) return 'noWinner'
  if (!isLeading) return 'lost'
  return isWinOver ? 'winOver' : 'won'
}

/** The short form of an auction in the ticker. */
export type AuctionNews = Pick<
  Auction,
  'id' | 'offerId' | 'title' | 'city' | 'district' | 'price' | 'currency' | 'bidCount'
>

export function readAuctionNews(json: unknown): AuctionNews | null {
  const item = asRecord(json)
  const [id, offerId] = [readId(item.eventId), readId(item.offerId)]
  if (id === null || offerId === null) return null
  return {
    id,
    offerId,
    title: readText(item.title),
    city: readText(item.city),
    district: readText(item.district),
    price: readNumberOrZero(item.currentPrice),
    currency: normalizeListingCurrency(item.currency),
    bidCount: readNumberOrZero(item.bidCount),
  }
}
