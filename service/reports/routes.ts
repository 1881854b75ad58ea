/*
 * Takes reports about listings and users, and tells the administrators. The checks run from
 * sign-in through category and target to repeats and the hourly limit, and a report is stored only
 * after all of them. The push follows the insert.
 */
import { MAX_REPORT_DETAILS_LENGTH } from '@/domain/limits'

import { findUser } from '../accounts/store'
import { HttpError, httpErrors } from '../lib/httpErrors'
import { type Wording } from '../lib/i18n/say'
import { type Routes } from '../lib/routes'
import { HOUR } from '../lib/time'
import { id, nullable, oneOf, read, text } from '../lib/validation'
import { findListing } from '../listings/store'

const REPORT_CATEGORIES = ['SPAM', 'SCAM', 'HARASSMENT', 'ILLEGAL_CONTENT', 'MISLEADING_OFFER', 'OTHER'] as const

const MAX_AN_HOUR = 10

/** The app has its own text for each of these error codes. */
const refused = (status: number, text: Wording, error_code: string) => new HttpError(status, text, { error_code })

export const reportRoutes: Routes = (route, { db, clock, outbox }) => {
  route(
    'guest',
    'POST /api/mobile/v1/reports',
    ({ user, body }) => {
      // Guests are let in this far so that they get an error code the app has a text for.
      if (!user) throw refused(401, 'Zaloguj się, aby wysłać zgłoszenie.', 'MISSING_AUTH')
      const { targetType } = read(body, {
        targetType: oneOf(['OFFER', 'USER']),
      })
      const reason = nullable(text({ max: MAX_REPORT_DETAILS_LENGTH }))(body.reason ?? body.reasonText, 'reason')
      // Looked up by hand instead of with `oneOf`, so that an unknown category gets its own error
      // code.
      const category = REPORT_CATEGORIES.find(known => known === body.category)
      if (!category) throw refused(422, 'Wybierz powód zgłoszenia.', 'INVALID_CATEGORY')

      const targetId = id(
        targetType === 'OFFER' ? body.targetId : (body.reportedUserId ?? body.targetUserId),
        'targetId',
      )
      const listing = targetType === 'OFFER' ? findListing(db, targetId) : undefined
      // A user is looked up only for the type USER, so the id of a user can't pass for that of a
      // listing.
      if (!(listing ?? (targetType === 'USER' && findUser(db, targetId))))
        throw refused(422, 'Zgłaszana treść nie istnieje.', 'TARGET_NOT_FOUND')
      if (listing?.userId === user.id)
        throw refused(400, 'Nie możesz zgłosić własnej oferty.', 'CANNOT_REPORT_OWN_OFFER')
      if (targetType === 'USER' && targetId === user.id)
        throw refused(400, 'Nie możesz zgłosić siebie.', 'CANNOT_REPORT_SELF')

      const waiting = db.one<{ id: number }>(
        `SELECT id FROM reports WHERE reporterId = ? AND targetType = ? AND targetId = ? AND status = 'PENDING'`,
        user.id,
        targetType,
        targetId,
      )
      // Comes before the limit, so a repeat gets its answer even after ten reports, without
      // another push. Once the status is no longer PENDING, the same target can be reported again.
      if (waiting) return { report: { id: waiting.id } }
      const recent = db.all(
        'SELECT id FROM reports WHERE reporterId = ? AND createdAt > ?',
        user.id,
        clock.now() - HOUR,
      ).length
      // The tenth report finds nine others and passes, the eleventh finds ten.
      if (recent >= MAX_AN_HOUR) throw httpErrors.tooMany()

      const report = { reporterId: user.id, category, targetType, targetId, reason, createdAt: clock.now() }
      const reportId = db.insert('reports', report)
      outbox.pushToAdmins('Nowe zgłoszenie czeka na sprawdzenie.', user.id)
      return { report: { id: reportId } }
    },
    { status: 201 },
  )
}
