import { request } from '@/core/api'
import { type UserSession, useUserQueries } from '@/core/query'
import { keepChat } from '@/data/chat'
import { type DealChat, type DealMessage, readDealChat } from '@/domain/deals'

import { dealMessagesKey, DEALS_PATH } from './keys'

/** Without a moment in its address, the question leaves the messages unread. */
const load = (dealId: number, { token }: UserSession, signal: AbortSignal) =>
  request(`${DEALS_PATH}/${dealId}/messages`, {
    ...{ token, signal, headers: { 'Cache-Control': 'no-cache' } },
    read: readDealChat,
  })

/** What was said in these deals, by their ids, without marking it as read. What isn't known yet is missing. */
export const useDealMessages = (dealIds: readonly number[], { during }: { during?: 'focused' | 'mounted' } = {}) =>
  useUserQueries<DealChat>({
    ids: dealIds,
    keyOf: dealMessagesKey,
    load,
    keepEqual: keepChat<DealMessage, DealChat>,
    during,
  })
