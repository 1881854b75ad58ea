import { asRecord, firstFilled, isRecord, readDecimal, readText, readTime } from '@/core/read'
import { isPartnerIdentity } from '@/core/roles'

import { formatOfferDescriptionForDisplay } from '../descriptionText'
import { resolveMediaUrl } from '../mediaUrl'
import { formatOfferLocationForCalendar } from '../meetingPlace'
import { describeOfferAgentCommission, type OfferAgentCommission } from '../money/commission'
import { isPositive } from '../numberReaders'
import { formatOfferLocationLine, isPolandLocationDraft } from '../places'
import { type ClosedStatus, readClosedStatus, readNewUntil } from './lifecycle'
import { type Listing } from './listing'
import { type Offer, offerPhotos, offerViews } from './offer'
import { readListing } from './readListing'

/** A listing as its own page shows it. Missing numbers are 0, missing texts are empty. */
export type ListingDetails = Listing & {
  /** Absolute URLs, the cover first. */
  photos: readonly string[]
  floorPlan: string | null
  /** Plain text. */
  description: string
  /** The location with the public part of the street. */
  locationLine: string
  /** The location for visitors, with as much of the street as the service shows this user. */
  meetingPlace: string
  isInPoland: boolean
  views: number
  /** In ms, like `newUntil`. */
  createdAt: number
  newUntil: number
  /** Null if the listing is open, or has only expired by its date. */
  closedAs: ClosedStatus | null
  /** As the owner typed them: "3+", "2/5"; 0 is "0". */
  roomsText: string
  floor: string
  condition: string
  heating: string
  /** Per month, in the currency of the price. */
  adminFee: number
  commission: OfferAgentCommission | null
  /** The seller's name in the listing. */
  sellerName: string
  isPartner: boolean
  /** Only for the owner. */
  landRegistryNumber: string
  apartmentNumber: string
}

export function readListingDetails(json: unknown): ListingDetails | null {
  const listing = readListing(json)
  if (!listing || !isRecord(json)) return null
  const { city, district, spot } = listing
  const place = {
    city,
    district,
    lat: spot?.lat,
    lng: spot?.lng,
    localityCountry: json.localityCountry,
    localityCountryCode: json.localityCountryCode,
  }
  const street = firstFilled(json.street, json.addressStreet, asRecord(json.location).street)
  return {
    ...listing,
    photos: offerPhotos(json, { onlyTexts: true }),
    floorPlan: resolveMediaUrl(json.floorPlanUrl),
    description: formatOfferDescriptionForDisplay(json.description),
    locationLine: formatOfferLocationLine({ ...place, street, isExactLocation: json.isExactLocation }),
    meetingPlace: formatOfferLocationForCalendar({ street, district, city }),
    isInPoland: isPolandLocationDraft(place),
    views: offerViews(json),
    createdAt: readTime(json.createdAt),
    newUntil: readNewUntil(json),
    closedAs: readClosedStatus(json),
    roomsText: readText(json.rooms ?? json.roomsCount),
    floor: readText(json.floor),
    condition: readText(json.condition),
    heating: readText(json.heating),
    adminFee: readFee(json.adminFee),
    commission: describeOfferAgentCommission(json, listing.price.amount),
    sellerName: readText(json.userName),
    isPartner: isPartnerListing(json),
    landRegistryNumber: readText(json.landRegistryNumber),
    apartmentNumber: readText(json.apartmentNumber),
  }
}

/** "650 zł" is 650. */
function readFee(value: unknown): number {
  const fee = readDecimal(
    readText(value)
      .replace(/[^\d.,-]/g, '')
      .replace(',', '.'),
  )
  return isPositive(fee) ? fee : 0
}

const isPartnerListing = (offer: Offer) =>
  [offer, offer.owner, offer.seller, offer.user, offer.publisher].some(isPartnerIdentity)
