import { httpErrors } from '../lib/httpErrors'
import { untranslated } from '../lib/i18n/say'
import { type Routes } from '../lib/routes'
import { flag, id, oneOf, optional, read, time, withDefault } from '../lib/validation'
import { existingListing } from '../listings/access'
import { isClosed, publishListing, takeDown } from '../listings/lifecycle'
import { pushAboutListing } from '../listings/listingPush'
import { Catalogue } from '../listings/reading/catalogue'
import { removeListing } from '../listings/removeListing'
import { isOpen } from '../listings/rules'
import { type ListingRow, photosOf } from '../listings/store'
import { viewerOf } from '../listings/viewer'
import { toAdminOffer, toQueueOffer } from './offer'
import { requireCurrentReport } from './reportRoutes'

const PATH = '/api/mobile/v1/admin/offers'

const QUEUES = ['PENDING', 'ACTIVE', 'ARCHIVED'] as const

const DECISIONS = {
  ACTIVE: 'jest opublikowana',
  REJECTED: 'została odrzucona przez moderatora',
  ARCHIVED: 'została zarchiwizowana przez moderatora',
}

export const listingRoutes: Routes = (route, service) => {
  const { db, clock, files, outbox } = service

  const queues = new Catalogue(service, toQueueOffer)

  route.async('admin', `GET ${PATH}`, async call => {
    const { status } = read(call.query, { status: oneOf(QUEUES) })
    const inQueue = () => {
      const now = clock.now()
      const waiting = service.listingCache.listings().filter(listing => queueOf(listing, now) === status)
      return waiting.sort((a, b) => b.createdAt - a.createdAt)
    }
    return queues.send(call, viewerOf(db, call.user), [status, inQueue], ['{"success":true,"offers":[', ']}'])
  })

  route('admin', `POST ${PATH}`, ({ user, body }) => {
    const { offerId, newStatus } = read(body, { offerId: id, newStatus: oneOf(['ACTIVE', 'REJECTED', 'ARCHIVED']) })
    const listing = existingListing(db, offerId)
    requireCurrentReport(db, body)
    const now = clock.now()
    const viewer = viewerOf(db, user)
    // Another moderator has already decided the same, and everybody was notified.
    if (isDecided(listing, newStatus, now)) return { offer: toAdminOffer(listing, viewer, now) }
    // Listings that the owner has withdrawn meanwhile can still be archived, so that only a moderator can republish
    // them.
    if (newStatus !== 'ARCHIVED' || !isClosed(listing)) requireCurrentList(listing, body, now)
    if (newStatus === 'ACTIVE' && photosOf(listing).length === 0)
      throw httpErrors.invalid(untranslated('Ta oferta nie ma zdjęć: bez nich nie trafi na rynek.'))
    const { saleFellThrough } = read(body, { saleFellThrough: withDefault(flag, false) })
    const decided =
      newStatus === 'ACTIVE'
        ? publishListing(service, listing, { saleFellThrough })
        : takeDown(service, listing, newStatus)
    pushAboutListing(outbox, listing.id, {
      to: listing.userId,
      from: user.id,
      title: 'Twoja oferta',
      body: `Oferta „${listing.title}” ${DECISIONS[newStatus]}.`,
    })
    return { offer: toAdminOffer(decided, viewer, now) }
  })

  route.async('admin', `DELETE ${PATH}`, async ({ user, body, keepAnswer }) => {
    const { offerId } = read(body, { offerId: id })
    const urls = db.transaction(() => {
      const found = existingListing(db, offerId)
      requireCurrentList(found, body, clock.now())
      const urls = removeListing(service, found, 'Moderator usunął tę ofertę')
      outbox.push({
        to: found.userId,
        from: user.id,
        title: 'Twoja oferta',
        body: `Oferta „${found.title}” została usunięta przez moderatora.`,
        data: { target: 'profil' },
      })
      keepAnswer({})
      return urls
    })
    await files.remove(urls)
    return {}
  })
}

function isDecided(listing: ListingRow, newStatus: keyof typeof DECISIONS, now: number): boolean {
  if (newStatus === 'ACTIVE') return queueOf(listing, now) === 'ACTIVE'
  return newStatus === 'ARCHIVED' ? isClosed(listing) && listing.publishedAt === null : listing.state === 'REJECTED'
}

/** Throws if the listing has changed or left its queue since the administrator loaded it. */
function requireCurrentList(listing: ListingRow, body: Record<string, unknown>, now: number): void {
  const { seenStatus, updatedAt } = read(body, { seenStatus: optional(oneOf(QUEUES)), updatedAt: optional(time) })
  if (seenStatus && seenStatus !== queueOf(listing, now))
    throw httpErrors.conflict(untranslated('Stan tej oferty zmienił się w międzyczasie. Sprawdź, gdzie jest teraz.'))
  if (updatedAt !== undefined && updatedAt !== listing.updatedAt)
    throw httpErrors.conflict(untranslated('Właściciel zmienił tę ofertę w międzyczasie. Obejrzyj ją jeszcze raz.'))
}

/** Reserved listings count as active, because only the owner can release them. */
function queueOf(listing: ListingRow, now: number): (typeof QUEUES)[number] {
  if (listing.state === 'WAITING') return 'PENDING'
  return isOpen(listing, now) || listing.state === 'RESERVED' ? 'ACTIVE' : 'ARCHIVED'
}
