import { type Result } from '@/core/api'
import { currentSession, queryClient, requestAsUser, userKey } from '@/core/query'
import { type Deal } from '@/domain/deals'

import { reloadDeals } from './deals'
import { DEALS_PATH, dealsKey } from './keys'

/** Takes the deal away from both sides. */
export async function requestMobileDealDeletion(dealId: number): Promise<Result> {
  const userId = currentSession()?.userId ?? 0
  const answer = await requestAsUser(`${DEALS_PATH}/${dealId}`, { method: 'DELETE' })
  if (answer.ok) {
    queryClient.setQueryData<readonly Deal[]>(userKey(userId, ...dealsKey), deals =>
      deals?.filter(({ id }) => id !== dealId),
    )
    // Also gives up a list that is on its way and still has the deal.
    void reloadDeals()
  }
  return answer
}
