import { MAX_REVIEW_LENGTH } from '@/domain/deals/messages/dealReviews'

import { type DealRow } from '../deals/store'
import { type Db } from '../lib/database'
import { isRecord, nullable, text } from '../lib/validation'

interface Review {
  dealId: number
  reviewerId: number
  targetId: number
  rating: number
  comment: string | null
}

/**
 * The chat message that brings a review to the other side's app, which hides it until that side has written one too, or
 * for two weeks.
 */
export const echoOf = ({ dealId, reviewerId, targetId, rating, comment }: Review) =>
  `[[DEAL_REVIEW]]${JSON.stringify({ dealId, targetId, rating, review: comment ?? undefined, senderId: reviewerId })}`

/** Whether this JSON is a copy of the review that the user gave for the deal. */
export function repeatsReview(db: Db, deal: DealRow, userId: number, json: string): boolean {
  const given = db.one<{ targetId: number; rating: number; comment: string | null }>(
    'SELECT targetId, rating, comment FROM reviews WHERE dealId = ? AND reviewerId = ?',
    deal.id,
    userId,
  )
  const echo = parse(json)
  return (
    given !== undefined &&
    isRecord(echo) &&
    echo.dealId === deal.id &&
    echo.targetId === given.targetId &&
    echo.rating === given.rating &&
    nullable(text({ max: MAX_REVIEW_LENGTH }))(echo.review, 'review') === given.comment &&
    (echo.senderId ?? userId) === userId
  )
}

function parse(json: string): unknown {
  try {
    return JSON.parse(json)
  } catch {
    return null
  }
}
