/*
 * Turns the service's answer about a listing's land register check into a typed view, and supplies
 * labels for its codes. Codes are matched against fixed lists with a fallback, and texts of the
 * wrong type become null, so screens can rely on the declared types.
 */
import { memberKey, t } from '@/core/i18n'
import { isRecord, type JsonRecord } from '@/core/read'
import { toUpperText } from '@/core/values'

import { isOfferLegallyVerified } from './offerVerification'
import { LEGAL_VERIFICATION_REJECTION_REASONS, type LegalVerificationRejectionReason } from './rejectionReasons'

export const LEGAL_VERIFICATION_STATUSES = ['NONE', 'PENDING', 'VERIFIED', 'REJECTED'] as const
export type LegalVerificationStatus = (typeof LEGAL_VERIFICATION_STATUSES)[number]

export const getLegalVerificationStatusLabel = (status: LegalVerificationStatus) =>
  t(`offer.verification.statuses.${status}`)

/**
 * Takes any text, since a code may be one that the translations don't know; "X" gets the label for
 * another reason.
 */
export const getRejectionReasonLabel = (reasonCode: string) => t(memberKey('offer.verification.reasons', reasonCode))

/**
 * Returns the list's own member instead of the input, so "verified" becomes "VERIFIED" with the
 * narrow type. Undefined leaves the fallback to the caller.
 */
const findCode = <Code extends string>(codes: readonly Code[], value: unknown): Code | undefined =>
  codes.find(code => code === toUpperText(value))

/** State of a listing's land register check. */
export type LegalVerificationView = {
  offerId: number
  status: LegalVerificationStatus
  landRegistryNumber: string | null
  apartmentNumber: string | null
  /** The owner's note to the administrators. */
  ownerNote: string | null
  submittedAt: string | null
  reviewedAt: string | null
  /** The administrator who decided. */
  reviewedByName: string | null
  /**
   * Null if the answer has no rejection record. An unknown reason code becomes "OTHER", so that
   * the rejection itself isn't lost.
   */
  rejection: { reasonCode: LegalVerificationRejectionReason; reasonText: string | null } | null
  /**
   * Needs both the status "VERIFIED" and a review time. It is worked out separately from
   * `hasMark`, so the two can differ.
   */
  isLegalSafeVerified: boolean
  /** The listing has the badge. Some services send nothing else. */
  hasMark: boolean
}

const textOrNull = (value: unknown) => (typeof value === 'string' ? value : null)
/**
 * Also trims, and turns blank text into null: " " gives null, " 12 " gives "12". `textOrNull`
 * would keep both as they are.
 */
const filledOrNull = (value: unknown) => textOrNull(value)?.trim() || null

/**
 * `offerId` is the fallback for an answer whose own id is absent, zero or not numeric.
 */
export function parseOfferLegalVerificationView(answer: JsonRecord, offerId: number): LegalVerificationView {
  const { rejection, reviewedAt } = answer
  const status = findCode(LEGAL_VERIFICATION_STATUSES, answer.status) ?? 'NONE'
  return {
    offerId: Number(answer.offerId) || offerId,
    status,
    landRegistryNumber: filledOrNull(answer.landRegistryNumber),
    apartmentNumber: filledOrNull(answer.apartmentNumber),
    ownerNote: filledOrNull(answer.ownerNote),
    submittedAt: textOrNull(answer.submittedAt),
    reviewedAt: textOrNull(reviewedAt),
    reviewedByName: textOrNull(answer.reviewedByName),
    rejection: isRecord(rejection)
      ? {
          reasonCode: findCode(LEGAL_VERIFICATION_REJECTION_REASONS, rejection.reasonCode) ?? 'OTHER',
          reasonText: filledOrNull(rejection.reasonText),
        }
      : null,
    isLegalSafeVerified: status === 'VERIFIED' && Boolean(reviewedAt),
    hasMark: isOfferLegallyVerified(answer.data ?? answer),
  }
}
