import { asRecord, isRecord, readEach, readText, readTime } from '@/core/read'
import { toUpperText } from '@/core/values'
import { type OwnListing, parseOfferList, readOwnListing } from '@/domain/listing'

/** A listing as moderators see it. */
export type AdminListing = OwnListing & {
  isForRent: boolean
  /** Reserved for a buyer. The service lists the listing as active, but without an end date. */
  isReserved: boolean
  ownerEmail: string
  /** In ms; 0 if unknown. */
  createdAt: number
  /** Unparsed, because it is sent back to tell which version the moderator saw. */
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

/** Empty if the response contains no list. */
export const readAdminListings = (answer: unknown): readonly AdminListing[] =>
  readEach(parseOfferList(answer), readAdminListing) ?? []

export const nameOfListing = ({ id, title }: Pick<AdminListing, 'id' | 'title'>) => title || `Oferta #${id}`
