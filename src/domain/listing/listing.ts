import { type ListingPrice } from '../money/listingPrice'
import { type AmenityFlags } from './amenities'
import { type OfferPropertyType } from './labels'

export type TransactionType = 'SELL' | 'RENT'

/** A place with its direction from the centre of the earth, so that distances cost one multiplication each. */
export type Spot = { lat: number; lng: number; x: number; y: number; z: number }

/**
 * A listing as lists, map and matchers know it. What only its own page or the editor needs is read there. A number is 0
 * and a text empty where the listing doesn't say.
 */
export type Listing = {
  id: number
  title: string
  /** Everybody whom the listing names as its owner, the likeliest first. */
  ownerIds: readonly number[]
  transactionType: TransactionType | null
  propertyType: OfferPropertyType | null
  /** In m², as is the plot. */
  area: number
  plotArea: number
  rooms: number
  yearBuilt: number
  amenities: AmenityFlags
  price: ListingPrice
  /** Percent; 0 without a discount. */
  discountPercent: number
  /** Before the discount. */
  listPricePln: number
  city: string
  district: string
  /** As far as the service tells it to this user. */
  street: string
  /** The forms in which places are compared. */
  cityKey: string
  districtKey: string
  /** Two letters, or empty where nothing tells the country. */
  countryIso: string
  /** As the owner named it. */
  countryName: string
  /** Null for a listing that isn't on the map. */
  spot: Spot | null
  isExactLocation: boolean
  /** The whole address of the first photo. */
  cover: string | null
  /** In milliseconds. */
  publishedAt: number
  /** Waits for an administrator, or is a draft. */
  isPending: boolean
  /** From then on the listing is closed; `Infinity` for one that doesn't end by itself. */
  endsAt: number
  isLegallyVerified: boolean
}

/** A listing that has a place on the map. */
export type MapListing = Listing & { spot: Spot }

export const isOnMap = (listing: Listing): listing is MapListing => listing.spot !== null

export const isListingClosed = ({ endsAt }: Listing, now = Date.now()): boolean => endsAt <= now
