import { parsePhoneNumberFromString as parsePhone } from 'libphonenumber-js/max'

import { MAX_REVIEW_LENGTH } from '@/domain/deals/messages/dealReviews'

import { DELETED_ACCOUNT, shownName } from '../accounts/deletedAccount'
import { type UserRow, findUser, publicUser } from '../accounts/store'
import { BLOCKED_BY } from '../blocks/hasBlocked'
import { pushAboutDeal } from '../deals/dealPush'
import { addMessage } from '../deals/messages'
import { type DealRow, findDeal, isParty, otherSide } from '../deals/store'
import { type Db } from '../lib/database'
import { HttpError, httpErrors } from '../lib/httpErrors'
import { mapSafely } from '../lib/records'
import { type Routes, requireOwnUserId } from '../lib/routes'
import { iso } from '../lib/time'
import { id, integer, nullable, read, text } from '../lib/validation'
import { toOffer } from '../listings/offer'
import { openListings } from '../listings/reading/lists'
import { viewerOf } from '../listings/viewer'
import { echoOf } from './echo'

interface Review {
  id: number
  reviewerId: number
  reviewerName: string
  rating: number
  comment: string | null
  createdAt: number
}

const toAnswer = ({ id, reviewerId, reviewerName, rating, comment, createdAt }: Review) => ({
  id,
  reviewerId,
  reviewerName,
  rating,
  comment,
  createdAt: iso(createdAt),
})

export const reviewRoutes: Routes = (route, service) => {
  const { db, clock, outbox } = service

  route('guest', 'GET /api/users/:id/public', ({ user: reader, ids, say }) => {
    const user = findUser(db, ids.id)
    if (!user || user.id === DELETED_ACCOUNT) throw httpErrors.notFound()
    const viewer = viewerOf(db, reader)
    const now = clock.now()
    return {
      // Only the country. The phone number itself is revealed only in deals, once a visit or the sale is agreed.
      user: { ...publicUser(user), phoneCountry: parsePhone(user.phone ?? '')?.country ?? null },
      reviews: mapSafely('review', reviewsOf(db, user.id, viewer.userId), review =>
        toAnswer({ ...review, reviewerName: shownName(review.reviewerId, review.reviewerName, say) }),
      ),
      offers: mapSafely(
        'listing',
        openListings(service, viewer).filter(({ userId }) => userId === user.id),
        listing => toOffer(listing, viewer, now),
      ),
    }
  })

  // The app takes an error about an earlier review for success, so only the 409 may mention one.
  route(
    'user',
    ['POST /api/reviews', 'POST /api/reviews/submit'],
    ({ user, body }) => {
      requireOwnUserId(user, body.senderId)
      const { dealId, targetId, rating, review } = read(body, {
        dealId: id,
        targetId: id,
        rating: integer({ min: 1, max: 5 }),
        review: nullable(text({ max: MAX_REVIEW_LENGTH })),
      })
      const deal = findDeal(db, dealId)
      if (!deal || !isParty(deal, user.id)) throw httpErrors.forbidden()
      if (deal.status !== 'FINALIZED') throw httpErrors.forbidden('Opinię można dodać po zamknięciu transakcji.')
      if (targetId !== otherSide(deal, user.id))
        throw httpErrors.invalid('Opinia może dotyczyć tylko drugiej strony transakcji.')
      if (hasReviewed(db, user, deal))
        throw new HttpError(409, 'Ta transakcja ma już Twoją opinię.', { error_code: 'ALREADY_REVIEWED' })

      const columns = { dealId, reviewerId: user.id, targetId, rating, comment: review, createdAt: clock.now() }
      const reviewId = db.insert('reviews', columns)
      addMessage(service, deal, user, echoOf(columns))
      pushAboutDeal(outbox, deal, {
        from: user.id,
        kind: 'DEAL_EVENT',
        body: `${user.name} dodaje opinię o transakcji.`,
      })
      return { review: toAnswer({ ...columns, id: reviewId, reviewerName: user.name }) }
    },
    { status: 201 },
  )
}

/** One review per home. Otherwise two users could sell it back and forth to collect reviews. */
const hasReviewed = (db: Db, { id }: UserRow, { listingId, ...deal }: DealRow) =>
  db.one(
    `SELECT 1 FROM reviews JOIN deals ON deals.id = dealId
     WHERE reviewerId = ? AND targetId = ? AND (deals.id = ? OR listingId = ?)`,
    id,
    otherSide(deal, id),
    deal.id,
    listingId,
  ) !== undefined

/** Newest first, without reviews by users whom the reader has blocked. */
const reviewsOf = (db: Db, userId: number, readerId: number | null) =>
  db.all<Review>(
    `SELECT reviews.*, users.name AS reviewerName FROM reviews JOIN users ON users.id = reviewerId
     WHERE targetId = ? AND reviewerId NOT IN ${BLOCKED_BY}
     ORDER BY reviews.createdAt DESC, reviews.id DESC`,
    userId,
    readerId,
  )
