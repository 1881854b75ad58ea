import { request, type Result } from '@/core/api'
import { currentSession, keepEqual, queryClient, requestAsUser, userKey, useUserQuery } from '@/core/query'
import { keepChat, noteTyping, sendText } from '@/data/chat'
import { type DealAction, type DealChat, type DealMessage, readDealMessage } from '@/domain/deals'

import { knownDeals, reloadDeals } from './deals'
import { dealChatKey, dealMessagesKey, DEALS_PATH, dealsKey } from './keys'
import { readChatAnswer } from './readChatAnswer'

const POLL_MS = 2500
/** A poll that hangs would hold up those after it. */
const TIMEOUT_MS = 15_000

/**
 * The open chat of a deal, with what is being sent; polled until its page closes. Asking marks its messages as read:
 * only the chat's own page may use this. Everybody else has `useDealMessages`.
 */
export const useDealChat = (dealId: number) =>
  useUserQuery({
    key: dealChatKey(dealId),
    load: async ({ userId, token }, signal) => {
      const answer = await request(`${DEALS_PATH}/${dealId}/messages?t=${Date.now()}`, {
        ...{ token, signal, timeoutMs: TIMEOUT_MS },
        headers: { 'Cache-Control': 'no-cache' },
        parse: readChatAnswer,
        read: chat => chat as DealChat | null,
      })
      if (answer.ok) spread(dealId, userId, answer.value)
      return answer
    },
    during: 'mounted',
    everyMs: POLL_MS,
    keepEqual: keepDealChat,
    enabled: dealId > 0,
  })

/** What is derived from the service's own view of the negotiation stays, too, while somebody only types. */
function keepDealChat(earlier: DealChat | undefined, answer: DealChat): DealChat {
  const chat = keepChat<DealMessage, DealChat>(earlier, answer)
  const negotiation = keepEqual(earlier?.negotiation, chat.negotiation)
  return negotiation === chat.negotiation ? chat : { ...chat, negotiation }
}

/** What the open chat learns, lists and counters should know as well. */
function spread(dealId: number, userId: number, chat: DealChat) {
  const key = userKey(userId, ...dealMessagesKey(dealId))
  const earlier = queryClient.getQueryData<DealChat>(key)
  queryClient.setQueryData<DealChat>(key, keepChat(earlier, chat))
  const isUnread = knownDeals().some(({ id, unread }) => id === dealId && unread > 0)
  const hasNoList = queryClient.getQueryState(userKey(userId, ...dealsKey))?.status === 'error'
  // An accepted price changes the state of the deal.
  const isAccepted = earlier !== undefined && countAccepted(earlier) !== countAccepted(chat)
  if (isUnread || hasNoList || isAccepted) void reloadDeals()
}

const countAccepted = ({ messages }: DealChat) =>
  messages.filter(({ event }) => event?.entity === 'BID' && event.action === 'ACCEPTED').length

export const postDealroomTextMessage = (dealId: number, text: string): Promise<Result<DealMessage | null>> =>
  sendText({ path: `${DEALS_PATH}/${dealId}/messages`, key: dealChatKey(dealId), text, read: readDealMessage })

/** For every change of the draft. */
export const sendDealTyping = (dealId: number, draft: string) => noteTyping(`${DEALS_PATH}/${dealId}/typing`, draft)

/** One step of the negotiation. The chat shows what the service made of it after a `reloadDeal`. */
export function sendDealAction(dealId: number, action: DealAction): Promise<Result> {
  // A bid has its comment under both names.
  const note = action.type.startsWith('BID') ? { note: action.message } : {}
  return requestAsUser(`${DEALS_PATH}/${dealId}/actions`, { method: 'POST', body: { ...action, ...note } })
}

/** The deal's messages as far as they are on a screen, and its own state. */
export async function reloadDeal(dealId: number): Promise<void> {
  const session = currentSession()
  if (!session) return
  const { userId } = session
  const keys = [dealChatKey(dealId), dealMessagesKey(dealId)]
  await Promise.all(keys.map(key => queryClient.invalidateQueries({ queryKey: userKey(userId, ...key) })))
  await reloadDeals()
}
