/*
 * Takes a listing's land register check from the owner's request to an administrator's verdict. A
 * request stores the numbers on the listing and a PENDING row in `legalChecks`. Approval and
 * rejection both go through `review`, which settles that row and pushes the result to the owner.
 * Successful calls answer with `legalVerification`, which reads the row again and so shows what
 * was just written.
 */
import { LEGAL_VERIFICATION_REJECTION_REASONS } from '@/domain/verification/rejectionReasons'

import { type UserRow } from '../accounts/store'
import { type Db } from '../lib/database'
import { httpErrors } from '../lib/httpErrors'
import { untranslated } from '../lib/i18n/say'
import { type Service } from '../lib/service'
import { isoOrNull } from '../lib/time'
import { nullable, oneOf, optional, read, text, time } from '../lib/validation'
import { existingListing } from './access'
import { pushAboutListing } from './listingPush'
import { type LegalStatus, type ListingRow } from './store'
import { landRegistryNumber } from './writing/facts'

/**
 * 'NONE' is excluded because it stands for a missing row. The review fields are null while a
 * request is pending.
 */
interface LegalCheck {
  status: Exclude<LegalStatus, 'NONE'>
  ownerNote: string | null
  submittedAt: number
  reviewedAt: number | null
  reviewedByName: string | null
  reasonCode: string | null
  reasonText: string | null
}

/**
 * The two numbers come from the row passed in, everything else from `legalChecks`. `internalNote`
 * is stored by `review` but not returned here, where the owner would see it.
 */
export function legalVerification(db: Db, { id, landRegistryNumber, apartmentNumber }: ListingRow) {
  const check = db.one<LegalCheck>('SELECT * FROM legalChecks WHERE listingId = ?', id)
  const { reasonCode, reasonText } = check ?? {}
  return {
    offerId: id,
    status: check?.status ?? 'NONE',
    isLegalSafeVerified: check?.status === 'VERIFIED',
    landRegistryNumber,
    apartmentNumber,
    ownerNote: check?.ownerNote ?? null,
    submittedAt: isoOrNull(check?.submittedAt ?? null),
    reviewedAt: isoOrNull(check?.reviewedAt ?? null),
    reviewedByName: check?.reviewedByName ?? null,
    rejection: reasonCode ? { reasonCode, reasonText: reasonText ?? null } : null,
  }
}

/** Requests a check against the land register. Replaces an earlier request. */
export function submitLegalCheck({ db, clock, outbox }: Service, listing: ListingRow, body: Record<string, unknown>) {
  const { ownerNote, ...numbers } = read(body, {
    landRegistryNumber,
    apartmentNumber: text({ max: 20 }),
    ownerNote: nullable(text({ max: 1000 })),
  })
  if (listing.legalStatus === 'VERIFIED')
    throw httpErrors.invalid('Ta oferta jest już sprawdzona w księdze wieczystej.')
  // `numbers` holds only the two columns of the listing; `ownerNote` belongs to the check.
  db.update('listings', listing.id, numbers)
  // Deleting the old row also drops the previous verdict, so a rejected listing starts again
  // without reviewer or reason.
  db.run('DELETE FROM legalChecks WHERE listingId = ?', listing.id)
  db.insert('legalChecks', { listingId: listing.id, status: 'PENDING', ownerNote, submittedAt: clock.now() })
  // Administrators hear of a first request and of one after a rejection, but not of corrections to
  // a request that is still pending.
  if (listing.legalStatus !== 'PENDING')
    outbox.pushToAdmins('Nowa weryfikacja księgi wieczystej czeka na sprawdzenie.', listing.userId)
  // `listing` was read before the update, so the new numbers are laid over it.
  return legalVerification(db, { ...listing, ...numbers })
}

export function approveLegalCheck(service: Service, admin: UserRow, listingId: number, body: Record<string, unknown>) {
  const verdict = read(body, { internalNote: nullable(text({ max: 1000 })), submittedAt: optional(time) })
  return review(service, admin, listingId, { status: 'VERIFIED', ...verdict }, 'jest zweryfikowana prawnie')
}

export function rejectLegalCheck(service: Service, admin: UserRow, listingId: number, body: Record<string, unknown>) {
  const reason = read(body, {
    reasonCode: oneOf(LEGAL_VERIFICATION_REJECTION_REASONS),
    reasonText: nullable(text({ max: 1000 })),
    submittedAt: optional(time),
  })
  // The other reason codes can stand alone, with a null text.
  if (reason.reasonCode === 'OTHER' && !reason.reasonText)
    throw httpErrors.invalid(untranslated('Przy innym powodzie dopisz komentarz dla właściciela.'))
  return review(service, admin, listingId, { status: 'REJECTED', ...reason }, 'nie przeszła weryfikacji prawnej')
}

interface Verdict {
  /** Time of the request that the administrator has seen. The owner may have sent other numbers since. */
  submittedAt?: number
  status: 'VERIFIED' | 'REJECTED'
  internalNote?: string | null
  reasonCode?: string
  reasonText?: string | null
}

/**
 * Expects the verdict to be validated by its callers. `news` completes the Polish sentence that
 * the owner receives.
 */
function review({ db, clock, outbox }: Service, admin: UserRow, listingId: number, verdict: Verdict, news: string) {
  const listing = existingListing(db, listingId)
  // A retry after a lost response.
  if (listing.legalStatus === verdict.status && isFrom(db, admin, verdict, listingId))
    return legalVerification(db, listing)
  if (listing.legalStatus !== 'PENDING') throw httpErrors.conflict(untranslated('Ta weryfikacja nie czeka na decyzję.'))
  // If the administrator saw a request from time 1000 and the owner sent another at 2000, the
  // verdict is refused. Without `submittedAt` this comparison is skipped.
  if (verdict.submittedAt !== undefined && verdict.submittedAt !== listing.legalSubmittedAt)
    throw httpErrors.conflict(untranslated('Właściciel wysłał w międzyczasie inne dane. Sprawdź je jeszcze raz.'))
  db.run(
    `UPDATE legalChecks SET status = ?, reviewedAt = ?, reviewedByName = ?, internalNote = ?, reasonCode = ?,
       reasonText = ? WHERE listingId = ?`,
    verdict.status,
    clock.now(),
    admin.name,
    verdict.internalNote ?? null,
    verdict.reasonCode ?? null,
    verdict.reasonText ?? null,
    listingId,
  )
  pushAboutListing(outbox, listingId, {
    to: listing.userId,
    from: admin.id,
    title: 'Weryfikacja prawna',
    body: `Oferta „${listing.title}” ${news}.`,
  })
  // The older `listing` will do, because a verdict changes only `legalChecks`.
  return legalVerification(db, listing)
}

/**
 * Missing reasons count as null, as they are stored, so a repeated approval matches too.
 */
function isFrom(db: Db, admin: UserRow, { reasonCode, reasonText }: Verdict, listingId: number): boolean {
  const check = db.one<LegalCheck>('SELECT * FROM legalChecks WHERE listingId = ?', listingId)!
  const isSameReason = check.reasonCode === (reasonCode ?? null) && check.reasonText === (reasonText ?? null)
  return check.reviewedByName === admin.name && isSameReason
}
