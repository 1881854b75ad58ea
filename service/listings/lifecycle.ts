import { type Columns } from '../frame/database'
import { tellOfStatus } from '../favourites/news'
import { Refusal, refuse } from '../frame/refusal'
import { type Service } from '../frame/service'
import { DAY } from '../frame/time'
import { isOpen } from './rules'
import { type Listing, findListing } from './store'

export const PUBLISHED_FOR = 30 * DAY

const CLOSED = ['ARCHIVED', 'SOLD', 'CLOSED', 'REJECTED'] as const
type ClosedState = (typeof CLOSED)[number]

export const isClosed = ({ state }: Listing) => CLOSED.some(closed => closed === state)

/** Puts the listing on the market for 30 days from now, whatever it was before. */
export function publishListing(service: Service, listing: Listing): Listing {
  const now = service.clock.now()
  const published = change(service, listing, {
    state: 'ACTIVE',
    publishedAt: now,
    expiresAt: now + PUBLISHED_FOR,
    isExpiryTold: false,
    listPricePln: null,
  })
  if (!isOpen(listing, now)) service.listingOpened(published)
  return published
}

/** For its owner; what a moderator has yet to see, or has rejected, is not his to publish. */
export function republishListing(service: Service, listing: Listing): Listing {
  if (listing.state === 'REJECTED') throw refuse.forbidden('Moderator odrzucił tę ofertę.')
  // Or it would be the newest of all again and again.
  if (isOpen(listing, service.clock.now())) return listing
  if (listing.publishedAt !== null) return publishListing(service, listing)
  // Withdrawn before a moderator saw it: back into the queue.
  if (listing.state !== 'WAITING') awaitModerator(service, listing)
  throw new Refusal(409, 'Oferta czeka na sprawdzenie przez moderatora.', { error_code: 'CONFLICT' }, true)
}

export function awaitModerator(service: Service, listing: Listing): Listing {
  service.outbox.pushToAdmins('Nowa oferta czeka na sprawdzenie.', listing.userId)
  return change(service, listing, { state: 'WAITING' })
}

export function closeListing(service: Service, listing: Listing, state: ClosedState): Listing {
  tellOfEnd(service, listing)
  return change(service, listing, { state })
}

/** For a listing that ends, or goes with its owner's account: its events end with it. */
export function tellOfEnd(service: Service, listing: Listing): void {
  if (!isClosed(listing)) tellOfStatus(service, listing, 'nie jest już dostępna')
  service.endEvents(listing)
}

/** Takes the listing off the market for one buyer; only those who deal on it see it as waiting. */
export function reserveListing(service: Service, listing: Listing): Listing {
  const reserved = change(service, listing, { state: 'RESERVED' })
  tellOfStatus(service, reserved, 'została zarezerwowana')
  service.endEvents(reserved)
  return reserved
}

function change({ db, clock }: Service, { id }: Listing, columns: Columns): Listing {
  db.update('listings', id, { ...columns, updatedAt: clock.now() })
  return findListing(db, id)!
}
