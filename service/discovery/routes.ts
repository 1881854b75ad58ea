import { type User } from '../accounts/store'
import { addFavourite } from '../favourites/routes'
import { type Db } from '../frame/database'
import { id, oneOf, orElse, orNull, read, text, time, whole } from '../frame/fields'
import { type Routes } from '../frame/routes'
import { type Service } from '../frame/service'
import { pushAboutListing } from '../listings/listingPush'
import { toOffer } from '../listings/offer'
import { openListings } from '../listings/readRoutes'
import { type Listing, findListing } from '../listings/store'
import { viewerOf } from '../listings/viewer'
import { matchScore } from '../radar/match'
import { preferenceOf } from '../radar/preference'

const DECISIONS = ['DISCOVERY_LIKE', 'DISCOVERY_DISLIKE', 'DISCOVERY_FAST_TRACK'] as const

export const discoveryRoutes: Routes = (route, service) => {
  const { db, clock } = service

  route('guest', 'GET /api/mobile/v1/discovery/feed', ({ user, query }) => {
    const { limit } = read(query, { limit: orElse(whole({ min: 1, max: 100 }), 40) })
    const viewer = viewerOf(db, user)
    const decided = decidedBy(db, user)
    const fresh = openListings(db, viewer, clock.now()).filter(
      listing => listing.userId !== user?.id && !decided.has(listing.id),
    )
    return {
      offers: bestFirst(db, user, fresh)
        .slice(0, limit)
        .map(({ listing, ...rating }) => ({ ...toOffer(listing, viewer, clock.now()), ...rating })),
    }
  })

  // Devices send an event again until it is taken, so one about a listing that is gone is taken too.
  route(
    'guest',
    'POST /api/mobile/v1/discovery/events',
    ({ user, body }) => {
      const { eventType, offerId, reasonCode, ...details } = read(body, {
        eventType: oneOf([...DECISIONS, 'DISCOVERY_OPEN', 'DISCOVERY_DISLIKE_REASON']),
        offerId: id,
        reasonCode: orNull(oneOf(['PRICE_TOO_HIGH', 'LOCATION_MISMATCH', 'LAYOUT_MISMATCH', 'QUALITY_LOW'])),
        photoIndex: orNull(whole({ min: 0 })),
        score: orNull(whole({ min: 0, max: 100 })),
        source: orNull(text({ max: 60 })),
        platform: orNull(text({ max: 20 })),
        at: time,
      })
      if (user && eventType === 'DISCOVERY_FAST_TRACK') fastTrack(service, user, offerId)
      db.insert('discoveryEvents', {
        userId: user?.id ?? null,
        listingId: offerId,
        eventType,
        reasonCode,
        details: JSON.stringify(details),
        createdAt: clock.now(),
      })
      return {}
    },
    { status: 201 },
  )
}

function decidedBy(db: Db, user: User | null): Set<number> {
  const rows = db.all<{ listingId: number }>(
    'SELECT listingId FROM discoveryEvents WHERE userId = ? AND eventType IN (?, ?, ?)',
    user?.id ?? null,
    ...DECISIONS,
  )
  return new Set(rows.map(({ listingId }) => listingId))
}

/** By the user's radar when he has one, else as they came: newest first. */
function bestFirst(db: Db, user: User | null, listings: Listing[]) {
  const wanted = user && preferenceOf(db, user.id)
  if (!wanted) return listings.map(listing => ({ listing, score: null, reason: null }))
  return listings
    .map(listing => {
      const score = Math.round(matchScore(listing, wanted))
      return { listing, score, reason: score >= wanted.minMatchThreshold ? 'Pasuje do Twojego radaru' : null }
    })
    .sort((a, b) => b.score - a.score)
}

/** Likes the listing and tells its owner, once however often the event comes. */
function fastTrack({ db, clock, outbox }: Service, user: User, listingId: number): void {
  const listing = findListing(db, listingId)
  const isKnown = db.one(
    "SELECT 1 FROM discoveryEvents WHERE userId = ? AND listingId = ? AND eventType = 'DISCOVERY_FAST_TRACK'",
    user.id,
    listingId,
  )
  if (!listing || isKnown) return
  addFavourite(db, user.id, listingId, clock.now())
  pushAboutListing(outbox, listingId, {
    to: listing.userId,
    from: user.id,
    title: 'Ktoś jest bardzo zainteresowany',
    body: `${user.name} wyróżnia Twoją ofertę „${listing.title}”.`,
  })
}
