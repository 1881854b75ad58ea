import { eachAmenity } from '@/domain/listing/amenities'
import { publicStreet } from '@/domain/listing/describedPlace'

import { iso, isoOrNull } from '../lib/time'
import { discountOf, isReservedFor, roundCoordinate, statusOf } from './rules'
import { type ListingRow, MAX_PHOTOS, photosOf } from './store'
import { type Viewer } from './viewer'

/** Everything in a listing's JSON that depends on the viewer. Cached responses are keyed by it. */
export function viewerAccess(listing: ListingRow, viewer: Viewer, now: number) {
  const isOwn = viewer.isAdmin || listing.userId === viewer.userId
  const isInsider = isOwn || (viewer.dealtListings.has(listing.id) && isReservedFor(listing, viewer.userId!))
  return {
    isOwn,
    knowsPlace: Boolean(listing.isExactLocation) || isOwn || viewer.visitedListings.has(listing.id),
    // Others only know a waiting listing if it was public before a moderator took it down, so they see it as closed.
    status: listing.state === 'WAITING' && !isOwn ? 'CLOSED' : statusOf(listing, isInsider, now),
  }
}

/** The approximate location of a listing with a hidden address. */
const publicPlace = ({ street, localityCountryCode, lat, lng }: ListingRow) => ({
  street: publicStreet({ street: street ?? '', isExactLocation: false, localityCountryCode }) || null,
  lat: roundCoordinate(lat),
  lng: roundCoordinate(lng),
})

export function toOffer(listing: ListingRow, viewer: Viewer, now: number) {
  const { isOwn, knowsPlace, status } = viewerAccess(listing, viewer, now)
  const { street, lat, lng } = knowsPlace ? listing : publicPlace(listing)
  return {
    id: listing.id,
    userId: listing.userId,
    userName: listing.ownerName,
    companyName: listing.companyName,
    user: { id: listing.userId, role: listing.ownerRole, isPartner: Boolean(listing.ownerIsPartner) },
    title: listing.title,
    description: listing.description,
    status,
    createdAt: iso(listing.createdAt),
    publishedAt: isoOrNull(listing.publishedAt),
    updatedAt: iso(listing.updatedAt),
    // The app closes a listing with a past `expiresAt`, whatever its status.
    expiresAt: listing.state === 'WAITING' || listing.state === 'RESERVED' ? null : isoOrNull(listing.expiresAt),
    transactionType: listing.transactionType,
    propertyType: listing.propertyType,
    condition: listing.condition,
    heating: listing.heating,
    area: listing.area,
    plotArea: listing.plotArea,
    rooms: listing.rooms,
    floor: listing.floor,
    totalFloors: listing.totalFloors,
    yearBuilt: listing.yearBuilt,
    ...eachAmenity(name => Boolean(listing[name])),
    price: listing.price,
    priceAmount: listing.price,
    priceCurrency: listing.priceCurrency,
    pricePln: listing.pricePln,
    ...discountOf(listing),
    adminFee: listing.adminFee,
    deposit: listing.deposit,
    agentCommissionPercent: listing.agentCommissionPercent,
    city: listing.city,
    district: listing.district,
    localityCountry: listing.localityCountry,
    localityCountryCode: listing.localityCountryCode,
    street,
    lat,
    lng,
    isExactLocation: Boolean(listing.isExactLocation),
    images: photosOf(listing).slice(0, MAX_PHOTOS),
    floorPlanUrl: listing.floorPlanUrl,
    videoUrl: listing.videoUrl,
    views: listing.views,
    isLegalSafeVerified: listing.legalStatus === 'VERIFIED',
    ...(isOwn && ownerFields(listing)),
  }
}

export type Offer = ReturnType<typeof toOffer>

const ownerFields = (listing: ListingRow) => ({
  buildingNumber: listing.buildingNumber,
  apartmentNumber: listing.apartmentNumber,
  landRegistryNumber: listing.landRegistryNumber,
  legalCheckStatus: listing.legalStatus ?? 'NONE',
  legalCheckSubmittedAt: isoOrNull(listing.legalSubmittedAt),
})

/**
 * The short form for map and lists, a third of the size. Leaves out null and false, and the fields that only the
 * listing's page shows.
 */
export function toBriefOffer(listing: ListingRow, viewer: Viewer, now: number): Partial<Offer> {
  const offer = toOffer(listing, viewer, now)
  const facts = Object.entries(offer).filter(
    ([name, value]) => value !== null && value !== false && !PAGE_ONLY.has(name),
  )
  return { ...Object.fromEntries(facts), isExactLocation: offer.isExactLocation, images: offer.images.slice(0, 1) }
}

/** Fields that the app's `readListing` doesn't read. New fields go into lists unless they are named here. */
// prettier-ignore
const PAGE_ONLY: ReadonlySet<string> = new Set([
  'userName', 'companyName', 'user', 'description', 'createdAt', 'updatedAt', 'condition', 'heating', 'floor',
  'totalFloors', 'priceAmount', 'adminFee', 'deposit', 'agentCommissionPercent', 'floorPlanUrl', 'videoUrl', 'views',
  'buildingNumber', 'apartmentNumber', 'landRegistryNumber', 'legalCheckStatus', 'legalCheckSubmittedAt',
] satisfies (keyof Offer)[])

/** Leaves out the approximate location, because the app merges this record into one that may have the exact address. */
export function toPublicRecord(offer: Offer): Partial<Offer> {
  if (offer.isExactLocation) return offer
  const { lat: _lat, lng: _lng, street: _street, ...record } = offer
  return record
}
