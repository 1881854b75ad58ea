import { asRecord, type JsonRecord, readId, readText } from '@/core/read'
import { firstDefined, parseMaybeJson, toUpperText } from '@/core/values'

import {
  DEAL_EVENT_PREFIX,
  type DealEventAction,
  type DealEventEntity,
  validateSharedDealEventPayload,
} from './dealEvents'

/** One step of the talk about the price or the date of a visit. */
export type DealEvent = {
  entity: DealEventEntity
  action: DealEventAction
  /** In PLN; 0 in an appointment. */
  amount: number
  /** UTC, as ISO 8601; null in a bid. */
  proposedDate: string | null
  /** What an answer has to name. */
  bidId: number | null
  appointmentId: number | null
  /** What the sender added, or empty. */
  note: string
  /** The buyer takes the owner's price, and the owner has the last word. */
  isFinalAcceptance: boolean
  /** Read out of an ordinary text, as older apps wrote their proposals. */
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

/** The event in a text of the service. The message around it may know more of it. */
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

/** What a message says of its event beside its text. */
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
