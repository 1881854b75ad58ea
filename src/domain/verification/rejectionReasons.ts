/** Reasons for rejecting a land register check, in the order in which they are offered. */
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
