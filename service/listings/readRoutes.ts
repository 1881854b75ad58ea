/*
 * Serves listings and their private details over HTTP. Each route first settles who is asking,
 * then picks rows by that viewer, and `toOffer` decides which fields and status the viewer gets.
 */
import { BLOCKED_BY } from '../blocks/hasBlocked'
import { id, read } from '../frame/fields'
import { type Db } from '../frame/database'
import { refuse } from '../frame/refusal'
import { type Routes } from '../frame/routes'
import { ownListing, visibleListing } from './access'
import { legalVerification } from './legalCheck'
import { toOffer, toPublicRecord } from './offer'
import { privateNote } from './privateNote'
import { wasPublic } from './rules'
import { OPEN, findListing, findListings } from './store'
import { type Viewer, guest, viewerOf } from './viewer'

/**
 * Contains one placeholder, for the viewer's id. Queries that use it must pass that id at the
 * matching position.
 */
const NOT_BLOCKED = `listings.userId NOT IN ${BLOCKED_BY}`

export const listingReadRoutes: Routes = (route, { db, clock }) => {
  route('open', 'GET /api/offers', () =>
    openListings(db, guest, clock.now()).map(each => toOffer(each, guest, clock.now())),
  )

  route('guest', 'GET /api/mobile/v1/offers', ({ user, query }) => {
    const now = clock.now()
    const viewer = viewerOf(db, user)
    const ownerId = query.userId ? read(query, { userId: id }).userId : null
    // Only the exact text 'true' widens the search beyond open listings.
    const listings =
      query.includeAll !== 'true'
        ? openListings(db, viewer, now, ownerId)
        : ownerId
          ? allOf(db, viewer, ownerId)
          : everPublicAndOwn(db, viewer)
    return { offers: listings.map(listing => toOffer(listing, viewer, now)) }
  })

  route('guest', 'GET /api/mobile/v1/offers/:id', ({ user, ids }) => {
    const viewer = viewerOf(db, user)
    return { offer: toOffer(visibleListing(db, viewer, ids.id), viewer, clock.now()) }
  })

  route('open', 'GET /api/offers/:id', ({ ids }) => {
    const listing = findListing(db, ids.id)
    // A reserved listing is reported as not found here, even if it was public before.
    if (!listing || !wasPublic(listing) || listing.state === 'RESERVED') throw refuse.notFound()
    return { offer: toPublicRecord(toOffer(listing, guest, clock.now())) }
  })

  route('user', 'GET /api/mobile/v1/offers/:id/legal-verification', ({ user, ids }) =>
    legalVerification(db, ownListing(db, user, ids.id, { adminsToo: true })),
  )

  // Unlike the legal verification above, this doesn't pass `adminsToo`.
  route('user', 'GET /api/mobile/v1/offers/:id/private-note', ({ user, ids }) => ({
    note: privateNote(db, ownListing(db, user, ids.id).id),
  }))
}

/** What the viewer finds when he searches: open listings, of one owner or of all, but for owners he blocked. */
export function openListings(db: Db, viewer: Viewer, now: number, ownerId: number | null = null) {
  // With a null `ownerId` the column is compared with itself, which lets every owner through.
  const isOwner = 'listings.userId = ifnull(?, listings.userId)'
  return findListings(db, `${OPEN} AND ${isOwner} AND ${NOT_BLOCKED}`, now, ownerId, viewer.userId)
}

/**
 * Returns the owner's listings in whatever state, hence the strict access: user 7 asking for owner
 * 9 is refused unless he is an administrator.
 */
function allOf(db: Db, viewer: Viewer, ownerId: number) {
  if (!viewer.userId) throw refuse.signedOut()
  if (viewer.userId !== ownerId && !viewer.isAdmin) throw refuse.forbidden()
  return findListings(db, 'listings.userId = ?', ownerId)
}

/**
 * The block applies only to the first condition, so viewers keep their own listings and those they
 * have dealt on. These ids travel as one JSON parameter, such as `[4,9]`, whatever their number.
 */
function everPublicAndOwn(db: Db, viewer: Viewer) {
  return findListings(
    db,
    `(publishedAt IS NOT NULL AND state <> 'WAITING' AND ${NOT_BLOCKED})
     OR listings.userId = ? OR listings.id IN (SELECT value FROM json_each(?))`,
    viewer.userId,
    viewer.userId,
    JSON.stringify([...viewer.dealtListings]),
  )
}
