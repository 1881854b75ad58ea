import { isNetworkFailure, isUnanswered, request, type Result } from '@/core/api'
import { type Offer, parseOfferList } from '@/domain/listing'

import { flushDiscoveryEventQueue } from '../events/sendDiscoveryEvent'
import { type DiscoveryCard, toDiscoveryCards } from './discoveryCard'

/** A listing of the feed, with the service's score and reason for this user. */
export type DiscoveryFeedItem = Offer & { id: unknown; score: number | null; reason: string | null }

const FEED = '/api/mobile/v1/discovery/feed?mode=for_you&limit=40'

/** The user's feed, or all listings on the market if the feed has none. */
export async function fetchOffers(
  token: string | null,
  signal: AbortSignal,
): Promise<Result<readonly DiscoveryCard[]>> {
  // The feed depends on the events that the service has received.
  await flushDiscoveryEventQueue()
  const feed = await request(FEED, { token, signal })
  if (!feed.ok && isNetworkFailure(feed)) return feed
  // Error responses may contain listings, too.
  const cards = toDiscoveryCards(parseDiscoveryFeedItems(feed.ok ? feed.value : feed.data))
  if (cards.length > 0) return { ok: true, value: cards }

  const market = await request('/api/mobile/v1/offers', { token, signal, read: readMarket })
  if (market.ok || isNetworkFailure(market)) return market
  const website = await request('/api/offers', {
    signal,
    read: data => (Array.isArray(data) ? readMarket(data) : null),
  })
  return website.ok || isUnanswered(website) ? website : { ok: true, value: [] }
}

function readMarket(data: unknown): readonly DiscoveryCard[] | null {
  const offers = parseOfferList(data)
  return offers && toDiscoveryCards(offers)
}

export function parseDiscoveryFeedItems(body: unknown): DiscoveryFeedItem[] {
  const entries = parseOfferList(body) ?? []
  return entries
    .map(entry => ({
      ...entry,
      id: entry.id ?? entry.offerId,
      score: readScore(entry.score ?? entry.matchScore),
      reason: entry.reason == null ? null : String(entry.reason),
    }))
    .filter(({ id }) => id != null && id !== '')
}

function readScore(value: unknown): number | null {
  const score = value == null ? NaN : Number(value)
  return Number.isFinite(score) ? Math.min(100, Math.max(0, Math.round(score))) : null
}
