import { type Result } from '@/core/api'
import { useScreenFocus } from '@/core/hooks'
import { currentSession, queryClient, shareIfEqual, userKey, userQueryCache, useUserQuery } from '@/core/query'
import { CHAT_POLL_MS, fetchChat, sendText, sendTyping, shareChatRows } from '@/data/chat'
import { type DealChat, type DealMessage, readDealChat, readDealMessage } from '@/domain/deals'

import { getCachedDeals, refetchDeals } from './deals'
import { dealChatKey, dealMessagesKey, DEALS_PATH, dealsKey } from './keys'

const messagesPath = (dealId: number) => `${DEALS_PATH}/${dealId}/messages`

/** With this header and `t=` in the URL the service marks the messages as read. */
const beingRead = { 'Cache-Control': 'no-cache' }

/**
 * The open chat of a deal, with optimistic messages; polled until its page closes, also behind another page. Only for
 * the chat's own page: everything else uses `useDealMessages`.
 */
export function useDealChat(dealId: number) {
  const isBeingRead = useScreenFocus()
  return useUserQuery({
    key: dealChatKey(dealId),
    load: async ({ userId, token }, signal) => {
      const headers = isBeingRead ? beingRead : undefined
      const answer = await fetchChat(messagesPath(dealId), { read: readDealChat, isOpen: true, token, signal, headers })
      if (answer.ok) shareChatWithLists(dealId, userId, answer.value, isBeingRead)
      return answer
    },
    during: 'mounted',
    refetchInterval: CHAT_POLL_MS,
    structuralSharing: keepDealChat,
    enabled: dealId > 0,
  })
}

/** Typing changes the chat, but not its negotiation: the same object avoids recomputing what is derived from it. */
function keepDealChat(earlier: DealChat | undefined, answer: DealChat): DealChat {
  const chat = shareChatRows<DealMessage, DealChat>(earlier, answer)
  const negotiation = shareIfEqual(earlier?.negotiation, chat.negotiation)
  return negotiation === chat.negotiation ? chat : { ...chat, negotiation }
}

/** Shares the open chat's messages with lists and counters. */
function shareChatWithLists(dealId: number, userId: number, chat: DealChat, isRead: boolean) {
  const key = userKey(userId, ...dealMessagesKey(dealId))
  const earlier = queryClient.getQueryData<DealChat>(key)
  queryClient.setQueryData<DealChat>(key, shareChatRows(earlier, chat))
  const wasUnread = isRead && getCachedDeals().some(({ id, unread }) => id === dealId && unread > 0)
  const hasNoList = queryClient.getQueryState(userKey(userId, ...dealsKey))?.status === 'error'
  // An accepted price changes the state of the deal, an accepted visit reveals the phone numbers.
  const isSettled = earlier !== undefined && settledIn(earlier) !== settledIn(chat)
  if (wasUnread || hasNoList || isSettled) void refetchDeals()
}

const settledIn = ({ messages, negotiation }: DealChat) =>
  `${negotiation?.dealStatus} ${messages.filter(({ event }) => event?.action === 'ACCEPTED').length}`

/** `session`: the author's, if the caller has awaited something before. */
export const postDealroomTextMessage = (
  dealId: number,
  text: string,
  session = currentSession(),
): Promise<Result<DealMessage | null>> =>
  sendText({ path: messagesPath(dealId), key: dealChatKey(dealId), text, read: readDealMessage, session })

/** Call on every change of the draft. */
export const sendDealTyping = (dealId: number, draft: string) => sendTyping(`${DEALS_PATH}/${dealId}/typing`, draft)

/** Refetches the deal and its messages, if they are on a screen. */
export async function refetchDeal(dealId: number): Promise<void> {
  const keys = [dealChatKey(dealId), dealMessagesKey(dealId), dealsKey]
  await Promise.all(keys.map(key => userQueryCache(...key).invalidate()))
}
