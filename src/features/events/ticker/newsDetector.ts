import { serverTime } from '@/data/auctions'
import { type Auction, auctionIsOver, type AuctionNews, type OpenHouseTickerItem } from '@/domain/events'
import { type Listing } from '@/domain/listing'
import { DEFAULT_EUR_PLN_RATE, plnFromListingAmount } from '@/domain/money'

import {
  buildAuctionBidMessage,
  buildAuctionLiveMessage,
  buildNewOfferMessage,
  buildOpenHouseNewMessage,
  buildOpenHouseUrgentMessage,
  buildPriceDropMessage,
} from './messages'
import { type News } from './tickerStore'

/** The latest data of all sources. Undefined for a source that hasn't responded yet. */
export type Reading = {
  listings?: readonly Listing[]
  openHouses?: readonly OpenHouseTickerItem[]
  /** Two lists of running auctions. Either may have a new bid first. */
  auctionTicker?: readonly AuctionNews[]
  liveAuctions?: readonly Auction[]
  /** Ids of open houses with a reservation of the user. Null while unknown. */
  reservedIds?: ReadonlySet<number> | null
}

const HOUR = 3_600_000
/** Older listings are no news. */
const NEW_OFFER_WINDOW_MS = HOUR / 4
const URGENT_OPEN_HOUSE_HOURS = 1
/** Smaller price drops are no news. */
const SMALL_DROP_PLN = 500

/** Uses a fixed exchange rate. Otherwise all prices in euros would drop with the euro. */
const plnOf = ({ price }: Listing) => plnFromListingAmount(price.amount, price.currency, DEFAULT_EUR_PLN_RATE)

const isCheaper = (before: Listing, now: Listing) =>
  now.discountPercent > before.discountPercent || (plnOf(now) > 0 && plnOf(now) < plnOf(before) - SMALL_DROP_PLN)

const dropPercent = (before: Listing, now: Listing) =>
  now.discountPercent || Math.max(0, Math.round(100 * (1 - plnOf(now) / plnOf(before)))) || 0

const hoursUntil = (time: number) => (time - Date.now()) / HOUR

/** The detector compares each reading with the earlier ones. The first data of a source is only the baseline. */
export function createNewsDetector(): (reading: Reading) => News[] {
  const listings = new Map<number, Listing>()
  const openHouses = new Set<number>()
  const toldAsUrgent = new Set<number>()
  const bidCounts = new Map<number, number>()
  let latest: Reading = {}

  function readListings(isFirst: boolean): News[] {
    const current = (id: number) => latest.listings?.find(listing => listing.id === id)
    const news: News[] = []
    for (const listing of latest.listings ?? []) {
      const { id, publishedAt } = listing
      const before = listings.get(id)
      if (before === listing) continue
      listings.set(id, listing)
      if (isFirst) continue
      const age = Date.now() - publishedAt
      const tell = (how: (now: Listing) => ReturnType<News['tell']>) => () => {
        const now = current(id)
        return now ? how(now) : null
      }
      if (!before) {
        if (age >= 0 && age <= NEW_OFFER_WINDOW_MS)
          news.push({ id: `offer-new-${id}`, tell: tell(buildNewOfferMessage) })
      } else if (isCheaper(before, listing)) {
        news.push({
          id: `offer-drop-${id}`,
          tell: tell(now => (isCheaper(before, now) ? buildPriceDropMessage(now, dropPercent(before, now)) : null)),
        })
      }
    }
    return news
  }

  function readOpenHouses(isFirst: boolean): News[] {
    const current = (id: number) => latest.openHouses?.find(({ eventId }) => eventId === id)
    const news: News[] = []
    for (const { eventId } of latest.openHouses ?? []) {
      if (!openHouses.has(eventId) && !isFirst) {
        const tell = () => {
          const now = current(eventId)
          return now ? buildOpenHouseNewMessage(now) : null
        }
        news.push({ id: `oh-new-${eventId}`, tell })
      }
      openHouses.add(eventId)
      // An open house becomes urgent as time passes, without new data from the service.
      const announceIfUrgent = () => {
        const now = current(eventId)
        const hours = now ? hoursUntil(now.startsAt) : 0
        const isUrgent = hours > 0 && hours <= URGENT_OPEN_HOUSE_HOURS
        const needsPlace = latest.reservedIds?.has(eventId) === false
        return now && isUrgent && now.spotsLeft > 0 && needsPlace ? buildOpenHouseUrgentMessage(now, hours) : null
      }
      if (isFirst || toldAsUrgent.has(eventId) || !announceIfUrgent()) continue
      toldAsUrgent.add(eventId)
      news.push({ id: `oh-urgent-${eventId}`, tell: announceIfUrgent })
    }
    return news
  }

  function readAuctions(source: readonly AuctionNews[] | undefined, isFirst: boolean): News[] {
    const tell = (id: number, how: (auction: AuctionNews) => ReturnType<News['tell']>) => () => {
      const isIt = (auction: AuctionNews) => auction.id === id
      const live = latest.liveAuctions?.find(isIt)
      const ticker = latest.auctionTicker?.find(isIt)
      // The response with more bids is the newer one.
      const now = live && ticker && ticker.bidCount > live.bidCount ? ticker : (live ?? ticker)
      return !now || (live && auctionIsOver(live, serverTime())) ? null : how(now)
    }
    const news: News[] = []
    for (const { id, bidCount } of source ?? []) {
      const known = bidCounts.get(id)
      bidCounts.set(id, Math.max(bidCount, known ?? 0))
      if (isFirst) continue
      if (known === undefined) news.push({ id: `auc-live-${id}`, tell: tell(id, buildAuctionLiveMessage) })
      else if (bidCount > known) news.push({ id: `auc-bid-${id}`, tell: tell(id, buildAuctionBidMessage) })
    }
    return news
  }

  return reading => {
    const before = latest
    const answered = Object.entries(reading).filter(([, answer]) => answer !== undefined)
    latest = { ...before, ...Object.fromEntries(answered) }
    return [
      ...readListings(!before.listings),
      ...readOpenHouses(!before.openHouses),
      ...readAuctions(latest.auctionTicker, !before.auctionTicker),
      ...readAuctions(latest.liveAuctions, !before.liveAuctions),
    ]
  }
}
