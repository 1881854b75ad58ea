import { PUBLICATION_MS } from '@/domain/listing/publication'

import { type Columns, type Db } from '../lib/database'
import { notifyOfStatus } from '../favourites/notifications'
import { processSafely } from '../lib/records'
import { HttpError, httpErrors } from '../lib/httpErrors'
import { type ScheduledJob, type Service } from '../lib/service'
import { MINUTE } from '../lib/time'
import { pushAboutListing } from './listingPush'
import { isOpen } from './rules'
import { type Listing, OPEN, findListing, findListings, photosOf } from './store'

/** After so long no further photo is on its way. */
const PHOTOS_REST = 2 * MINUTE

const CLOSED = ['ARCHIVED', 'SOLD', 'CLOSED', 'REJECTED'] as const
type ClosedState = (typeof CLOSED)[number]

export const isClosed = ({ state }: Listing) => CLOSED.some(closed => closed === state)

interface Republishing {
  /** Sales do fall through; then whoever puts the home back on the market has to say so. */
  saleFellThrough?: boolean
}

/** Puts a listing that isn't on the market there, for `PUBLICATION_MS` from now. */
export function publishListing(service: Service, listing: Listing, republishing: Republishing = {}): Listing {
  undoSale(service, listing, republishing)
  const now = service.clock.now()
  // Those of a new one are still to come, one by one.
  const hasPhotos = photosOf(listing).length > 0
  const published = change(service, listing, {
    state: 'ACTIVE',
    isOpeningTold: hasPhotos,
    publishedAt: now,
    expiresAt: now + PUBLICATION_MS,
    isExpiryTold: false,
    listPricePln: null,
  })
  if (hasPhotos) service.listingOpened(published, listing)
  return published
}

/** Nobody is to be called to a listing that still lacks photos, or that is withdrawn because they never came. */
export const notifyOfNewListings: ScheduledJob = ({ db, listingOpened }, now) => {
  // Asked at every call: the sign keeps the database from looking through all open listings.
  const isDue = `isOpeningTold = 0 AND listings.updatedAt <= ? AND images <> '[]' AND +${OPEN}`
  const note = ({ id }: Listing) => db.update('listings', id, { isOpeningTold: true })
  processSafely(db, 'listing', findListings(db, isDue, now - PHOTOS_REST, now), note, listingOpened)
}

/** For its owner; what no moderator has seen yet, or one has taken down, goes back into their queue. */
export function republishListing(service: Service, listing: Listing, republishing: Republishing): Listing {
  // Or it would be the newest of all again and again.
  if (isOpen(listing, service.clock.now())) return listing
  if (photosOf(listing).length === 0) throw httpErrors.invalid('Dodaj zdjęcie: bez niego oferta nie wróci na rynek.')
  if (listing.publishedAt !== null) return publishListing(service, listing, republishing)
  undoSale(service, listing, republishing)
  if (listing.state !== 'WAITING') awaitModerator(service, listing)
  throw new HttpError(409, 'Oferta czeka na sprawdzenie przez moderatora.', { error_code: 'IN_REVIEW' }, true)
}

/**
 * Lets a sold home come back, and tells its buyer, blocked or not; but only when its sale is known to have fallen
 * through.
 */
function undoSale({ db, outbox }: Service, listing: Listing, { saleFellThrough }: Republishing): void {
  if (!isSold(db, listing)) return
  if (!saleFellThrough) throw new HttpError(409, 'Ta nieruchomość jest już sprzedana.', { error_code: 'SOLD' })
  for (const { id, buyerId } of salesOf(db, listing.id)) {
    db.update('deals', id, { hasFallenThrough: true })
    pushAboutListing(outbox, listing.id, {
      to: buyerId,
      tie: 'deal',
      title: listing.title,
      body: 'Nieruchomość z Twojej zamkniętej transakcji wraca na rynek.',
    })
  }
  // Of the others who had won it, all know since the sale.
  db.run('UPDATE auctions SET isWinOver = 1 WHERE listingId = ?', listing.id)
}

/** By a deal, or by what its owner says. */
const isSold = (db: Db, listing: Listing) => listing.state === 'SOLD' || salesOf(db, listing.id).length > 0

/** Closed deals that have not fallen through. */
export const salesOf = (db: Db, listingId: number) =>
  db.all<{ id: number; buyerId: number }>(
    "SELECT id, buyerId FROM deals WHERE listingId = ? AND status = 'FINALIZED' AND NOT hasFallenThrough",
    listingId,
  )

/** What has been announced for it takes place: the listing doesn't run out before. */
export function extendPublication(db: Db, listingId: number, until: number): void {
  db.run('UPDATE listings SET expiresAt = ?2 WHERE id = ?1 AND expiresAt < ?2', listingId, until)
}

export function awaitModerator(service: Service, listing: Listing): Listing {
  service.outbox.pushToAdmins('Nowa oferta czeka na sprawdzenie.', listing.userId)
  return change(service, listing, { state: 'WAITING' })
}

export function closeListing(service: Service, listing: Listing, state: ClosedState): Listing {
  notifyOfEnd(service, listing)
  return change(service, listing, { state })
}

/** For moderators: only they put it back on the market, also when its owner was faster and has withdrawn it. */
export function takeDown(service: Service, listing: Listing, state: 'ARCHIVED' | 'REJECTED'): Listing {
  const closed = state === 'ARCHIVED' && isClosed(listing) ? listing : closeListing(service, listing, state)
  return closed.publishedAt === null ? closed : change(service, closed, { publishedAt: null })
}

/** For a listing that ends, or goes with its owner's account: its events end with it. That it ran out has been told. */
export function notifyOfEnd(service: Service, listing: Listing): void {
  const wasThere = isOpen(listing, service.clock.now()) || listing.state === 'RESERVED'
  if (wasThere) notifyOfStatus(service, listing, 'nie jest już dostępna')
  service.endEvents(listing)
}

/** Takes the listing off the market for one buyer; only those who deal on it see it as waiting. */
export function reserveListing(service: Service, listing: Listing): Listing {
  const reserved = change(service, listing, { state: 'RESERVED' })
  notifyOfStatus(service, reserved, 'została zarezerwowana')
  service.endEvents(reserved)
  return reserved
}

function change({ db, clock }: Service, { id }: Listing, columns: Columns): Listing {
  db.update('listings', id, { ...columns, updatedAt: clock.now() })
  return findListing(db, id)!
}
