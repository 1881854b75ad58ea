import { memberKey, t } from '@/core/i18n'
import { isRecord, type JsonRecord } from '@/core/read'
import { toUpperText } from '@/core/values'

export const LEGAL_VERIFICATION_STATUSES = ['NONE', 'PENDING', 'VERIFIED', 'REJECTED'] as const
export type LegalVerificationStatus = (typeof LEGAL_VERIFICATION_STATUSES)[number]

/** In the order in which administrators choose from them. */
export const LEGAL_VERIFICATION_REJECTION_REASONS = [
  'KW_NOT_FOUND',
  'KW_NUMBER_MISMATCH',
  'APARTMENT_NUMBER_MISMATCH',
  'OWNER_NAME_MISMATCH',
  'DEBT_OR_ENCUMBRANCE',
  'EXPIRED_OR_INVALID_FORMAT',
  'OTHER',
] as const
export type LegalVerificationRejectionReason = (typeof LEGAL_VERIFICATION_REJECTION_REASONS)[number]

export const getLegalVerificationStatusLabel = (status: LegalVerificationStatus) =>
  t(`offer.verification.statuses.${status}`)

export const getRejectionReasonLabel = (reasonCode: string) => t(memberKey('offer.verification.reasons', reasonCode))

const findCode = <Code extends string>(codes: readonly Code[], value: unknown): Code | undefined =>
  codes.find(code => code === toUpperText(value))

/** How far the land-register check of one listing has come. */
export type LegalVerificationView = {
  offerId: number
  status: LegalVerificationStatus
  landRegistryNumber: string | null
  apartmentNumber: string | null
  submittedAt: string | null
  reviewedAt: string | null
  /** The administrator who decided. */
  reviewedByName: string | null
  rejection: { reasonCode: LegalVerificationRejectionReason; reasonText: string | null } | null
  isLegalSafeVerified: boolean
}

const textOrNull = (value: unknown) => (typeof value === 'string' ? value : null)
const filledOrNull = (value: unknown) => textOrNull(value)?.trim() || null

export function parseOfferLegalVerificationView(answer: JsonRecord, offerId: number): LegalVerificationView {
  const { rejection, reviewedAt } = answer
  const status = findCode(LEGAL_VERIFICATION_STATUSES, answer.status) ?? 'NONE'
  return {
    offerId: Number(answer.offerId) || offerId,
    status,
    landRegistryNumber: filledOrNull(answer.landRegistryNumber),
    apartmentNumber: filledOrNull(answer.apartmentNumber),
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
  }
}
