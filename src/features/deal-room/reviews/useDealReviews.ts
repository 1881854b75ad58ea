import { useMemo } from 'react'

import { useHasPassed } from '@/core/hooks'
import { isMessageFromUser } from '@/domain/deals'

import { type DealRoom } from '../chat/dealRoom'
import { useSavedReview } from './savedReview'

const REVIEW_BLIND_MS = 14 * 24 * 60 * 60 * 1000

/**
 * Reviews of both sides. The other side's is hidden until the viewer has written one, but at most for two weeks after
 * the sale.
 */
export function useDealReviews({ dealId, viewerId, messages, negotiation }: DealRoom) {
  const { isFinalized, finalizedAt } = negotiation
  const saved = useSavedReview(dealId, isFinalized)
  const isLongAgo = useHasPassed(finalizedAt === null ? null : finalizedAt + REVIEW_BLIND_MS)
  const [own, partner] = useMemo(() => {
    const reviews = messages.filter(({ review }) => review !== null)
    const isOwn = (message: (typeof reviews)[number]) => isMessageFromUser(message, viewerId)
    return [reviews.find(isOwn), reviews.find(message => !isOwn(message))]
  }, [messages, viewerId])
  const hasOwnReview = own !== undefined || saved !== null
  return {
    hasOwnReview,
    /** The message that contains the review. */
    partnerReview: partner ?? null,
    isPartnerReviewUnlocked: hasOwnReview || isLongAgo,
  }
}
