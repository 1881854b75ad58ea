import { type Spot } from '../places'
import { type ListingPrice } from '../money/listingPrice'
import { type AmenityFlags } from './amenities'
import { type OfferPropertyType } from './labels'

export type TransactionType = 'SELL' | 'RENT'

/**
 * A listing for lists, the map and the radar. Fields that only its own page or the editor needs are read there. Missing
 * numbers are 0, missing texts are empty.
 */
export type Listing = {
  id: number
  title: string
  /** All users that the listing names as its owner, the most likely first. */
  ownerIds: readonly number[]
  transactionType: TransactionType | null
  propertyType: OfferPropertyType | null
  /** In m², like `plotArea`. */
  area: number
  plotArea: number
  rooms: number
  yearBuilt: number
  amenities: AmenityFlags
  price: ListingPrice
  /** In percent; 0 without a discount. */
  discountPercent: number
  /** The price before the discount. */
  listPricePln: number
  city: string
  district: string
  /** As much of the address as the service shows this user. */
  street: string
  /** Normalized for comparisons. */
  cityKey: string
  districtKey: string
  /** Two-letter code; empty if unknown. */
  countryIso: string
  /** As the owner named it. */
  countryName: string
  /** Null if the listing isn't on the map. */
  spot: Spot | null
  isExactLocation: boolean
  /** Absolute URL of the first photo. */
  cover: string | null
  /** In ms. */
  publishedAt: number
  /** Waits for an administrator, or is a draft. */
  isPending: boolean
  /** When the listing closes, in ms; `Infinity` if it never expires. */
  endsAt: number
  isLegallyVerified: boolean
}

export type MapListing = Listing & { spot: Spot }

export const isOnMap = (listing: Listing): listing is MapListing => listing.spot !== null

export const isListingClosed = ({ endsAt }: Listing, now = Date.now()): boolean => endsAt <= now
