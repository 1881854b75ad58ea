import { useMemo } from 'react'

import { type Result } from '@/core/api'
import { currentSession, userQueryCache } from '@/core/query'
import { useAuthStore } from '@/core/session'
import { type Deal, type DealChat, isSoldToAnother } from '@/domain/deals'

import { fetchDealMessages, useDealMessages } from './dealMessages'
import { fetchDealList, useDeals } from './deals'
import { dealMessagesKey, dealsKey } from './keys'

/** The user's own deal on a listing, with its messages. */
type OfferDeal = { deal: Deal; chat: DealChat }

/**
 * Leaves out deals of others, which administrators get, and deals from before the home came back on the market: the
 * buyer starts over.
 */
const findDeal = (deals: readonly Deal[] | undefined, offerId: number, userId: number | undefined) =>
  deals?.find(deal => {
    const isOwn = deal.offerId === offerId && (deal.buyer.id ?? userId) === userId
    return isOwn && !deal.isListedAgain && !isSoldToAnother(deal.status)
  })

/** Null if there is no deal, and while loading. Doesn't mark messages as read. */
export function useOfferDeal(offerId: number, { enabled = true } = {}): OfferDeal | null {
  const userId = useAuthStore(state => state.user?.id)
  const { data: deals } = useDeals({ enabled })
  const deal = enabled ? findDeal(deals, offerId, userId) : undefined
  const { known } = useDealMessages(deal ? [deal.id] : [])
  const chat = known.get(deal?.id ?? 0)
  return useMemo(() => (deal && chat ? { deal, chat } : null), [deal, chat])
}

/** `useOfferDeal` for code outside of components: loads only what isn't cached. */
export async function findOfferDeal(offerId: number): Promise<Result<OfferDeal | null>> {
  const userId = currentSession()?.userId
  const deals = await userQueryCache<readonly Deal[]>(...dealsKey).ensure(fetchDealList)
  if (!deals.ok) return deals
  const deal = findDeal(deals.value, offerId, userId)
  if (!deal) return { ok: true, value: null }
  const chat = await userQueryCache<DealChat>(...dealMessagesKey(deal.id)).ensure((...asking) =>
    fetchDealMessages(deal.id, ...asking),
  )
  return chat.ok ? { ok: true, value: { deal, chat: chat.value } } : chat
}
