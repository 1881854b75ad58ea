import { useMemo } from 'react'

import { type Failure, type Result } from '@/core/api'
import { currentSession, queryClient, signedOut, userKey, type UserSession, valueOf } from '@/core/query'
import { useAuthStore } from '@/core/session'
import { type Deal, type DealChat } from '@/domain/deals'

import { loadDealMessages, useDealMessages } from './dealMessages'
import { loadDeals, useDeals } from './deals'
import { dealMessagesKey, dealsKey } from './keys'

/** The user's own deal on a listing, and what was said in it. */
type OfferDeal = { deal: Deal; chat: DealChat }

/** Administrators also get the deals of others. */
const findDeal = (deals: readonly Deal[] | undefined, offerId: number, userId: number | undefined) =>
  deals?.find(deal => deal.offerId === offerId && (deal.buyer.id ?? userId) === userId)

/** Null for a listing without one, and until it is known. Its messages stay unread. */
export function useOfferDeal(offerId: number, { enabled = true } = {}): OfferDeal | null {
  const userId = useAuthStore(state => state.user?.id)
  const { data: deals } = useDeals({ enabled })
  const deal = enabled ? findDeal(deals, offerId, userId) : undefined
  const chat = useDealMessages(deal ? [deal.id] : []).get(deal?.id ?? 0)
  return useMemo(() => (deal && chat ? { deal, chat } : null), [deal, chat])
}

/** The same for somebody who has to know it now: waits for what isn't known yet, and asks for nothing else. */
export async function findOfferDeal(offerId: number): Promise<Result<OfferDeal | null>> {
  const session = currentSession()
  if (!session) return signedOut
  try {
    const deal = findDeal(await known(session, dealsKey, loadDeals), offerId, session.userId)
    if (!deal) return { ok: true, value: null }
    const chat = await known(session, dealMessagesKey(deal.id), (...asking) => loadDealMessages(deal.id, ...asking))
    return { ok: true, value: { deal, chat } }
  } catch (failure) {
    return failure as { ok: false } & Failure
  }
}

const known = <Value>(
  session: UserSession,
  key: readonly unknown[],
  load: (session: UserSession, signal: AbortSignal) => Promise<Result<Value>>,
): Promise<Value> =>
  queryClient.fetchQuery({
    queryKey: userKey(session.userId, ...key),
    queryFn: async ({ signal }) => valueOf(await load(session, signal)),
    staleTime: Infinity,
  })
