import { type User } from '../accounts/store'
import { type Db } from '../lib/database'
import { HttpError } from '../lib/httpErrors'
import { repeatsReview } from '../reviews/echo'
import { type Deal } from './store'

// The app takes these for the service's own word, whoever wrote them.
const OURS_ALONE = /^(\[\[deal_event\]\]|\[system_finalized\])/i
const REVIEW = /^\[\[deal_review\]\]/i

export const isReviewEcho = (content: string) => REVIEW.test(content)

/** Refuses a chat text that passes itself off as an event, or as a review that was never given. */
export function requireNoForgedMarker(db: Db, deal: Deal, user: User, content: string): void {
  const isForged = isReviewEcho(content)
    ? !repeatsReview(db, deal, user.id, content.replace(REVIEW, ''))
    : OURS_ALONE.test(content)
  if (isForged)
    throw new HttpError(422, 'Wiadomość nie może zaczynać się od tego znacznika.', { error_code: 'FORBIDDEN_MARKER' })
}
