import { request } from '@/core/api'
import { type UserSession, useUserAnswers } from '@/core/query'
import { keepChat } from '@/data/chat'
import { type DealChat, type DealMessage, readDealChat } from '@/domain/deals'

import { dealMessagesKey, DEALS_PATH } from './keys'

/** Without a moment in its address, the question leaves the messages unread. */
export const loadDealMessages = (dealId: number, { token }: UserSession, signal?: AbortSignal) =>
  request(`${DEALS_PATH}/${dealId}/messages`, {
    token,
    signal,
    headers: { 'Cache-Control': 'no-cache' },
    read: readDealChat,
  })

type Asking = { during?: 'focused' | 'mounted' }

/** What was said in these deals, by their ids, without marking it as read. */
export const useDealChats = (dealIds: readonly number[], { during }: Asking = {}) =>
  useUserAnswers<DealChat>({
    ids: dealIds,
    keyOf: dealMessagesKey,
    load: loadDealMessages,
    keepEqual: keepChat<DealMessage, DealChat>,
    during,
  })

/** The same, without a word on what is still being asked. */
export const useDealMessages = (...asking: Parameters<typeof useDealChats>) => useDealChats(...asking).known
