import { type ListingDetails } from '@/domain/listing'
import { buildReviewsDistribution, type PublicProfile } from '@/domain/profiles'

export type Seller = ReturnType<typeof describeSeller>

/** Who sells, as far as profile and listing tell. An agency goes before the person who works for it. */
export function describeSeller({ commission, sellerName }: ListingDetails, profile: PublicProfile | undefined) {
  const companyName = commission?.companyName || null
  const personName = profile?.user.name || sellerName || null
  const { averageRating, totalReviews } = buildReviewsDistribution(profile?.reviews)
  return {
    companyName,
    personName,
    /** Null where nobody says. */
    name: companyName ?? personName,
    rating: averageRating,
    reviewCount: totalReviews,
  }
}
