import { type Amenity } from '@/domain/listing/amenities'
import { MAX_PHOTOS } from '@/domain/listing/photoLists'

import { type Role } from '../accounts/store'
import { type Db, type Value } from '../lib/database'
import { type ListingState } from './rules'

export type LegalStatus = 'NONE' | 'PENDING' | 'VERIFIED' | 'REJECTED'

/** A listing with the columns of its owner and land-register check that responses need. */
export interface ListingRow extends Record<Amenity, number> {
  id: number
  userId: number
  state: ListingState
  createdAt: number
  updatedAt: number
  publishedAt: number | null
  expiresAt: number | null
  isOpeningTold: number
  /** Id of the buyer for whom the home is reserved. */
  reservedFor: number | null
  title: string
  description: string
  transactionType: 'SELL' | 'RENT'
  propertyType: 'FLAT' | 'HOUSE' | 'PLOT' | 'PREMISES'
  condition: 'READY' | 'DEVELOPER' | 'TO_RENOVATION'
  heating: string | null
  area: number
  plotArea: number | null
  rooms: number | null
  floor: number | null
  totalFloors: number | null
  yearBuilt: number | null
  price: number
  priceCurrency: 'PLN' | 'EUR'
  pricePln: number
  listPricePln: number | null
  adminFee: number | null
  deposit: number | null
  agentCommissionPercent: number | null
  city: string
  district: string
  localityCountry: string
  localityCountryCode: string
  street: string | null
  buildingNumber: string | null
  apartmentNumber: string | null
  landRegistryNumber: string | null
  lat: number
  lng: number
  isExactLocation: number
  images: string
  floorPlanUrl: string | null
  videoUrl: string | null
  views: number
  ownerName: string
  ownerEmail: string
  ownerRole: Role
  ownerIsPartner: number
  companyName: string | null
  legalStatus: LegalStatus | null
  legalSubmittedAt: number | null
}

const SELECT = `
  SELECT listings.*, users.name AS ownerName, users.email AS ownerEmail, users.role AS ownerRole,
    users.isPartner AS ownerIsPartner, users.companyName, legalChecks.status AS legalStatus,
    legalChecks.submittedAt AS legalSubmittedAt
  FROM listings
  JOIN users ON users.id = listings.userId
  LEFT JOIN legalChecks ON legalChecks.listingId = listings.id`

export { MAX_PHOTOS }

/** All photos. While they are being replaced, there are more than `MAX_PHOTOS`: the new ones wait at the end. */
export const photosOf = ({ images }: ListingRow) => JSON.parse(images) as string[]
export const filesOf = (listing: ListingRow) => [...photosOf(listing), listing.floorPlanUrl]

/** SQL for "active and not expired". Takes the current time. */
export const OPEN = "state = 'ACTIVE' AND expiresAt > ?"

export const findListing = (db: Db, id: number) => db.one<ListingRow>(`${SELECT} WHERE listings.id = ?`, id)

/** Newest publication first. The condition is SQL from the code; its values are bound. */
export const findListings = (db: Db, condition: string, ...values: Value[]) =>
  db.all<ListingRow>(`${SELECT} WHERE ${condition} ORDER BY publishedAt DESC, listings.id DESC`, ...values)
