/*
 * Counts reviews by stars and averages their ratings; anything but a list gives zero counts and an
 * average of 0.
 */
import { asRecord } from '@/core/read'

export const STARS = [5, 4, 3, 2, 1] as const
export type Star = (typeof STARS)[number]

type ReviewsDistribution = {
  /** Number of reviews by their stars. */
  distribution: Record<Star, number>
  totalReviews: number
  averageRating: number
}

export function buildReviewsDistribution(reviews: unknown): ReviewsDistribution {
  const list: unknown[] = Array.isArray(reviews) ? reviews : []
  // Unreadable ratings become 0, because a single NaN would spoil the whole average.
  const ratings = list
    .map(review => Number(asRecord(review).rating ?? 0))
    .map(rating => (Number.isFinite(rating) ? rating : 0))
  const distribution: Record<Star, number> = { 5: 0, 4: 0, 3: 0, 2: 0, 1: 0 }
  // Clamped so that the key always exists: 4.5 rounds to 5, 7 is capped at 5, and 0 goes to 1.
  for (const rating of ratings) distribution[Math.min(5, Math.max(1, Math.round(rating))) as Star]++
  return {
    distribution,
    totalReviews: ratings.length,
    averageRating: ratings.length ? ratings.reduce((sum, rating) => sum + rating, 0) / ratings.length : 0,
  }
}
