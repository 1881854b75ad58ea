import { readId, readText } from '@/core/read'
import { parseMaybeJson, toUpperText } from '@/core/values'

import { readNumberOrZero } from '../../numberReaders'
import { DEAL_EVENT_PREFIX } from '../messages/dealEvents'
import { type DealEventEntry, type DealMessage } from '../messages/dealMessage'

/** One line of the history in the dialogs for prices and dates. */
export type NegotiationHistoryEntry = {
  /** Upper case. On the page of a listing any text, because events aren't validated there. */
  action: string
  /** In PLN; 0 if there is none. */
  amount: number
  proposedDate: string | null
  bidId: number | null
  appointmentId: number | null
  senderId: number | null
  createdAt: number
}

export const toHistory = (entries: readonly DealEventEntry[]): NegotiationHistoryEntry[] =>
  entries.map(({ event, senderId, createdAt }) => {
    const { action, amount, proposedDate, bidId, appointmentId } = event
    return { action, amount, proposedDate, bidId, appointmentId, senderId, createdAt }
  })

/** The history for the page of a listing, where events aren't validated. */
export const readUncheckedHistory = (
  messages: readonly DealMessage[],
  entity: 'BID' | 'APPOINTMENT',
): NegotiationHistoryEntry[] =>
  messages.flatMap(({ content, senderId, createdAt }) => {
    if (!content.startsWith(DEAL_EVENT_PREFIX)) return []
    const json = parseMaybeJson(content.slice(DEAL_EVENT_PREFIX.length))
    if (json.entity !== entity) return []
    return {
      action: toUpperText(json.action),
      amount: readNumberOrZero(json.amount),
      proposedDate: readText(json.proposedDate) || null,
      bidId: readId(json.bidId),
      appointmentId: readId(json.appointmentId),
      senderId,
      createdAt,
    }
  })
