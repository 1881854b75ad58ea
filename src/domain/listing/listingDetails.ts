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

/** A listing as its own page shows it. A number is 0 and a text empty where the listing doesn't say. */
export type ListingDetails = Listing & {
  /** Whole addresses, the cover first. */
  photos: readonly string[]
  floorPlan: string | null
  /** Plain text. */
  description: string
  /** Where it lies, with the street as far as it is public. */
  locationLine: string
  /** The same for somebody who may visit: with the street as far as the service tells it to this user. */
  meetingPlace: string
  isInPoland: boolean
  views: number
  /** In milliseconds, as is the end of its time as a new listing. */
  createdAt: number
  newUntil: number
  /** Null for a listing that is open, or that has only run out by its date. */
  closedAs: ClosedStatus | null
  /** As the owner wrote them: "3+", "2/5"; 0 is "0". */
  roomsText: string
  floor: string
  condition: string
  heating: string
  /** A month, in the currency of the price. */
  adminFee: number
  commission: OfferAgentCommission | null
  /** The seller, as the listing names them. */
  sellerName: string
  isPartner: boolean
  /** For the owner alone. */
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
