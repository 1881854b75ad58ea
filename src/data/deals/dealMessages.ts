import { type QueryTiming, type UserSession, useUserQueries } from '@/core/query'
import { fetchChat, shareChatRows } from '@/data/chat'
import { type DealChat, type DealMessage, readDealChat } from '@/domain/deals'

import { dealMessagesKey, DEALS_PATH } from './keys'

/** Doesn't mark messages as read: only requests with `t=` do. */
export const fetchDealMessages = (dealId: number, { token }: UserSession, signal?: AbortSignal) =>
  fetchChat(`${DEALS_PATH}/${dealId}/messages`, {
    read: readDealChat,
    headers: { 'Cache-Control': 'no-cache' },
    token,
    signal,
  })

/** The messages of these deals by deal id. Doesn't mark them as read. */
export const useDealMessages = (dealIds: readonly number[], { during }: Pick<QueryTiming, 'during'> = {}) =>
  useUserQueries<DealChat>({
    ids: dealIds,
    keyOf: dealMessagesKey,
    load: fetchDealMessages,
    structuralSharing: shareChatRows<DealMessage, DealChat>,
    during,
  })
