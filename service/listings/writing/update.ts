import { mergePhotos } from '@/domain/listing/photoLists'
import { EDITOR_MARK } from '@/domain/listing/reservation'

import { pushAboutDeal } from '../../deals/dealPush'
import { closeForOwner } from '../../deals/sale'
import { openDealsOn } from '../../deals/store'
import { notifyOfNewPrice } from '../../favorites/notifications'
import { type Columns } from '../../lib/database'
import { httpErrors } from '../../lib/httpErrors'
import { type Service } from '../../lib/service'
import { arrayOf, id, nullable, oneOf, optional, read, text } from '../../lib/validation'
import { notifyRadarsOfChange } from '../../radar/notifyRadars'
import { reserveListing } from '../lifecycle'
import { listPriceAfter, toPln } from '../rules'
import { type ListingRow, MAX_PHOTOS, findListing, photosOf } from '../store'
import { followPlace } from './describe'
import { type ChangedFacts, commissionOfOthers, readChangedFacts, mayTakeCommission } from './facts'

/** Updates only the fields that the request contains. */
export function updateListing(service: Service, listing: ListingRow, body: Record<string, unknown>): ListingRow {
  const { db, clock } = service
  const { newStatus, images, imagesBefore } = read(body, {
    newStatus: nullable(oneOf(['ARCHIVED', 'SOLD', 'CLOSED'])),
    images: optional(arrayOf(text())),
    imagesBefore: optional(arrayOf(text())),
  })
  if (!newStatus && isReservation(body)) return reserve(service, listing, read(body, { dealId: optional(id) }).dealId)

  const facts = readChangedFacts(body)
  const isNewCommission =
    (facts.agentCommissionPercent ?? listing.agentCommissionPercent) !== listing.agentCommissionPercent
  if (isNewCommission && !mayTakeCommission({ role: listing.ownerRole, isPartner: listing.ownerIsPartner }))
    throw commissionOfOthers()
  if (facts.area === 0) throw httpErrors.invalid('Powierzchnia musi być większa od zera.')
  db.update('listings', listing.id, {
    ...facts,
    ...pricesAfter(service, listing, facts),
    plotArea: listing.propertyType === 'PLOT' ? facts.area : facts.plotArea,
    images: images && JSON.stringify(photosAfter(listing, images, imagesBefore)),
    floorPlanUrl: body.floorPlanUrl === null ? null : undefined,
    updatedAt: clock.now(),
  })
  const changed = followPlace(db, findListing(db, listing.id)!, listing)
  if (isOtherProperty(listing, changed)) db.run('DELETE FROM legalChecks WHERE listingId = ?', listing.id)
  if (changed.pricePln !== listing.pricePln) notifyOfNewPrice(service, changed, listing.pricePln)
  if (!newStatus) notifyRadarsOfChange(service, listing, changed)
  // Ignores `newStatus` if a moderator has rejected the listing, because closing it would also close its agreed deal as
  // a sale.
  if (!newStatus || listing.state === 'REJECTED') return findListing(db, listing.id)!
  return closeForOwner(service, changed, newStatus)
}

/** The deal chat reserves a listing by sending the whole record back, with status `PENDING`. */
const isReservation = (body: Record<string, unknown>) => body.status === 'PENDING' && !isFromEditor(body)

/** Ignores the other fields of the record: they may be stale. */
function reserve(service: Service, listing: ListingRow, dealId?: number): ListingRow {
  const deal = openDealsOn(service.db, listing.id).find(({ id }) => id === dealId)
  if (listing.state === 'RESERVED' && (!deal || deal.buyerId === listing.reservedFor)) return listing
  if (listing.state !== 'ACTIVE' && listing.state !== 'RESERVED')
    throw httpErrors.conflict('Tej oferty nie ma teraz na rynku.')
  const body = 'Właściciel zarezerwował tę ofertę dla Ciebie.'
  if (deal) pushAboutDeal(service.outbox, deal, { from: listing.userId, kind: 'DEAL_EVENT', body })
  return reserveListing(service, listing, deal?.buyerId ?? null)
}

const isFromEditor = (body: Record<string, unknown>) => body[EDITOR_MARK] !== undefined

function pricesAfter({ settings }: Service, listing: ListingRow, facts: ChangedFacts): Columns {
  const { price = listing.price, priceCurrency = listing.priceCurrency } = facts
  if (price === listing.price && priceCurrency === listing.priceCurrency) return {}
  const pricePln = toPln(price, priceCurrency, settings.eurPlnRate)
  return { pricePln, listPricePln: listing.state === 'ACTIVE' ? listPriceAfter(listing, pricePln) : undefined }
}

/**
 * Returns the photos in their new order, without any that aren't stored for this listing. With `before`, the photos
 * that the client knew, changes from other devices are kept. Also drops the remains of an interrupted photo
 * replacement.
 */
function photosAfter(listing: ListingRow, images: string[], before?: string[]): string[] {
  const stored = photosOf(listing)
  const wanted = images.filter(photo => stored.includes(photo))
  const now = stored.filter((photo, index) => index < MAX_PHOTOS || wanted.includes(photo))
  const photos = mergePhotos({ before: before ?? stored, wanted, now })
  if (photos.length > MAX_PHOTOS) throw httpErrors.conflict(`Oferta może mieć najwyżej ${MAX_PHOTOS} zdjęć.`)
  return photos
}

const WHICH_PROPERTY = [
  'landRegistryNumber',
  'apartmentNumber',
  'buildingNumber',
  'street',
  'city',
  'lat',
  'lng',
] as const

/** A land-register check is valid for one property only. */
const isOtherProperty = (before: ListingRow, after: ListingRow) =>
  WHICH_PROPERTY.some(fact => before[fact] !== after[fact])
