import { asRecord, isRecord, type JsonRecord, readId } from '@/core/read'
import { toUpperText } from '@/core/values'

import { readNumberOrZero } from '../../numberReaders'
import { type DealMessage, readDealMessage } from './dealMessage'

/** A price that the viewer may counter, and mostly take as well. */
export type BidToAnswer = {
  bidId: number
  amount: number
  senderId: number | null
  /** Not by an owner who has refused it: a yes would sell to somebody who may no longer want to buy. */
  mayAccept: boolean
}

/** What the service itself says of the negotiation, as the reader of the chat sees it. */
export type NegotiationSnapshot = {
  /** In capitals; empty where the service doesn't say. */
  dealStatus: string
  waitingOnOtherBid: boolean
  waitingOnOtherAppointment: boolean
  respondToBid: BidToAnswer | null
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
