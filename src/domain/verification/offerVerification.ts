/*
 * Decides whether a loosely typed listing record counts as legally verified. A positive flag is
 * enough; otherwise one status decides, compared with a fixed set of codes.
 */
import { asRecord, isRecord } from '@/core/read'
import { firstDefined, toUpperText } from '@/core/values'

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

const YES = new Set(['true', '1', 'yes', 'y', 'tak'])

/** Whether the listing has the badge "legally verified"; `forced` if the screen has newer data than the record. */
export function isOfferLegallyVerified(offer: unknown, forced = false): boolean {
  if (forced) return true
  if (!isRecord(offer)) return false
  const { isLegalSafeVerified, status } = asRecord(offer.legalVerification)
  // A negative flag doesn't settle the answer: with false here and a nested status of "VERIFIED",
  // the result is still true.
  const flag = firstDefined(offer.isLegalSafeVerified, isLegalSafeVerified)
  if (flag && YES.has(toText(flag).toLowerCase())) return true
  const { legalCheckStatus, legal_check_status, legalVerificationStatus } = offer
  // Order matters: "REJECTED" in `legalCheckStatus` wins over "SAFE" in `legalVerificationStatus`.
  const state = firstDefined(legalCheckStatus, legal_check_status, legalVerificationStatus, status)
  return state !== undefined && VERIFIED_STATUSES.has(toUpperText(state))
}

const toText = (value: unknown) => String(value).trim()
