import { type UserRow } from '../accounts/store'
import { type Db } from '../lib/database'
import { HttpError } from '../lib/httpErrors'
import { repeatsReview } from '../reviews/echo'
import { type DealRow } from './store'

// The app shows texts with these markers as messages from the service.
const OURS_ALONE = /^(\[\[deal_event\]\]|\[system_finalized\])/i
const REVIEW = /^\[\[deal_review\]\]/i

export const isReviewEcho = (content: string) => REVIEW.test(content)

/** Throws if a chat message imitates an event, or a review that the user hasn't given. */
export function requireNoForgedMarker(db: Db, deal: DealRow, user: UserRow, content: string): void {
  const isForged = isReviewEcho(content)
    ? !repeatsReview(db, deal, user.id, content.replace(REVIEW, ''))
    : OURS_ALONE.test(content)
  if (isForged)
    throw new HttpError(422, 'Wiadomość nie może zaczynać się od tego znacznika.', { error_code: 'FORBIDDEN_MARKER' })
}
