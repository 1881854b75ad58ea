import { isNetworkFailure, type Result } from '@/core/api'
import { currentSession, requestAsUser } from '@/core/query'
import { readId } from '@/core/read'
import { isAdministrator } from '@/core/roles'
import { useAuthStore } from '@/core/session'
import { VERIFY_TIMEOUT_MS, withTimeoutOrNull } from '@/core/wait'
import { fetchOwnListingRecord } from '@/data/listing'
import { type Offer, offerOwnerIds, parseOfferList } from '@/domain/listing'

import { type EditorState } from './editor'

/** The owner's record of a listing, fetched alone or from the list. Null if the user may not change the listing. */
export async function loadOffer(id: number | null): Promise<Result<Offer | null>> {
  const { user } = useAuthStore.getState()
  if (id === null || !user) return { ok: true, value: null }
  const answer = await fetchOwnListingRecord(id)
  if (answer.ok) {
    const isOwn = isAdministrator(user) || offerOwnerIds(answer.value).includes(user.id)
    return { ok: true, value: isOwn ? answer.value : null }
  }
  const list = await requestAsUser(`/api/mobile/v1/offers?includeAll=true&userId=${currentSession()?.userId}`, {
    read: parseOfferList,
  })
  if (!list.ok) return answer
  const offer = list.value.find(listed => readId(listed.id) === id)
  return offer || answer.kind === 'unknownPath' ? { ok: true, value: offer ?? null } : answer
}

/**
 * The stored listing for "Undo changes", because other devices may have changed it. Without a response, returns the
 * editor's copy, unless a failed save may have made that stale.
 */
export async function fetchSavedOffer({
  offerId,
  offer,
  unconfirmedFields,
}: EditorState): Promise<Result<Offer | null>> {
  const answer =
    (await withTimeoutOrNull(loadOffer(offerId), VERIFY_TIMEOUT_MS)) ??
    ({ ok: false, kind: 'timeout', status: 0 } as const)
  return !answer.ok && isNetworkFailure(answer) && unconfirmedFields.length === 0 ? { ok: true, value: offer } : answer
}
