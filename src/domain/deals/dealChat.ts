import { asRecord, isRecord, type JsonRecord, readId } from '@/core/read'

import { readNumberOrZero } from '../numberReaders'
import { type DealMessage, readDealMessage } from './dealMessage'

/** What the service itself says of the negotiation, as the reader of the chat sees it. */
export type NegotiationSnapshot = {
  waitingOnOtherBid: boolean
  waitingOnOtherAppointment: boolean
  /** The price that waits for an answer. */
  respondToBid: { bidId: number; amount: number; senderId: number | null } | null
}

/** The answer to "what is new in this deal's chat"; what it doesn't speak of stays as it was. */
export type DealChat = {
  messages: readonly DealMessage[]
  negotiation?: NegotiationSnapshot
  isPartnerTyping?: boolean
}

/** Null for an answer without a list of messages. */
export function readDealChat(answer: unknown): DealChat | null {
  const { messages, negotiation, isTyping } = asRecord(answer)
  if (!Array.isArray(messages)) return null
  return {
    messages: messages.map(readDealMessage).filter(message => message !== null),
    ...(isRecord(negotiation) && { negotiation: normalizeNegotiationSnapshot(negotiation) }),
    ...(isTyping !== undefined && { isPartnerTyping: isTyping === true }),
  }
}

function normalizeNegotiationSnapshot(json: JsonRecord): NegotiationSnapshot {
  const bidId = readId(json.respondToBidId)
  return {
    waitingOnOtherBid: (json.waitingOnOtherBid ?? json.waitingOnOther) === true,
    waitingOnOtherAppointment: json.waitingOnOtherAppointment === true,
    respondToBid:
      bidId === null
        ? null
        : { bidId, amount: readNumberOrZero(json.respondToBidAmount), senderId: readId(json.respondToBidSenderId) },
  }
}
