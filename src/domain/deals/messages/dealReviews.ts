import { type JsonRecord } from '@/core/read'
import { parseMaybeJson, parsePositiveInt } from '@/core/values'

/** Starts the chat message that repeats a sent review; the review's JSON follows. */
export const DEAL_REVIEW_PREFIX = '[[DEAL_REVIEW]]'

export const MAX_REVIEW_LENGTH = 1000

export type DealReview = {
  dealId: number
  /** The user who is reviewed. */
  targetId: number
  /** Whole stars, 1 to 5. */
  rating: number
  review?: string
  /** Can be forged: the author is the sender of the message. */
  senderId?: number
}

type ReviewFields = Partial<Record<keyof DealReview, unknown>>

export function validateSharedDealReviewPayload(input: JsonRecord | ReviewFields): DealReview | null {
  const dealId = parsePositiveInt(input.dealId)
  const targetId = parsePositiveInt(input.targetId)
  const senderId = parsePositiveInt(input.senderId)
  const rating = Number(input.rating)
  const review = String(input.review ?? '').trim()
  if (!dealId || !targetId || !(rating >= 1 && rating <= 5) || review.length > MAX_REVIEW_LENGTH) return null
  return { dealId, targetId, rating: Math.round(rating), ...(review && { review }), ...(senderId && { senderId }) }
}

export const buildSharedDealReviewPayload = ({ dealId, targetId, rating, review, senderId }: ReviewFields) =>
  validateSharedDealReviewPayload({ dealId, targetId, rating, review, senderId })

export function parseSharedDealReviewMessage(text: string): DealReview | null {
  const content = text.trim()
  return content.startsWith(DEAL_REVIEW_PREFIX)
    ? validateSharedDealReviewPayload(parseMaybeJson(content.slice(DEAL_REVIEW_PREFIX.length)))
    : null
}
