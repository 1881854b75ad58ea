import { PUBLICATION_MS } from '@/domain/listing/publication'

import { type Columns, type Db } from '../lib/database'
import { HttpError, httpErrors } from '../lib/httpErrors'
import { processSafely } from '../lib/records'
import { type ScheduledJob, type Service } from '../lib/service'
import { DAY, MINUTE } from '../lib/time'
import { pushAboutListing } from './listingPush'
import { isOpen } from './rules'
import { type ListingRow, OPEN, findListing, findListings, photosOf } from './store'

/** A listing's photos count as complete when it hasn't changed for this long. */
const PHOTOS_REST = 2 * MINUTE

/** Time for the winner of an auction and for visitors to negotiate, before the listing may expire. */
const TIME_AFTER_EVENT = 7 * DAY

const CLOSED = ['ARCHIVED', 'SOLD', 'CLOSED', 'REJECTED'] as const
type ClosedState = (typeof CLOSED)[number]

export const isClosed = ({ state }: ListingRow) => CLOSED.some(closed => closed === state)

interface Republishing {
  /** Confirms that the previous sale fell through. Neither owners nor moderators can publish a sold home without it. */
  saleFellThrough?: boolean
}

/** Publishes a listing that isn't on the market, for `PUBLICATION_MS`. */
export function publishListing(service: Service, listing: ListingRow, republishing: Republishing = {}): ListingRow {
  undoSale(service, listing, republishing)
  const now = service.clock.now()
  // Photos of a new listing are uploaded one by one afterwards; `notifyOfNewListings` announces it then.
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

/** Announces new listings once their photos are uploaded, because until then they may still be withdrawn. */
export const notifyOfNewListings: ScheduledJob = ({ db, listingOpened }, now) => {
  // Runs on every request. The unary `+` keeps SQLite off the index on `state`, which would scan all open listings.
  const isDue = `isOpeningTold = 0 AND listings.updatedAt <= ? AND images <> '[]' AND +${OPEN}`
  const note = ({ id }: ListingRow) => db.update('listings', id, { isOpeningTold: true })
  const announce = (listing: ListingRow) => listingOpened(listing, listing)
  processSafely(db, 'listing', findListings(db, isDue, now - PHOTOS_REST, now), note, announce)
}

/**
 * Publishes the listing again for its owner. Without `publishedAt` only a moderator may do that, so the listing goes to
 * the review queue, and this throws.
 */
export function republishListing(service: Service, listing: ListingRow, republishing: Republishing): ListingRow {
  // Publishing again would renew `publishedAt`, and with it the listing's place at the top of every list.
  if (isOpen(listing, service.clock.now())) return listing
  if (photosOf(listing).length === 0) throw httpErrors.invalid('Dodaj zdjęcie: bez niego oferta nie wróci na rynek.')
  if (listing.publishedAt !== null) return publishListing(service, listing, republishing)
  undoSale(service, listing, republishing)
  if (listing.state !== 'WAITING') awaitModerator(service, listing)
  throw new HttpError(409, 'Oferta czeka na sprawdzenie przez moderatora.', { error_code: 'IN_REVIEW' }, true)
}

/**
 * Marks the listing's sales as fallen through and notifies the buyers, even if they have blocked the owner. Throws if
 * the home is sold and `saleFellThrough` isn't set.
 */
function undoSale({ db, outbox }: Service, listing: ListingRow, { saleFellThrough }: Republishing): void {
  if (!isSold(db, listing)) return
  if (!saleFellThrough) throw new HttpError(409, 'Ta nieruchomość jest już sprzedana.', { error_code: 'SOLD' })
  for (const { id, buyerId } of salesOf(db, listing.id)) {
    db.update('deals', id, { hasFallenThrough: true })
    pushAboutListing(outbox, listing.id, {
      to: buyerId,
      tie: 'deal',
      title: listing.title,
      body: 'Nieruchomość z Twojej zamkniętej transakcji jest wystawiana ponownie.',
    })
  }
  // Other auction winners were released and notified when the home was sold.
  db.run('UPDATE auctions SET isWinOver = 1 WHERE listingId = ?', listing.id)
}

/** Sold through a deal, or marked as sold by the owner. */
export const isSold = (db: Db, listing: ListingRow) => listing.state === 'SOLD' || salesOf(db, listing.id).length > 0

/** Closed deals that have not fallen through. */
export const salesOf = (db: Db, listingId: number) =>
  db.all<{ id: number; buyerId: number }>(
    "SELECT id, buyerId FROM deals WHERE listingId = ? AND status = 'FINALIZED' AND NOT hasFallenThrough",
    listingId,
  )

/** Keeps the listing on the market until some days after an event that is planned for it. */
export function extendPublication(db: Db, listingId: number, eventEnd: number): void {
  const until = eventEnd + TIME_AFTER_EVENT
  db.run('UPDATE listings SET expiresAt = ?2 WHERE id = ?1 AND expiresAt < ?2', listingId, until)
}

export function awaitModerator(service: Service, listing: ListingRow): ListingRow {
  service.outbox.pushToAdmins('Nowa oferta czeka na sprawdzenie.', listing.userId)
  return change(service, listing, { state: 'WAITING' })
}

export const closeListing = (service: Service, listing: ListingRow, state: ClosedState): ListingRow =>
  leaveMarket(service, listing, { state })

/** Takedown by a moderator. Without `publishedAt` the owner can't republish it, even if they withdrew it first. */
export function takeDown(service: Service, listing: ListingRow, decision: 'ARCHIVED' | 'REJECTED'): ListingRow {
  const state = decision === 'ARCHIVED' && isClosed(listing) ? listing.state : decision
  return leaveMarket(service, listing, { state, publishedAt: null })
}

/** `reservedFor`: id of the buyer, who alone still sees it as pending; null if unknown. */
export const reserveListing = (service: Service, listing: ListingRow, reservedFor: number | null): ListingRow =>
  leaveMarket(service, listing, { state: 'RESERVED', reservedFor })

function leaveMarket(service: Service, before: ListingRow, columns: Columns): ListingRow {
  const listing = change(service, before, columns)
  if (isOpen(before, service.clock.now()) || before.state === 'RESERVED') service.listingLeft(listing, before)
  return listing
}

function change({ db, clock }: Service, { id }: ListingRow, columns: Columns): ListingRow {
  db.update('listings', id, { reservedFor: null, ...columns, updatedAt: clock.now() })
  return findListing(db, id)!
}
