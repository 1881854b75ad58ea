import { isLost, isUnanswered, request } from '@/core/api'
import { type UserSession } from '@/core/query'
import { isRecord } from '@/core/read'
import { type Offer, offerOwnerIds, parseOfferList } from '@/domain/listing'

import { flushDiscoveryEventQueue } from '../events/sendDiscoveryEvent'
import { type DiscoveryCard, toDiscoveryCards } from './discoveryCard'

/** An entry of the feed: a listing with what the service thinks of it for this user. */
export type DiscoveryFeedItem = Offer & { id: unknown; score: number | null; reason: string | null }

const FEED = '/api/mobile/v1/discovery/feed?mode=for_you&limit=40'

/** The cards for the user, else what is on the market. Null when nobody answers. */
export async function fetchOffers(session: UserSession | null): Promise<readonly DiscoveryCard[] | null> {
  const token = session?.token
  // The feed follows from what the service has heard.
  await flushDiscoveryEventQueue()
  const feed = await request(FEED, { token })
  if (!feed.ok && isLost(feed)) return null
  // A refusal may bring listings, too.
  const cards = toDiscoveryCards(parseDiscoveryFeedItems(feed.ok ? feed.value : feed.data))
  if (cards.length > 0) return cards

  // These lists have the user's own listings among the others.
  const toOthers = (offers: readonly Offer[]) =>
    toDiscoveryCards(offers.filter(offer => !session || !offerOwnerIds(offer).includes(session.userId)))
  const market = await request('/api/mobile/v1/offers', { token, read: parseOfferList })
  if (market.ok) return toOthers(market.value)
  if (isLost(market)) return null
  const website = await request('/api/offers', { read: data => (Array.isArray(data) ? data.filter(isRecord) : null) })
  if (website.ok) return toOthers(website.value)
  return isUnanswered(website) ? null : []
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
