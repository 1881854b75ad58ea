import { asRecord, type JsonRecord, readId, readText } from '@/core/read'
import { firstDefined, parseMaybeJson, toUpperText } from '@/core/values'

import {
  DEAL_EVENT_PREFIX,
  type DealEventAction,
  type DealEventEntity,
  validateSharedDealEventPayload,
} from './dealEvents'

/** One step of the negotiation about the price or a visit. */
export type DealEvent = {
  entity: DealEventEntity
  action: DealEventAction
  /** In PLN; 0 for appointments. */
  amount: number
  /** ISO 8601 in UTC; null for bids. */
  proposedDate: string | null
  /** The ids that an answer has to name. */
  bidId: number | null
  appointmentId: number | null
  /** The sender's comment, or empty. */
  note: string
  /** The buyer accepts the owner's price; the owner still has to close the sale. */
  isFinalAcceptance: boolean
  /** Guessed from an ordinary text, because older apps wrote proposals as sentences. */
  isOld: boolean
}

const EVENT_MARKER = /^\[\[deal_event\]\]/i

const fullWords: Record<string, string> = {
  ACCEPT: 'ACCEPTED',
  DECLINE: 'DECLINED',
  REJECT: 'REJECTED',
  PROPOSE: 'PROPOSED',
  COUNTER: 'COUNTERED',
}

function fullWord(value: unknown) {
  const word = toUpperText(value)
  return fullWords[word] ?? word
}

const answers = ['ACCEPTED', 'REJECTED', 'DECLINED']

/** The event in a message text. The message's other fields add what it lacks. */
export function parseDealEvent(content: string, message: JsonRecord = {}): DealEvent | null {
  if (!EVENT_MARKER.test(content)) return null
  const beside = readFactsBeside(message)
  const json = parseMaybeJson(content.slice(DEAL_EVENT_PREFIX.length))
  const action = fullWord(json.action)
  const event = validateSharedDealEventPayload({
    ...json,
    action,
    status: fullWord(json.status) || (answers.includes(action) ? action : 'PENDING'),
    amount: json.amount ?? json.counterAmount ?? json.value ?? json.bidAmount,
    proposedDate: json.proposedDate ?? json.date,
  })
  if (!event) return null
  const isBid = event.entity === 'BID'
  return {
    entity: event.entity,
    action: event.action,
    amount: isBid ? event.amount! : 0,
    proposedDate: isBid ? null : new Date(event.proposedDate!).toISOString(),
    bidId: readId(json.bidId ?? beside.bidId),
    appointmentId: readId(json.appointmentId ?? beside.appointmentId),
    note: readText(firstDefined(json.note, json.message, beside.note)),
    isFinalAcceptance: toUpperText(json.intent) === 'FINAL_ACCEPTANCE',
    isOld: false,
  }
}

export type FactsBeside = { bidId: unknown; appointmentId: unknown; note: unknown; amount: unknown }

const CARRIERS = ['payload', 'eventPayload', 'meta', 'metadata', 'data', 'event', 'dealEvent']

/** Event fields that a message has outside of its text. */
export function readFactsBeside(message: JsonRecord): FactsBeside {
  const carried: JsonRecord = Object.assign({}, ...CARRIERS.map(name => message[name] && parseMaybeJson(message[name])))
  const idOf = (name: string, record: string) =>
    firstDefined(message[name], asRecord(message[record]).id, carried[name], asRecord(carried[record]).id, carried.id)
  return {
    bidId: idOf('bidId', 'bid'),
    appointmentId: idOf('appointmentId', 'appointment'),
    note: firstDefined(message.note, carried.note, carried.message),
    amount: firstDefined(message.amount, carried.amount),
  }
}
