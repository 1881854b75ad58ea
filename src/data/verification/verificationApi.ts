import { type Failure, request, type Request, type Result } from '@/core/api'
import { t as translateNow, type Translate } from '@/core/i18n'
import { asRecord, firstText, readEach, readId, readText } from '@/core/read'
import { invalidateListing } from '@/data/listing'
import {
  type LegalVerificationRejectionReason,
  type LegalVerificationStatus,
  type LegalVerificationView,
  parseOfferLegalVerificationView,
} from '@/domain/verification'

// Only digits may get into the path. No listing has the id 0.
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

/** Error text for the calls below. Administrators' pages pass their own `t`, because they are in Polish only. */
export function legalVerificationFailureText({ kind, status, data }: Failure, t: Translate = translateNow): string {
  if (kind === 'offline') return t('offer.verification.errors.offline')
  if (kind === 'timeout') return t('common.timeout')
  const words = firstText(data, 'message', 'error', 'detail')
  if (words) return words
  if (status === 401) return t('offer.verification.errors.signedOut')
  if (status === 403) return t('offer.verification.errors.forbidden')
  if (status === 404) return t('offer.verification.errors.notFound')
  return status >= 500 ? t('offer.verification.errors.server') : t('offer.verification.errors.other', { status })
}

type Answer = Promise<Result<LegalVerificationView>>

/** An empty response means that there is no request. */
const readViewOf = (offerId: number) => (answer: unknown) => parseOfferLegalVerificationView(asRecord(answer), offerId)

/** A 404 means that no check has been requested yet. */
export async function fetchOwnerLegalVerification(offerId: number, token: string | null): Answer {
  const read = readViewOf(offerId)
  const answer = await request(LEGAL_VERIFICATION_ENDPOINTS.ownerStatus(offerId), { token, read })
  return !answer.ok && answer.status === 404 ? { ok: true, value: read({}) } : answer
}

/** Also updates the listing, which shows the register number and the badge of a finished check. */
async function change(path: string, offerId: number, call: Request<LegalVerificationView>): Answer {
  const answer = await request(path, { method: 'POST', read: readViewOf(offerId), ...call })
  if (answer.ok) invalidateListing(offerId)
  return answer
}

export type LegalVerificationRequest = {
  landRegistryNumber: string
  apartmentNumber: string
  ownerNote: string | null
}

export const submitOwnerLegalVerification = (
  offerId: number,
  details: LegalVerificationRequest,
  token: string | null,
) => change(LEGAL_VERIFICATION_ENDPOINTS.ownerSubmit(offerId), offerId, { body: details, token })

/** A request that waits for an administrator, or was decided by one. Missing texts are empty. */
export type LegalVerificationQueueItem = {
  offerId: number
  offerTitle: string
  city: string
  district: string
  street: string
  apartmentNumber: string
  landRegistryNumber: string
  ownerNote: string
  submittedAt: string
  /** Link to the land register's own search. */
  ekwQuickLink: string
}

export const fetchAdminLegalVerificationQueue = (
  status: Exclude<LegalVerificationStatus, 'NONE'> | undefined,
  token: string | null,
): Promise<Result<readonly LegalVerificationQueueItem[]>> =>
  request(LEGAL_VERIFICATION_ENDPOINTS.adminQueue(status), {
    token,
    read: answer => readEach(asRecord(answer).items, readQueueItem) ?? [],
  })

function readQueueItem(json: unknown): LegalVerificationQueueItem | null {
  const item = asRecord(json)
  const offerId = readId(item.offerId)
  if (offerId === null) return null
  return {
    offerId,
    offerTitle: readText(item.offerTitle),
    city: readText(item.city),
    district: readText(item.district),
    street: readText(item.street),
    apartmentNumber: readText(item.apartmentNumber),
    landRegistryNumber: readText(item.landRegistryNumber),
    ownerNote: readText(item.ownerNote),
    submittedAt: readText(item.submittedAt),
    ekwQuickLink: readText(item.ekwQuickLink),
  }
}

/** The service applies each decision once, so retries are safe. */
const decision = { hasRetries: true, timeoutMs: 15_000 }

/** Submission time of the request that the administrator has seen: the owner may have sent another since. */
type Seen = { submittedAt?: string }

export const approveLegalVerification = (
  offerId: number,
  details: ({ internalNote: string | null } & Seen) | undefined,
  token: string | null,
) => change(LEGAL_VERIFICATION_ENDPOINTS.adminApprove(offerId), offerId, { ...decision, body: details ?? {}, token })

export const rejectLegalVerification = (
  offerId: number,
  details: { reasonCode: LegalVerificationRejectionReason; reasonText: string | null } & Seen,
  token: string | null,
) => change(LEGAL_VERIFICATION_ENDPOINTS.adminReject(offerId), offerId, { ...decision, body: details, token })
