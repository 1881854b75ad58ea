import { type Db } from '../../lib/database'
import { httpErrors } from '../../lib/httpErrors'
import { mapSafely } from '../../lib/records'
import { type Routes } from '../../lib/routes'
import { id, optional, read } from '../../lib/validation'
import { ownListing, visibleListing } from '../access'
import { legalVerification } from '../legalCheck'
import { toOffer, toPublicRecord } from '../offer'
import { privateNote } from '../privateNote'
import { wasPublic } from '../rules'
import { findListing, findListings } from '../store'
import { type Viewer, guest, viewerOf } from '../viewer'
import { Catalogue } from './catalogue'
import { CatalogueSync } from './catalogueSync'
import { everPublicAndOwn, openListings } from './lists'

const OPEN = ['open', openListings] as const
const EVER_PUBLIC = ['everPublic', everPublicAndOwn] as const

export const listingReadRoutes: Routes = (route, service) => {
  const { db, clock } = service
  const catalogue = new Catalogue(service)
  const slices = new CatalogueSync(service)

  route.async('open', 'GET /api/offers', call => catalogue.send(call, guest, OPEN, ['[', ']']))

  route.async('guest', 'GET /api/mobile/v1/offers', async call => {
    const { user, query } = call
    const viewer = viewerOf(db, user)
    if (query.mark !== undefined) return slices.send(call, viewer, query.mark)
    const isInEveryState = query.includeAll === 'true'
    if (!query.userId)
      return catalogue.send(call, viewer, isInEveryState ? EVER_PUBLIC : OPEN, ['{"success":true,"offers":[', ']}'])
    const ownerId = read(query, { userId: id }).userId
    const listings = isInEveryState
      ? allOf(db, viewer, ownerId)
      : openListings(service, viewer).filter(({ userId }) => userId === ownerId)
    return { offers: mapSafely('listing', listings, listing => toOffer(listing, viewer, clock.now())) }
  })

  route('guest', 'GET /api/mobile/v1/offers/:id', ({ user, ids }) => {
    const viewer = viewerOf(db, user)
    return { offer: toOffer(visibleListing(db, viewer, ids.id), viewer, clock.now()) }
  })

  route('open', 'GET /api/offers/:id', ({ ids }) => {
    const listing = findListing(db, ids.id)
    if (!listing || !wasPublic(listing) || listing.state === 'RESERVED') throw httpErrors.notFound()
    return { offer: toPublicRecord(toOffer(listing, guest, clock.now())) }
  })

  route('user', 'GET /api/mobile/v1/offers/:id/legal-verification', ({ user, ids }) =>
    legalVerification(db, ownListing(db, user, ids.id, { adminsToo: true })),
  )

  route('user', 'GET /api/mobile/v1/offers/:id/booked', ({ user, ids, query }) => {
    const { dealId = null } = read(query, { dealId: optional(id) })
    return findBookings(db, ownListing(db, user, ids.id, { adminsToo: true }).id, dealId, clock.now())
  })

  route('user', 'GET /api/mobile/v1/offers/:id/private-note', ({ user, ids }) => ({
    note: privateNote(db, ownListing(db, user, ids.id).id),
  }))
}

function allOf(db: Db, viewer: Viewer, ownerId: number) {
  if (!viewer.userId) throw httpErrors.signedOut()
  if (viewer.userId !== ownerId && !viewer.isAdmin) throw httpErrors.forbidden()
  return findListings(db, 'listings.userId = ?', ownerId)
}

/**
 * What others would lose if the listing were closed, or reserved or sold in the given deal: bids, visits, and a
 * reservation, as its buyer's name.
 */
const findBookings = (db: Db, listingId: number, dealId: number | null, now: number) =>
  db.one<{ bids: number; visits: number; reservedFor: string | null }>(
    `SELECT
       (SELECT count(*) FROM auctionBids JOIN auctions ON auctions.id = auctionId
        WHERE listingId = ?1 AND isCancelled = 0 AND endsAt > ?2) AS bids,
       (SELECT count(*) FROM openHouseReservations
        JOIN openHouseSlots ON openHouseSlots.id = slotId JOIN openHouses ON openHouses.id = eventId
        WHERE listingId = ?1 AND status = 'PUBLISHED' AND endsAt > ?2) AS visits,
       (SELECT name FROM listings JOIN users ON users.id = reservedFor
        WHERE listings.id = ?1 AND reservedFor IS NOT (SELECT buyerId FROM deals WHERE id = ?3)) AS reservedFor`,
    listingId,
    now,
    dealId,
  )!
