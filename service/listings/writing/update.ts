import { EDITOR_MARK } from '@/domain/listing/reservation'

import { tellOfWithdrawal } from '../../deals/endings'
import { tellOfNewPrice } from '../../favourites/news'
import { type Columns } from '../../frame/database'
import { ifSent, listOf, oneOf, orNull, read, text } from '../../frame/fields'
import { refuse } from '../../frame/refusal'
import { type Service } from '../../frame/service'
import { type ChangedFacts, commissionOfOthers, readChangedFacts, takesCommission } from './facts'
import { closeListing, isClosed, reserveListing } from '../lifecycle'
import { listPriceAfter, toPln } from '../rules'
import { type Listing, MOST_PHOTOS, findListing, photosOf } from '../store'

/** Changes what the request names and leaves everything else. */
export function updateListing(service: Service, listing: Listing, body: Record<string, unknown>): Listing {
  const { db, clock } = service
  const { newStatus, images } = read(body, {
    newStatus: orNull(oneOf(['ARCHIVED', 'SOLD', 'CLOSED'])),
    images: ifSent(listOf(text())),
  })
  if (!newStatus && isReservation(listing, body)) return reserveListing(service, listing)

  const facts = readChangedFacts(body)
  const isNewCommission =
    (facts.agentCommissionPercent ?? listing.agentCommissionPercent) !== listing.agentCommissionPercent
  if (isNewCommission && !takesCommission({ role: listing.ownerRole, isPartner: listing.ownerIsPartner }))
    throw commissionOfOthers()
  if (facts.area === 0) throw refuse.invalid('Powierzchnia musi być większa od zera.')
  db.update('listings', listing.id, {
    ...facts,
    ...pricesAfter(service, listing, facts),
    plotArea: listing.propertyType === 'PLOT' ? facts.area : facts.plotArea,
    images: images && keptPhotos(listing, images),
    floorPlanUrl: body.floorPlanUrl === null ? null : undefined,
    updatedAt: clock.now(),
  })
  const changed = findListing(db, listing.id)!
  if (isOtherProperty(listing, changed)) db.run('DELETE FROM legalChecks WHERE listingId = ?', listing.id)
  if (changed.pricePln !== listing.pricePln) tellOfNewPrice(service, changed, listing.pricePln)
  // Whatever was agreed about a home that a moderator has rejected, its owner doesn't sell it here.
  if (!newStatus || listing.state === 'REJECTED') return findListing(db, listing.id)!
  const closed = closeListing(service, changed, newStatus)
  service.listingClosed(closed)
  if (!isClosed(listing)) tellOfWithdrawal(service, closed)
  return closed
}

/** The deal chat reserves by sending the whole record back. */
const isReservation = ({ state }: Listing, body: Record<string, unknown>) =>
  state === 'ACTIVE' && body.status === 'PENDING' && !isFromEditor(body)

const isFromEditor = (body: Record<string, unknown>) => body[EDITOR_MARK] !== undefined

function pricesAfter({ settings }: Service, listing: Listing, facts: ChangedFacts): Columns {
  const { price = listing.price, priceCurrency = listing.priceCurrency } = facts
  if (price === listing.price && priceCurrency === listing.priceCurrency) return {}
  const pricePln = toPln(price, priceCurrency, settings.eurPlnRate)
  return { pricePln, listPricePln: listing.state === 'ACTIVE' ? listPriceAfter(listing, pricePln) : undefined }
}

/** The stored photos that are still wanted, in their new order. */
function keptPhotos(listing: Listing, wanted: string[]): string {
  const stored = photosOf(listing)
  const kept = [...new Set(wanted)].filter(photo => stored.includes(photo))
  if (kept.length > MOST_PHOTOS) throw refuse.conflict(`Oferta może mieć najwyżej ${MOST_PHOTOS} zdjęć.`)
  return JSON.stringify(kept)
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

/** A check of the land register holds for one property only. */
const isOtherProperty = (before: Listing, after: Listing) => WHICH_PROPERTY.some(fact => before[fact] !== after[fact])
