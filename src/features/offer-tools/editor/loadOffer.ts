import { type Result } from '@/core/api'
import { currentSession, requestAsUser } from '@/core/query'
import { readId } from '@/core/read'
import { isAdministrator } from '@/core/roles'
import { useAuthStore } from '@/core/session'
import { loadOwnView } from '@/data/listing'
import { type Offer, offerOwnerIds, parseOfferList } from '@/domain/listing'

import { type EditorState } from './editor'

/** The user's own view of a listing, alone or from the list of them. Null for one that the user may not change. */
export async function loadOffer(id: number | null): Promise<Result<Offer | null>> {
  const { user } = useAuthStore.getState()
  if (id === null || !user) return { ok: true, value: null }
  const answer = await loadOwnView(id)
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

/** The listing without what isn't saved yet. What a save that failed has saved, only the service knows. */
export const loadSaved = async ({ offerId, offer, doubts }: EditorState): Promise<Result<Offer | null>> =>
  doubts.length > 0 ? loadOffer(offerId) : { ok: true, value: offer }
