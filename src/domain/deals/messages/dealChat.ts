import { asRecord, isRecord, type JsonRecord, readId } from '@/core/read'
import { toUpperText } from '@/core/values'

import { readNumberOrZero } from '../../numberReaders'
import { type DealMessage, readDealMessage } from './dealMessage'

/** A price that the viewer may counter, and usually accept. */
export type BidToAnswer = {
  bidId: number
  amount: number
  senderId: number | null
  /**
   * False for an owner who refused the price before: accepting would sell to a buyer who may no longer want the home.
   */
  mayAccept: boolean
}

/** The service's own view of the negotiation, for the reader of the chat. */
export type NegotiationSnapshot = {
  /** Upper case; empty if missing. */
  dealStatus: string
  waitingOnOtherBid: boolean
  waitingOnOtherAppointment: boolean
  respondToBid: BidToAnswer | null
}

/** A chat response. Fields that it lacks keep their previous values. */
export type DealChat = {
  messages: readonly DealMessage[]
  negotiation?: NegotiationSnapshot
  isPartnerTyping?: boolean
}

/** Null if the response has no list of messages. */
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
    dealStatus: toUpperText(json.dealStatus),
    waitingOnOtherBid: (json.waitingOnOtherBid ?? json.waitingOnOther) === true,
    waitingOnOtherAppointment: json.waitingOnOtherAppointment === true,
    respondToBid:
      bidId === null
        ? null
        : {
            bidId,
            amount: readNumberOrZero(json.respondToBidAmount),
            senderId: readId(json.respondToBidSenderId),
            mayAccept: json.mayAcceptBid !== false,
          },
  }
}
