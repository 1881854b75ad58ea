import { callService, type JsonAnswer, type ServiceCall } from '@/core/api'
import { asRecord, firstText } from '@/core/read'

import { readId } from '@/domain/offer'
import {
  type LegalVerificationRejectionReason,
  type LegalVerificationStatus,
  type LegalVerificationView,
  parseOfferLegalVerificationView,
} from '@/domain/verification/verificationView'

// Nothing but digits gets into a path; nobody has the listing 0.
const idInPath = (offerId: number) => readId(offerId) ?? 0

const ownerPath = (offerId: number) => `/api/mobile/v1/offers/${idInPath(offerId)}/legal-verification`
const adminPath = '/api/mobile/v1/admin/legal-verification'

export const LEGAL_VERIFICATION_ENDPOINTS = {
  ownerStatus: ownerPath,
  ownerSubmit: (offerId: number) => `${ownerPath(offerId)}/submit`,
  adminQueue: (status: LegalVerificationStatus = 'PENDING') => `${adminPath}?status=${status}`,
  adminApprove: (offerId: number) => `${adminPath}/${idInPath(offerId)}/approve`,
  adminReject: (offerId: number) => `${adminPath}/${idInPath(offerId)}/reject`,
}

export type LegalVerificationErrorCode =
  'NETWORK' | 'AUTH_REQUIRED' | 'FORBIDDEN' | 'NOT_FOUND' | 'VALIDATION' | 'SERVER' | 'UNKNOWN'

/** The message is for the user. `status` is null when no answer came. */
export class LegalVerificationServiceError extends Error {
  name = 'LegalVerificationServiceError'

  constructor(
    readonly code: LegalVerificationErrorCode,
    message: string,
    readonly status: number | null,
  ) {
    super(message)
  }
}

function errorCode(status: number): LegalVerificationErrorCode {
  if (status === 401) return 'AUTH_REQUIRED'
  if (status === 403) return 'FORBIDDEN'
  if (status === 404) return 'NOT_FOUND'
  if (status === 400 || status === 422) return 'VALIDATION'
  return status >= 500 ? 'SERVER' : 'UNKNOWN'
}

const messages: Partial<Record<LegalVerificationErrorCode, string>> = {
  AUTH_REQUIRED: 'Sesja wygasła lub brak autoryzacji. Wyloguj się i zaloguj ponownie.',
  FORBIDDEN: 'Brak uprawnień administratora do weryfikacji prawnej.',
  NOT_FOUND:
    'Nie znaleziono zasobu (404). Sprawdź, czy na backendzie jest wdrożony endpoint /api/mobile/v1/admin/legal-verification.',
  SERVER: 'Błąd serwera. Spróbuj ponownie za chwilę.',
}

async function call(path: string, token: string | null, request?: ServiceCall) {
  const { response, data } = await send(path, { ...request, token })
  if (response.ok) return asRecord(data)
  const code = errorCode(response.status)
  const message = firstText(data, 'message', 'error', 'detail') ?? messages[code]
  throw new LegalVerificationServiceError(
    code,
    message ?? `Żądanie nie powiodło się (HTTP ${response.status}).`,
    response.status,
  )
}

async function send(path: string, request: ServiceCall): Promise<JsonAnswer> {
  try {
    return await callService(path, request)
  } catch (error) {
    const message = error instanceof Error ? error.message : ''
    throw new LegalVerificationServiceError('NETWORK', message || 'Brak połączenia z serwerem', null)
  }
}

/** Every call below fails with a `LegalVerificationServiceError`. */
export async function fetchOwnerLegalVerification(
  offerId: number,
  token: string | null,
): Promise<LegalVerificationView> {
  try {
    return parseOfferLegalVerificationView(
      await call(LEGAL_VERIFICATION_ENDPOINTS.ownerStatus(offerId), token),
      offerId,
    )
  } catch (error) {
    const isUnknown = error instanceof LegalVerificationServiceError && error.code === 'NOT_FOUND'
    if (isUnknown) return parseOfferLegalVerificationView({}, offerId)
    throw error
  }
}

async function change(path: string, offerId: number, body: unknown, token: string | null) {
  return parseOfferLegalVerificationView(await call(path, token, { method: 'POST', body }), offerId)
}

export type LegalVerificationRequest = {
  landRegistryNumber: string
  apartmentNumber: string
  ownerNote: string | null
}

export const submitOwnerLegalVerification = (
  offerId: number,
  request: LegalVerificationRequest,
  token: string | null,
): Promise<LegalVerificationView> => change(LEGAL_VERIFICATION_ENDPOINTS.ownerSubmit(offerId), offerId, request, token)

/** A request that waits for an administrator, or that one has decided on. */
export type LegalVerificationQueueItem = {
  offerId: number
  offerTitle: string
  city: string
  district: string
  street: string | null
  apartmentNumber: string
  landRegistryNumber: string
  ownerNote: string | null
  submittedAt: string
  /** Leads to the land register's own search. */
  ekwQuickLink: string | null
}

export async function fetchAdminLegalVerificationQueue(
  status: Exclude<LegalVerificationStatus, 'NONE'> | undefined,
  token: string | null,
): Promise<LegalVerificationQueueItem[]> {
  const { items } = await call(LEGAL_VERIFICATION_ENDPOINTS.adminQueue(status), token)
  return Array.isArray(items) ? items : []
}

export const approveLegalVerification = (
  offerId: number,
  request: { internalNote: string | null } | undefined,
  token: string | null,
): Promise<LegalVerificationView> =>
  change(LEGAL_VERIFICATION_ENDPOINTS.adminApprove(offerId), offerId, request ?? {}, token)

export const rejectLegalVerification = (
  offerId: number,
  request: { reasonCode: LegalVerificationRejectionReason; reasonText: string | null },
  token: string | null,
): Promise<LegalVerificationView> => change(LEGAL_VERIFICATION_ENDPOINTS.adminReject(offerId), offerId, request, token)
