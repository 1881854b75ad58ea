import { type Db } from '../lib/database'
import { mapSafely } from '../lib/records'
import { type Routes } from '../lib/routes'
import { iso } from '../lib/time'
import { oneOf, read, withDefault } from '../lib/validation'
import { approveLegalCheck, rejectLegalCheck } from '../listings/legalCheck'

const PATH = '/api/mobile/v1/admin/legal-verification'

interface WaitingCheck {
  id: number
  offerTitle: string
  city: string
  district: string
  street: string | null
  apartmentNumber: string
  landRegistryNumber: string
  ownerNote: string | null
  submittedAt: number
}

export const legalRoutes: Routes = (route, service) => {
  const { db } = service

  route('admin', `GET ${PATH}`, ({ query }) => {
    const { status } = read(query, { status: withDefault(oneOf(['PENDING', 'REJECTED', 'VERIFIED']), 'PENDING') })
    return { items: checksWith(db, status) }
  })

  route('admin', `POST ${PATH}/:offerId/approve`, ({ user, ids, body }) =>
    approveLegalCheck(service, user, ids.offerId, body),
  )

  route('admin', `POST ${PATH}/:offerId/reject`, ({ user, ids, body }) =>
    rejectLegalCheck(service, user, ids.offerId, body),
  )
}

/** Oldest request first. */
function checksWith(db: Db, status: string) {
  const checks = db.all<WaitingCheck>(
    `SELECT listings.id, title AS offerTitle, city, district, street, apartmentNumber, landRegistryNumber, ownerNote,
       submittedAt
     FROM legalChecks JOIN listings ON listings.id = listingId
     WHERE status = ? ORDER BY submittedAt, listingId`,
    status,
  )
  return mapSafely('check of listing', checks, ({ id, submittedAt, ...check }) => ({
    offerId: id,
    ...check,
    submittedAt: iso(submittedAt),
    // The public land register has no deep links to entries.
    ekwQuickLink: null,
  }))
}
