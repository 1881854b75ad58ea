import { type ListingDetails } from '@/domain/listing'
import { buildReviewsDistribution, type PublicProfile } from '@/domain/profiles'

export type Seller = ReturnType<typeof describeSeller>

/** The seller according to profile and listing. An agency takes precedence over its agent. */
export function describeSeller({ commission, sellerName }: ListingDetails, profile: PublicProfile | undefined) {
  const companyName = commission?.companyName || null
  const personName = profile?.user.name || sellerName || null
  const { averageRating, totalReviews } = buildReviewsDistribution(profile?.reviews)
  return {
    companyName,
    personName,
    /** Null if unknown. */
    name: companyName ?? personName,
    rating: averageRating,
    reviewCount: totalReviews,
  }
}
