import { firstFilled, isRecord, readId, readText } from '@/core/read'

import { readListingPrice, resolveOfferPriceDiscount } from '../money/listingPrice'
import { readLooseNumber } from '../numberReaders'
import {
  makeSpot,
  normalizeLocationMatch,
  offerListingCountryIso,
  readPosition,
  resolveIsExactLocation,
  type Spot,
} from '../places'
import { isOfferLegallyVerified } from '../verification/offerVerification'
import { readAmenities } from './amenities'
import { normalizeOfferPropertyType } from './labels'
import { readLifecycle } from './lifecycle'
import { type Listing } from './listing'
import { type Offer, offerCover, offerOwnerIds, offerTitle } from './offer'
import { readTransactionType } from './transaction'

/** Reads a listing's JSON, whatever its fields are called; null if it is no listing. */
export function readListing(json: unknown): Listing | null {
  if (!isRecord(json)) return null
  const id = readId(json.id)
  if (id === null) return null
  const location = isRecord(json.location) ? json.location : noLocation
  const city = readText(json.city ?? location.city)
  const district = readText(json.district ?? location.district)
  const spot = readSpot(json, location)
  const { isDiscounted, discountPercent, listPricePln } = resolveOfferPriceDiscount(json)
  const { endsAt, isPending } = readLifecycle(json)
  return {
    id,
    title: offerTitle(json),
    ownerIds: offerOwnerIds(json),
    transactionType: readTransactionType(json.transactionType ?? json.offerType ?? json.listingType ?? json.type),
    propertyType: normalizeOfferPropertyType(json.propertyType ?? json.type),
    area: readLooseNumber(json.area ?? json.metrage),
    plotArea: readLooseNumber(json.plotArea),
    rooms: readLooseNumber(json.rooms ?? json.roomsCount),
    yearBuilt: Math.trunc(readLooseNumber(json.yearBuilt ?? json.buildYear ?? json.year)),
    amenities: readAmenities(json),
    price: readListingPrice(json),
    discountPercent: isDiscounted ? discountPercent : 0,
    listPricePln,
    city,
    district,
    street: readText(json.street),
    cityKey: normalizeLocationMatch(city),
    districtKey: normalizeLocationMatch(district),
    countryIso: offerListingCountryIso({
      city,
      localityCountry: json.localityCountry,
      localityCountryCode: json.localityCountryCode,
      lat: spot?.lat,
      lng: spot?.lng,
    }),
    countryName: readText(json.localityCountry),
    spot,
    isExactLocation: resolveIsExactLocation(json.isExactLocation),
    cover: offerCover(json),
    publishedAt: readPublicationTime(json),
    isPending,
    endsAt,
    isLegallyVerified: isOfferLegallyVerified(json),
  }
}

/** Leaves out entries that are no listings. */
export const readListings = (list: readonly unknown[]): Listing[] =>
  list.map(readListing).filter(listing => listing !== null)

const noLocation: Offer = {}

function readSpot(json: Offer, location: Offer): Spot | null {
  const lat = json.lat ?? json.latitude ?? location.lat ?? location.latitude
  const lng = json.lng ?? json.lon ?? json.longitude ?? location.lng ?? location.lon ?? location.longitude
  const position = readPosition(lat, lng)
  return position && makeSpot(position.lat, position.lng)
}

function readPublicationTime(json: Offer): number {
  const { publishedAt, published_at, publicationDate, createdAt, created_at } = json
  const time = Date.parse(String(firstFilled(publishedAt, published_at, publicationDate, createdAt, created_at)))
  return time > 0 ? time : 0
}
