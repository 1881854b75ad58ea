import { asRecord, isRecord, readEach, readId, readText, readTime } from '@/core/read'

import { resolveMediaUrl } from '../mediaUrl'
import { type CurrencyCode, normalizeListingCurrency } from '../money'
import { readNumberOrZero } from '../numberReaders'
import { type Position, readPosition } from '../places'

/** "SCHEDULED" waits for its start, which the clock may have brought since. */
export type AuctionStatus = 'SCHEDULED' | 'LIVE' | 'ENDED' | 'CANCELLED'

export type AuctionBid = {
  id: number
  amount: number
  currency: CurrencyCode
  createdAt: string
  /** As the service names the bidder: the host alone reads names. */
  bidder: string
  /** In place of a name, for all others: who bid first is 1. */
  bidderNumber: number | null
  /** For the host alone. */
  bidderId: number | null
  isMine: boolean
}

/** As its reader may see it. Times are in milliseconds, by the clock of the service; 0 when they can't be read. */
export type Auction = {
  id: number
  offerId: number
  /** Its own, else that of the listing. */
  title: string
  description: string
  status: AuctionStatus
  startsAt: number
  /** Late bids move it on. */
  endsAt: number
  /** The highest bid, else the start price. */
  price: number
  currency: CurrencyCode
  /** What the next bid has to be at least. */
  nextMinBid: number
  /** 0: the host set none. */
  minIncrement: number
  bidCount: number
  isHost: boolean
  isLeading: boolean
  /** The reader has bid at least once. */
  hasBid: boolean
  /** It has ended, and the highest bid is enough for the host. */
  hasWinner: boolean
  /** The winner is no longer bound: the home went to somebody else, for instance, or is auctioned again. */
  isWinOver: boolean
  hostId: number | null
  hostName: string
  city: string
  district: string
  photo: string | null
  position: Position | null
  /** The latest first. */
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
    hostId: readId(json.hostUserId),
    hostName: readText(asRecord(json.host).name),
    city: readText(offer.city),
    district: readText(offer.district),
    photo: resolveMediaUrl(offer.imageUrl),
    position: readPosition(offer.lat, offer.lng),
    recentBids,
  }
}

/** How the reader's own bids do. */
export type Standing = 'leading' | 'outbid' | 'won' | 'winOver' | 'lost' | 'noWinner' | 'calledOff'

/** Null for somebody without a bid. How it ended only the service can tell. */
export function standingIn({ status, hasBid, isLeading, hasWinner, isWinOver }: Auction): Standing | null {
  if (!hasBid) return null
  if (status === 'CANCELLED') return 'calledOff'
  if (status !== 'ENDED') return isLeading ? 'leading' : 'outbid'
  if (!hasWinner) return 'noWinner'
  if (!isLeading) return 'lost'
  return isWinOver ? 'winOver' : 'won'
}

/** An auction in a few words. */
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
