import { toUpperText } from '@/core/values'
import { isRecord, type JsonRecord } from '@/core/read'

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

const statusLabels: Record<LegalVerificationStatus, string> = {
  NONE: 'Niezweryfikowano',
  PENDING: 'Weryfikacja w toku',
  VERIFIED: 'Zweryfikowano prawnie',
  REJECTED: 'Wymaga poprawy',
}

const reasonLabels = new Map<string, string>([
  ['KW_NOT_FOUND', 'Nie znaleziono księgi w EKW'],
  ['KW_NUMBER_MISMATCH', 'Numer KW dotyczy innej nieruchomości'],
  ['APARTMENT_NUMBER_MISMATCH', 'Numer lokalu nie zgadza się z księgą'],
  ['OWNER_NAME_MISMATCH', 'Właściciel w KW to inna osoba'],
  ['DEBT_OR_ENCUMBRANCE', 'Hipoteka / zadłużenie do uzgodnienia'],
  ['EXPIRED_OR_INVALID_FORMAT', 'Niepoprawny / nieczytelny format'],
  ['OTHER', 'Inny powód (zobacz notatkę)'],
])

export const getLegalVerificationStatusLabel = (status: LegalVerificationStatus) => statusLabels[status]

export const getRejectionReasonLabel = (reasonCode: string) => reasonLabels.get(reasonCode) ?? 'Inny powód'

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
