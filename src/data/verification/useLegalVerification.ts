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

/** Sends the owner's request. Its new state shows at once wherever the check is shown. */
export async function requestLegalVerification(
  offerId: number,
  details: LegalVerificationRequest,
): Promise<Result<LegalVerificationView>> {
  const { user, token } = useAuthStore.getState()
  const answer = await submitOwnerLegalVerification(offerId, details, token)
  if (answer.ok && user && isSameSession(token)) {
    const queryKey = userKey(user.id, ...keyOf(offerId))
    // What is still being loaded may be from before the request.
    await queryClient.cancelQueries({ queryKey })
    queryClient.setQueryData(queryKey, answer.value)
  }
  return answer
}
