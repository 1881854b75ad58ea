import { type QueryTiming } from '@/core/query'
import { asRecord, readId } from '@/core/read'
import { type Auction, auctionIsOver, readAuction, readAuctionNews, standingIn } from '@/domain/events'

import { useEvent, useEvents, useOwnEvents } from '../events'
import { recordServerTime, serverTime } from './serverClock'

const root = '/api/mobile/v1/auction'

export const auctions = {
  root,
  read: (json: unknown, calledAt?: number) => {
    if (calledAt) recordServerTime(json, calledAt)
    return readAuction(json)
  },
}

const NEWS_MS = 4000
const CALM_MS = 30_000

/**
 * The polling interval in ms. Running auctions are polled every few seconds, also just after their end, because a late
 * bid may have moved it. Won ones are polled, too, because the winner may still lose the home.
 */
function auctionPollInterval(auction: Auction): number | false {
  const { status, startsAt, endsAt } = auction
  if (standingIn(auction) === 'won') return CALM_MS
  if (status !== 'LIVE' && status !== 'SCHEDULED') return false
  const now = serverTime()
  const next = startsAt > now ? startsAt : endsAt
  const untilNext = next > now ? next - now + 200 : NEWS_MS
  return Math.min(Math.max(untilNext, 1000), startsAt > now ? CALM_MS : NEWS_MS)
}

export const useAuction = (id: number | null) =>
  useEvent({ ...auctions, path: `/events/${id}`, refetchInterval: auctionPollInterval, enabled: id !== null })

/** The auction of a listing, as long as it is open. */
export function useOfferAuction(offerId: number): Auction | null {
  const { data } = useEvent({ ...auctions, path: `/offers/${offerId}`, refetchInterval: () => CALM_MS })
  const auction = data?.event
  return auction && !auctionIsOver(auction, serverTime()) ? auction : null
}

export const LIVE = '/events?scope=live'

/** Running auctions, the next to end first. */
export const useLiveAuctions = (timing?: QueryTiming) => useEvents({ ...auctions, path: LIVE, name: 'events' }, timing)

export const useHostAuctions = (timing?: QueryTiming) =>
  useOwnEvents({ ...auctions, path: '/events?scope=host', name: 'events' }, timing)

/** An auction on which the user has bid; `id` is the bid's. */
type BidOn = { id: number; auction: Auction }

function readBidOn(json: unknown): BidOn | null {
  const { bidId, event } = asRecord(json)
  const [id, auction] = [readId(bidId), readAuction(event)]
  return id === null || !auction ? null : { id, auction }
}

export const useAuctionBids = (timing?: QueryTiming) =>
  useOwnEvents({ root, path: '/events?scope=bids', name: 'bids', read: readBidOn }, timing)

export const useAuctionTicker = (timing?: QueryTiming) =>
  useEvents({ root, path: '/ticker', name: 'items', read: readAuctionNews }, timing)
