import { findUser } from '../accounts/store'
import { type Db } from '../lib/database'
import { httpErrors } from '../lib/httpErrors'
import { untranslated } from '../lib/i18n/say'
import { mapSafely } from '../lib/records'
import { type Routes } from '../lib/routes'
import { iso } from '../lib/time'
import { id, nullable, oneOf, optional, read, text, withDefault } from '../lib/validation'
import { statusOf } from '../listings/rules'
import { findListing } from '../listings/store'

const PATH = '/api/mobile/v1/admin/reports'

interface Report {
  id: number
  reporterId: number
  category: string
  targetType: 'OFFER' | 'USER'
  targetId: number
  reason: string | null
  status: 'PENDING' | 'IN_REVIEW' | 'ACTIONED' | 'DISMISSED'
  adminNote: string | null
  reviewerId: number | null
  createdAt: number
}

const STATUSES = {
  PENDING: ['PENDING'],
  IN_REVIEW: ['IN_REVIEW'],
  ARCHIVED: ['ACTIONED', 'DISMISSED'],
}

const TAKEN = untranslated('Ktoś już zajął się tym zgłoszeniem.')

export const reportQueueRoutes: Routes = (route, { db, clock }) => {
  route('admin', `GET ${PATH}`, ({ query }) => {
    const { status, targetType } = read(query, {
      status: nullable(oneOf(['PENDING', 'IN_REVIEW', 'ARCHIVED'])),
      targetType: withDefault(oneOf(['ALL', 'OFFER', 'USER']), 'ALL'),
    })
    const all = db.all<Report>('SELECT * FROM reports ORDER BY createdAt DESC, id DESC')
    const asked = all
      .filter(report => !status || STATUSES[status].includes(report.status))
      .filter(report => targetType === 'ALL' || report.targetType === targetType)
    const count = (status: Report['status']) => all.filter(report => report.status === status).length
    return {
      reports: mapSafely('report', asked, report => toAnswer(db, report, clock.now())),
      counts: {
        pending: count('PENDING'),
        inReview: count('IN_REVIEW'),
        actioned: count('ACTIONED'),
        dismissed: count('DISMISSED'),
        total: all.length,
      },
    }
  })

  route('admin', `PATCH ${PATH}/:id`, ({ user, ids, body }) => {
    const find = () => db.one<Report>('SELECT * FROM reports WHERE id = ?', ids.id)
    // Null means that the app knows no note, so it mustn't delete one that a colleague has written since. An emptied
    // field sends a blank text.
    const change = read(
      { ...body, adminNote: body.adminNote ?? undefined },
      {
        status: optional(oneOf(['IN_REVIEW', 'ACTIONED', 'DISMISSED'])),
        adminNote: optional(nullable(text({ max: 2000 }))),
      },
    )
    const report = find()
    if (!report) throw httpErrors.notFound()
    // The status on the administrator's screen, which may be stale.
    const { seenStatus } = read(body, { seenStatus: withDefault(text(), report.status) })
    const isFromOldList = seenStatus !== report.status || (change.status === 'IN_REVIEW' && report.status !== 'PENDING')
    // A retry after a lost response.
    const isRepeated = change.status === report.status && report.reviewerId === user.id
    if (isFromOldList && !isRepeated) throw httpErrors.conflict(TAKEN)
    db.update('reports', ids.id, { ...change, reviewerId: user.id })
    return { report: toAnswer(db, find()!, clock.now()) }
  })
}

/**
 * Throws if the report behind this decision has changed since the administrator saw it: a colleague may have dismissed
 * it as unfounded.
 */
export function requireCurrentReport(db: Db, body: Record<string, unknown>): void {
  const { reportId, seenReportStatus } = read(body, { reportId: optional(id), seenReportStatus: optional(text()) })
  if (reportId === undefined) return
  const report = db.one<Report>('SELECT * FROM reports WHERE id = ?', reportId)
  if (!report) throw httpErrors.notFound()
  const isOld = seenReportStatus ? seenReportStatus !== report.status : STATUSES.ARCHIVED.includes(report.status)
  if (isOld) throw httpErrors.conflict(TAKEN)
}

/** The reported listing or user is null if deleted. */
function toAnswer(db: Db, { reporterId, reviewerId: _reviewerId, ...report }: Report, now: number) {
  const listing = report.targetType === 'OFFER' ? findListing(db, report.targetId) : undefined
  return {
    ...report,
    createdAt: iso(report.createdAt),
    reporter: contactOf(db, reporterId),
    reportedUser: report.targetType === 'USER' ? contactOf(db, report.targetId) : null,
    offer: listing
      ? {
          id: listing.id,
          title: listing.title,
          street: listing.street,
          status: statusOf(listing, false, now),
          owner: { name: listing.ownerName, email: listing.ownerEmail },
        }
      : null,
  }
}

function contactOf(db: Db, userId: number) {
  const user = findUser(db, userId)
  return user ? { id: user.id, name: user.name, email: user.email } : null
}
