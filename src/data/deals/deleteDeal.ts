import { type Result } from '@/core/api'
import { requestAsUser, userQueryCache } from '@/core/query'
import { type Deal } from '@/domain/deals'

import { DEALS_PATH, dealsKey } from './keys'

/** Deletes the deal for both sides. */
export async function requestMobileDealDeletion(dealId: number): Promise<Result> {
  const known = userQueryCache<readonly Deal[]>(...dealsKey)
  const answer = await requestAsUser(`${DEALS_PATH}/${dealId}`, { method: 'DELETE' })
  if (answer.ok) {
    known.update(deals => deals.filter(({ id }) => id !== dealId))
    // Also cancels a list in flight that still has the deal.
    void known.invalidate()
  }
  return answer
}
