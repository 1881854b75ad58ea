import { type Result } from '@/core/api'
import { queryClient, userKey, type UserSession, useUserQueries, useUserQuery } from '@/core/query'
import { isSameSession, useAuthStore } from '@/core/session'
import { type LegalVerificationView } from '@/domain/verification'

import {
  fetchOwnerLegalVerification,
  type LegalVerificationRequest,
  submitOwnerLegalVerification,
} from './verificationApi'

const keyOf = (offerId: number) => ['legalVerification', offerId] as const
const load = (offerId: number, { token }: UserSession) => fetchOwnerLegalVerification(offerId, token)

/** How far the land-register check of a listing of the user is. */
export const useLegalVerification = (offerId: number) =>
  useUserQuery<LegalVerificationView>({
    key: keyOf(offerId),
    load: session => load(offerId, session),
    during: 'mounted',
    showsListings: true,
  })

/** The same for several of the user's listings. */
export const useLegalVerifications = (offerIds: readonly number[]) =>
  useUserQueries<LegalVerificationView>({ ids: offerIds, keyOf, load, showsListings: true })

/**
 * Sends the owner's request, which takes the place of an earlier one; its note stays where no other is given. The new
 * state shows at once wherever the check is shown.
 */
export async function requestLegalVerification(
  offerId: number,
  details: Omit<LegalVerificationRequest, 'ownerNote'> & Partial<LegalVerificationRequest>,
): Promise<Result<LegalVerificationView>> {
  const { user, token } = useAuthStore.getState()
  const queryKey = userKey(user?.id ?? 0, ...keyOf(offerId))
  const ownerNote = queryClient.getQueryData<LegalVerificationView>(queryKey)?.ownerNote ?? null
  const answer = await submitOwnerLegalVerification(offerId, { ownerNote, ...details }, token)
  if (answer.ok && user && isSameSession(token)) {
    // What is still being loaded may be from before the request.
    await queryClient.cancelQueries({ queryKey })
    queryClient.setQueryData(queryKey, answer.value)
  }
  return answer
}
