import { asRecord, firstFilled, firstPresent, isRecord, type JsonRecord, readId, readText } from '@/core/read'
import { isPartnerIdentity } from '@/core/roles'

import { readNumberOrZero } from '../numberReaders'
import { getBestUserAvatarUrl } from './avatar'

/** Missing texts are empty. */
export type Person = {
  id: number | null
  name: string
  /** Absolute URL. */
  image: string | null
  /** Determines the country's flag. */
  phone: string
  /** Two-letter code for the flag, if the service hides the phone number. */
  phoneCountry: string
  /** "ADMIN", "AGENT", "PRIVATE" and others. */
  role: string
  /** The kind of account, which may differ from the role. */
  type: string
  companyName: string
  isPartner: boolean
}

/** A user's profile as others see it. */
export type PublicProfile = {
  user: Person
  reviews: readonly ProfileReview[]
  listings: readonly { id: number; title: string }[]
}

export type ProfileReview = {
  id: number
  reviewerId: number | null
  /** Empty if the service sends only the author's id. */
  reviewerName: string
  /** 1 to 5 stars; 0 without a rating. */
  rating: number
  comment: string
  createdAt: string | null
}

/** Null if the response is no profile. */
export function readPublicProfile(json: unknown): PublicProfile | null {
  if (!isRecord(json) || json.error) return null
  // Without `user`, the profile itself has the user's fields.
  const user = isRecord(json.user) ? json.user : json
  return {
    user: readPerson(user, json),
    reviews: readRecords(json.reviews).map(readReview),
    listings: readRecords(json.offers ?? user.offers).flatMap(offer => {
      const id = readId(offer.id)
      return id === null ? [] : [{ id, title: readText(offer.title) }]
    }),
  }
}

const readPerson = (user: JsonRecord, profile: JsonRecord): Person => ({
  id: readId(user.id),
  name: readText(firstFilled(...namesOf(user), ...namesOf(profile))),
  image: getBestUserAvatarUrl(user) ?? getBestUserAvatarUrl(profile),
  phone: readText(firstFilled(user.phone, user.contactPhone)),
  phoneCountry: readText(user.phoneCountry),
  role: readText(user.role),
  type: readText(firstPresent(user.type, user.planType, user.buyerType, user.role)),
  companyName: resolveAgencyDisplayName(user) ?? '',
  isPartner: isPartnerIdentity(user),
})

const namesOf = ({ name, fullName, displayName, firstName, lastName }: JsonRecord) => [
  name,
  fullName,
  displayName,
  `${readText(firstName)} ${readText(lastName)}`,
]

const readRecords = (value: unknown): JsonRecord[] => (Array.isArray(value) ? value.filter(isRecord) : [])

function readReview(review: JsonRecord, index: number): ProfileReview {
  const reviewer = asRecord(review.reviewer)
  const address = readText(reviewer.email)
  return {
    // React keys must be unique, also for reviews without an id.
    id: readId(review.id) ?? -index - 1,
    reviewerId: readId(review.reviewerId),
    reviewerName: readText(firstFilled(review.reviewerName, reviewer.name, address.split('@')[0])),
    rating: readNumberOrZero(review.rating),
    comment: readText(firstFilled(review.comment, review.review)),
    createdAt: readText(review.createdAt) || null,
  }
}

export const resolveReviewerLabel = (
  { reviewerName, reviewerId }: Pick<ProfileReview, 'reviewerName' | 'reviewerId'>,
  fallback: (id: number | '-') => string,
): string => reviewerName || fallback(reviewerId ?? '-')

export function isAgencyUser(user: unknown): boolean {
  if (!isRecord(user)) return false
  const kind = String(firstPresent(user.type, user.planType, user.buyerType, user.role) ?? '').toUpperCase()
  return kind === 'AGENCY' || kind === 'AGENT'
}

export function resolveAgencyDisplayName(user: unknown): string | null {
  if (!isRecord(user)) return null
  return String(firstPresent(user.companyName, user.agencyName, user.company) ?? '').trim() || null
}
