import { request, type Result } from '@/core/api'
import { keepEqual, keepRecordsById, useUserQuery, useViewerQuery } from '@/core/query'
import { asRecord, readEach, readId } from '@/core/read'

import { type Auction, type AuctionNews, readAuction, readAuctionNews } from './auction'
import { auctionIsOver } from './auctionTime'
import { serviceTime } from './serviceClock'

export const PATH = '/api/mobile/v1/auction'

/** All questions about auctions begin with it. */
export const AUCTIONS = 'auctions'

type Asking = { during?: 'focused' | 'mounted'; everyMs?: number | false; enabled?: boolean }

/** That there is none is an answer, too. */
export type FoundAuction = { auction: Auction | null }

type Call = { token: string | null; signal?: AbortSignal }

export async function loadAuction(path: string, call: Call): Promise<Result<FoundAuction>> {
  const calledAt = Date.now()
  const answer = await request(PATH + path, {
    ...call,
    read: data => {
      const { event } = asRecord(data)
      const auction = readAuction(event, calledAt)
      return event === null || auction ? { auction } : null
    },
  })
  return !answer.ok && answer.kind === 'unknownPath' ? { ok: true, value: { auction: null } } : answer
}

const NEWS_MS = 4000
const CALM_MS = 30_000

/** While it runs every few seconds, and just after its end: a late bid may have moved that. */
function untilNextLook(auction: Auction | null | undefined): number | false {
  if (!auction || (auction.status !== 'LIVE' && auction.status !== 'SCHEDULED')) return false
  const now = serviceTime()
  const next = auction.startsAt > now ? auction.startsAt : auction.endsAt
  const untilNext = next > now ? next - now + 200 : NEWS_MS
  return Math.min(Math.max(untilNext, 1000), auction.startsAt > now ? CALM_MS : NEWS_MS)
}

export const useAuction = (id: number | null) =>
  useViewerQuery<FoundAuction>({
    key: [AUCTIONS, 'one', id],
    load: (token, signal) => loadAuction(`/events/${id}`, { token, signal }),
    everyMs: found => untilNextLook(found?.auction),
    keepEqual,
    showsListings: true,
    enabled: id !== null,
  })

/** The auction of a listing, as long as it is open. */
export function useOfferAuction(offerId: number): Auction | null {
  const { data } = useViewerQuery<FoundAuction>({
    key: [AUCTIONS, 'offer', offerId],
    load: (token, signal) => loadAuction(`/offers/${offerId}`, { token, signal }),
    everyMs: found => (found?.auction ? CALM_MS : false),
    keepEqual,
    showsListings: true,
  })
  const auction = data?.auction
  return auction && !auctionIsOver(auction) ? auction : null
}

function loadList(scope: 'live' | 'host', call: Call) {
  const calledAt = Date.now()
  const read = (data: unknown) => readEach(asRecord(data).events, event => readAuction(event, calledAt))
  return request(`${PATH}/events?scope=${scope}`, { ...call, read })
}

/** What runs now, the next to end first. */
export const useLiveAuctions = (asking: Asking = {}) =>
  useViewerQuery<readonly Auction[]>({
    key: [AUCTIONS, 'live'],
    load: (token, signal) => loadList('live', { token, signal }),
    keepEqual: keepRecordsById<Auction>,
    showsListings: true,
    ...asking,
  })

export const useHostAuctions = (asking: Asking = {}) =>
  useUserQuery<readonly Auction[]>({
    key: [AUCTIONS, 'host'],
    load: ({ token }, signal) => loadList('host', { token, signal }),
    keepEqual: keepRecordsById<Auction>,
    showsListings: true,
    ...asking,
  })

/** What the user has bid on; the ids are those of the bids. */
export type BidOn = { id: number; auction: Auction }

function readBidOn(json: unknown): BidOn | null {
  const { bidId, event } = asRecord(json)
  const [id, auction] = [readId(bidId), readAuction(event)]
  return id === null || !auction ? null : { id, auction }
}

export const useAuctionBids = (asking: Asking = {}) =>
  useUserQuery<readonly BidOn[]>({
    key: [AUCTIONS, 'bids'],
    load: ({ token }, signal) =>
      request(`${PATH}/events?scope=bids`, {
        token,
        signal,
        read: data => readEach(asRecord(data).bids, readBidOn),
      }),
    keepEqual: keepRecordsById<BidOn>,
    showsListings: true,
    ...asking,
  })

export const useAuctionTicker = (asking: Asking = {}) =>
  useViewerQuery<readonly AuctionNews[]>({
    key: [AUCTIONS, 'ticker'],
    load: (token, signal) =>
      request(`${PATH}/ticker`, { token, signal, read: data => readEach(asRecord(data).items, readAuctionNews) }),
    keepEqual: keepRecordsById<AuctionNews>,
    showsListings: true,
    ...asking,
  })
