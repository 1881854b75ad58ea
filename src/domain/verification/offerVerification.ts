import { firstDefined, toUpperText } from '@/core/contracts'
import { asRecord, isRecord } from '@/core/read'

import { type Offer } from '../offer'

const VERIFIED_STATUSES = new Set([
  'VERIFIED',
  'SAFE',
  'APPROVED',
  'APPROVED_LEGAL',
  'LEGAL_VERIFIED',
  'LEGAL_SAFE',
  'LEGAL_CHECK_VERIFIED',
  'LAND_REGISTRY_VERIFIED',
])

const PENDING_STATUSES = new Set([
  'PENDING',
  'PENDING_LEGAL',
  'LEGAL_PENDING',
  'LEGAL_CHECK_PENDING',
  'UNDER_REVIEW',
  'IN_REVIEW',
])

const REJECTED_STATUSES = new Set(['REJECTED', 'LEGAL_REJECTED', 'LEGAL_CHECK_REJECTED'])

const YES = new Set(['true', '1', 'yes', 'y', 'tak'])

const readStatus = (offer: Offer) =>
  toUpperText(
    firstDefined(
      offer.legalCheckStatus,
      offer.legal_check_status,
      offer.legalVerificationStatus,
      asRecord(offer.legalVerification).status,
    ),
  )

/** Whether the listing carries the legally-verified mark; `forced` when the screen knows better than the record. */
export function isOfferLegallyVerified(offer: unknown, forced = false): boolean {
  if (forced) return true
  if (!isRecord(offer)) return false
  const flag = firstDefined(offer.isLegalSafeVerified, asRecord(offer.legalVerification).isLegalSafeVerified)
  return YES.has(String(flag).trim().toLowerCase()) || VERIFIED_STATUSES.has(readStatus(offer))
}

export function isOfferLegalVerificationPending(offer: unknown): boolean {
  if (!isRecord(offer)) return false
  const status = readStatus(offer)
  if (REJECTED_STATUSES.has(status) || VERIFIED_STATUSES.has(status)) return false
  const submittedAt = firstDefined(offer.legalCheckSubmittedAt, asRecord(offer.legalVerification).submittedAt)
  return PENDING_STATUSES.has(status) || Boolean(submittedAt)
}
