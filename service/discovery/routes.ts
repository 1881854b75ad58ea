import { limitActions } from '../accounts/rateLimits'
import { type UserRow } from '../accounts/store'
import { addFavorite } from '../favorites/routes'
import { type Db } from '../lib/database'
import { mapSafely } from '../lib/records'
import { type Routes } from '../lib/routes'
import { type Service } from '../lib/service'
import { type Field, decimal, id, integer, nullable, oneOf, read, text, time, withDefault } from '../lib/validation'
import { pushAboutListing } from '../listings/listingPush'
import { toOffer } from '../listings/offer'
import { openListings } from '../listings/reading/lists'
import { wasPublic } from '../listings/rules'
import { type ListingRow, findListing } from '../listings/store'
import { viewerOf } from '../listings/viewer'
import { matchScore } from '../radar/match'
import { preferenceOf } from '../radar/preference'

const DECISIONS = ['DISCOVERY_LIKE', 'DISCOVERY_DISLIKE', 'DISCOVERY_FAST_TRACK'] as const

/** Rounds the number and limits it to the range. */
const rounded =
  (min: number, max: number): Field<number> =>
  (value, name) =>
    Math.min(max, Math.max(min, Math.round(decimal()(value, name))))

export const discoveryRoutes: Routes = (route, service) => {
  const { db, clock } = service

  route('guest', 'GET /api/mobile/v1/discovery/feed', ({ user, query, say }) => {
    const { limit } = read(query, { limit: withDefault(integer({ min: 1, max: 100 }), 40) })
    const viewer = viewerOf(db, user)
    const decided = decidedBy(db, user)
    const fresh = openListings(service, viewer).filter(
      listing => listing.userId !== user?.id && !decided.has(listing.id),
    )
    return {
      offers: mapSafely('listing', bestFirst(db, user, fresh).slice(0, limit), ({ listing, score, isMatch }) => ({
        ...toOffer(listing, viewer, clock.now()),
        score,
        reason: isMatch ? say('Pasuje do Twojego radaru') : null,
      })),
    }
  })

  // Devices retry until an event is accepted. So events from guests, or about deleted listings, are accepted and
  // ignored.
  route(
    'guest',
    'POST /api/mobile/v1/discovery/events',
    ({ user, body }) => {
      const { eventType, offerId, reasonCode, ...details } = read(body, {
        eventType: oneOf([...DECISIONS, 'DISCOVERY_OPEN', 'DISCOVERY_DISLIKE_REASON']),
        offerId: id,
        reasonCode: nullable(oneOf(['PRICE_TOO_HIGH', 'LOCATION_MISMATCH', 'LAYOUT_MISMATCH', 'QUALITY_LOW'])),
        photoIndex: nullable(rounded(0, 1000)),
        score: nullable(rounded(0, 100)),
        source: nullable(text({ max: 60 })),
        platform: nullable(text({ max: 20 })),
        at: time,
      })
      const listing = findListing(db, offerId)
      if (!user || !listing || !wasPublic(listing)) return {}
      if (eventType === 'DISCOVERY_FAST_TRACK') fastTrack(service, user, listing)
      db.run(
        `INSERT OR REPLACE INTO discoveryEvents (userId, listingId, eventType, reasonCode, details, createdAt)
         VALUES (?, ?, ?, ?, ?, ?)`,
        user.id,
        offerId,
        eventType,
        reasonCode,
        JSON.stringify(details),
        clock.now(),
      )
      return {}
    },
    { status: 201 },
  )
}

function decidedBy(db: Db, user: UserRow | null): Set<number> {
  const rows = db.all<{ listingId: number }>(
    'SELECT listingId FROM discoveryEvents WHERE userId = ? AND eventType IN (?, ?, ?)',
    user?.id ?? null,
    ...DECISIONS,
  )
  return new Set(rows.map(({ listingId }) => listingId))
}

interface Candidate {
  id: number
  listing: ListingRow
  score: number | null
  isMatch: boolean
}

/** Sorted by radar score. Without a radar, newest first. */
function bestFirst(db: Db, user: UserRow | null, listings: ListingRow[]): Candidate[] {
  const wanted = user && preferenceOf(db, user.id)
  if (!wanted) return listings.map(listing => ({ id: listing.id, listing, score: null, isMatch: false }))
  return listings
    .map(listing => {
      const score = Math.round(matchScore(listing, wanted))
      return { id: listing.id, listing, score, isMatch: score >= wanted.minMatchThreshold }
    })
    .sort((a, b) => b.score - a.score)
}

/** Adds a favorite and notifies the owner, only once even if the event is retried. */
function fastTrack({ db, clock, outbox }: Service, user: UserRow, listing: ListingRow): void {
  const isKnown = db.one(
    "SELECT 1 FROM discoveryEvents WHERE userId = ? AND listingId = ? AND eventType = 'DISCOVERY_FAST_TRACK'",
    user.id,
    listing.id,
  )
  if (isKnown) return
  limitActions(db, user.id, clock.now())
  addFavorite(db, user.id, listing.id, clock.now())
  pushAboutListing(outbox, listing.id, {
    to: listing.userId,
    from: user.id,
    title: 'Ktoś jest bardzo zainteresowany',
    body: `${user.name} wyróżnia Twoją ofertę „${listing.title}”.`,
  })
}
