import { asRecord, isRecord, readEach, readText, readTime } from '@/core/read'
import { toUpperText } from '@/core/values'
import { type OwnListing, parseOfferList, readOwnListing } from '@/domain/listing'

/** A listing as moderators see it. */
export type AdminListing = OwnListing & {
  isForRent: boolean
  /** For a buyer. The service lists it as active, but without an end date. */
  isReserved: boolean
  ownerEmail: string
  /** In milliseconds; 0 where nothing tells. */
  createdAt: number
  /** As the service writes it: which state of the listing this is. */
  updatedAt?: string
}

const RENT = ['RENT', 'WYNAJEM', 'NAJEM']

function readAdminListing(json: unknown): AdminListing | null {
  const listing = readOwnListing(json)
  if (!listing || !isRecord(json)) return null
  const { transactionType, offerType, listingType, type, user, createdAt, updatedAt, expiresAt } = json
  return {
    ...listing,
    isForRent: RENT.includes(toUpperText(transactionType ?? offerType ?? listingType ?? type)),
    isReserved: listing.statusGroup === 'ACTIVE' && expiresAt === null,
    ownerEmail: readText(asRecord(user).email),
    createdAt: readTime(createdAt),
    updatedAt: readText(updatedAt) || undefined,
  }
}

/** An answer without a list has none. */
export const readAdminListings = (answer: unknown): readonly AdminListing[] =>
  readEach(parseOfferList(answer), readAdminListing) ?? []

export const nameOfListing = ({ id, title }: Pick<AdminListing, 'id' | 'title'>) => title || `Oferta #${id}`
