import { type Result } from '@/core/api'
import {
  currentSession,
  queryClient,
  signedOut,
  userKey,
  type UserSession,
  useUserQueries,
  useUserQuery,
} from '@/core/query'
import { isSameUser } from '@/core/session'
import { type LegalVerificationView } from '@/domain/verification'

import {
  fetchOwnerLegalVerification,
  type LegalVerificationRequest,
  submitOwnerLegalVerification,
} from './verificationApi'

const keyOf = (offerId: number) => ['legalVerification', offerId] as const
const load = (offerId: number, { token }: UserSession) => fetchOwnerLegalVerification(offerId, token)

/** State of the land register check of the user's listing. */
export const useLegalVerification = (offerId: number) =>
  useUserQuery<LegalVerificationView>({
    key: keyOf(offerId),
    load: session => load(offerId, session),
    during: 'mounted',
    showsListings: true,
  })

/** The same for several of the user's listings. */
export const useLegalVerifications = (offerIds: readonly number[]) =>
  useUserQueries<LegalVerificationView>({ ids: offerIds, keyOf, load, showsListings: true }).known

/**
 * Sends the owner's request, which replaces an earlier one. Keeps the earlier note unless a new one is given.
 * `session`: the owner's, if the caller has awaited something before.
 */
export async function requestLegalVerification(
  offerId: number,
  details: Omit<LegalVerificationRequest, 'ownerNote'> & Partial<LegalVerificationRequest>,
  session = currentSession(),
): Promise<Result<LegalVerificationView>> {
  if (!session) return signedOut
  const { userId, token } = session
  const queryKey = userKey(userId, ...keyOf(offerId))
  const ownerNote = queryClient.getQueryData<LegalVerificationView>(queryKey)?.ownerNote ?? null
  const answer = await submitOwnerLegalVerification(offerId, { ownerNote, ...details }, token)
  if (answer.ok && isSameUser(userId)) {
    // A response in flight may be from before the request.
    await queryClient.cancelQueries({ queryKey })
    queryClient.setQueryData(queryKey, answer.value)
  }
  return answer
}
