import { type Result } from '@/core/api'
import { useScreenFocus } from '@/core/hooks'
import { currentSession, shareIfEqual, queryClient, userQueryCache, userKey, useUserQuery } from '@/core/query'
import { CHAT_POLL_MS, shareChatRows, fetchChat, sendTyping, sendText } from '@/data/chat'
import { type DealChat, type DealMessage, readDealChat, readDealMessage } from '@/domain/deals'

import { getCachedDeals, refetchDeals } from './deals'
import { dealChatKey, dealMessagesKey, DEALS_PATH, dealsKey } from './keys'

const messagesPath = (dealId: number) => `${DEALS_PATH}/${dealId}/messages`

/** By this header and the moment in the address the service knows that the user looks, and marks the messages as read. */
const beingRead = { 'Cache-Control': 'no-cache' }

/**
 * The open chat of a deal, with what is being sent; polled until its page closes, also while another page covers it.
 * Only the chat's own page may use this: everybody else has `useDealChats`.
 */
export function useDealChat(dealId: number) {
  const isBeingRead = useScreenFocus()
  return useUserQuery({
    key: dealChatKey(dealId),
    load: async ({ userId, token }, signal) => {
      const headers = isBeingRead ? beingRead : undefined
      const answer = await fetchChat(messagesPath(dealId), { read: readDealChat, isOpen: true, token, signal, headers })
      if (answer.ok) spread(dealId, userId, answer.value, isBeingRead)
      return answer
    },
    during: 'mounted',
    refetchInterval: CHAT_POLL_MS,
    structuralSharing: keepDealChat,
    enabled: dealId > 0,
  })
}

/** What is derived from the service's own view of the negotiation stays, too, while somebody only types. */
function keepDealChat(earlier: DealChat | undefined, answer: DealChat): DealChat {
  const chat = shareChatRows<DealMessage, DealChat>(earlier, answer)
  const negotiation = shareIfEqual(earlier?.negotiation, chat.negotiation)
  return negotiation === chat.negotiation ? chat : { ...chat, negotiation }
}

/** What the open chat learns, lists and counters should know as well. */
function spread(dealId: number, userId: number, chat: DealChat, isRead: boolean) {
  const key = userKey(userId, ...dealMessagesKey(dealId))
  const earlier = queryClient.getQueryData<DealChat>(key)
  queryClient.setQueryData<DealChat>(key, shareChatRows(earlier, chat))
  const wasUnread = isRead && getCachedDeals().some(({ id, unread }) => id === dealId && unread > 0)
  const hasNoList = queryClient.getQueryState(userKey(userId, ...dealsKey))?.status === 'error'
  // An accepted price changes the state of the deal, an accepted visit opens the phone numbers.
  const isSettled = earlier !== undefined && settledIn(earlier) !== settledIn(chat)
  if (wasUnread || hasNoList || isSettled) void refetchDeals()
}

const settledIn = ({ messages, negotiation }: DealChat) =>
  `${negotiation?.dealStatus} ${messages.filter(({ event }) => event?.action === 'ACCEPTED').length}`

/** `session`: of its author, where something had to be waited for. */
export const postDealroomTextMessage = (
  dealId: number,
  text: string,
  session = currentSession(),
): Promise<Result<DealMessage | null>> =>
  sendText({ path: messagesPath(dealId), key: dealChatKey(dealId), text, read: readDealMessage, session })

/** For every change of the draft. */
export const sendDealTyping = (dealId: number, draft: string) => sendTyping(`${DEALS_PATH}/${dealId}/typing`, draft)

/** The deal's messages as far as they are on a screen, and its own state. */
export async function refetchDeal(dealId: number): Promise<void> {
  const keys = [dealChatKey(dealId), dealMessagesKey(dealId), dealsKey]
  await Promise.all(keys.map(key => userQueryCache(...key).invalidate()))
}
