import { isDealSaleFinalizedMessage } from '@/domain/deals/negotiation/closedSale'

import { type User } from '../accounts/store'
import { type Db } from '../lib/database'
import { HttpError } from '../lib/httpErrors'
import { repeatsReview } from '../reviews/echo'
import { type Deal } from './store'

// The app shows texts with these markers as messages from the service.
const OURS_ALONE = /^(\[\[deal_event\]\]|\[system_finalized\])/i
const REVIEW = /^\[\[deal_review\]\]/i

export const isReviewEcho = (content: string) => REVIEW.test(content)

/** Whether a message only repeats the sale that its sender has just closed. The app posts it as a text, too. */
export function isSaleEcho(db: Db, deal: Deal, user: User, content: string): boolean {
  if (deal.status !== 'FINALIZED' || !isDealSaleFinalizedMessage(content)) return false
  const latest = db.one<{ senderId: number; content: string }>(
    'SELECT senderId, content FROM dealMessages WHERE dealId = ? ORDER BY id DESC LIMIT 1',
    deal.id,
  )
  return latest?.senderId === user.id && OURS_ALONE.test(latest.content)
}

/** Throws if a chat message imitates an event, or a review that the user hasn't given. */
export function requireNoForgedMarker(db: Db, deal: Deal, user: User, content: string): void {
  const isForged = isReviewEcho(content)
    ? !repeatsReview(db, deal, user.id, content.replace(REVIEW, ''))
    : OURS_ALONE.test(content)
  if (isForged)
    throw new HttpError(422, 'Wiadomość nie może zaczynać się od tego znacznika.', { error_code: 'FORBIDDEN_MARKER' })
}
