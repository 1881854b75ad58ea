import { type Db } from '../frame/database'
import { isoOrNull } from '../frame/time'
import { type LegalStatus, type Listing } from './store'

interface LegalCheck {
  status: Exclude<LegalStatus, 'NONE'>
  ownerNote: string | null
  submittedAt: number
  reviewedAt: number | null
  reviewedByName: string | null
  reasonCode: string | null
  reasonText: string | null
}

/** How far the check of the listing's land-register number is. */
export function legalVerification(db: Db, { id, landRegistryNumber, apartmentNumber }: Listing) {
  const check = db.one<LegalCheck>('SELECT * FROM legalChecks WHERE listingId = ?', id)
  const { reasonCode, reasonText } = check ?? {}
  return {
    offerId: id,
    status: check?.status ?? 'NONE',
    isLegalSafeVerified: check?.status === 'VERIFIED',
    landRegistryNumber,
    apartmentNumber,
    submittedAt: isoOrNull(check?.submittedAt ?? null),
    reviewedAt: isoOrNull(check?.reviewedAt ?? null),
    reviewedByName: check?.reviewedByName ?? null,
    rejection: reasonCode ? { reasonCode, reasonText: reasonText ?? null } : null,
  }
}
