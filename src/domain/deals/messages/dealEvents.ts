/*
 * Holds the vocabulary of negotiation events and checks a parsed payload against it. The word
 * lists exist at run time and also yield the types, so the check and the types can't drift apart.
 * A payload passes only if its three key words are known and it has what its entity needs: a price
 * for a bid, a date for an appointment.
 */
import { type JsonRecord } from '@/core/read'
import { parsePositiveInt, toUpperText } from '@/core/values'

/** Starts a chat message that carries a deal event; the event's JSON follows. */
export const DEAL_EVENT_PREFIX = '[[DEAL_EVENT]]'

export const DEAL_EVENT_ENTITIES = ['BID', 'APPOINTMENT'] as const
export const DEAL_EVENT_ACTIONS = ['PROPOSED', 'COUNTERED', 'ACCEPTED', 'REJECTED', 'DECLINED'] as const
export const DEAL_EVENT_STATUSES = ['PENDING', 'ACCEPTED', 'REJECTED', 'DECLINED'] as const

export type DealEventEntity = (typeof DEAL_EVENT_ENTITIES)[number]
export type DealEventAction = (typeof DEAL_EVENT_ACTIONS)[number]

/** One step of a negotiation, as the service writes it. Other fields pass through. */
type DealEventPayload = JsonRecord & {
  entity: DealEventEntity
  action: DealEventAction
  status: (typeof DEAL_EVENT_STATUSES)[number]
  /** Above 0 in all bids. */
  amount?: number
  /** A valid date in all appointments. */
  proposedDate: string | null
  bidId: number | null
  appointmentId: number | null
  note: string | null
}

/**
 * Ignores the case of the input but returns the list's own spelling, or undefined for an unknown
 * word.
 */
const memberOf = <Member extends string>(members: readonly Member[], value: unknown) =>
  members.find(member => member === toUpperText(value))

const textOrNull = (value: unknown) => (value === undefined || value === null ? null : String(value))

export function validateSharedDealEventPayload(input: JsonRecord): DealEventPayload | null {
  const entity = memberOf(DEAL_EVENT_ENTITIES, input.entity)
  const action = memberOf(DEAL_EVENT_ACTIONS, input.action)
  const status = memberOf(DEAL_EVENT_STATUSES, input.status)
  if (!entity || !action || !status) return null

  // `Number(null)` would be 0, so a missing amount is turned into NaN, which later becomes
  // undefined.
  const amount = Number(input.amount ?? NaN)
  const proposedDate = textOrNull(input.proposedDate)
  // NaN fails both comparisons, and `Date.parse('')` is NaN, so a missing amount or date makes the
  // event invalid.
  const isValid = entity === 'BID' ? amount > 0 && amount < Infinity : !Number.isNaN(Date.parse(proposedDate ?? ''))
  if (!isValid) return null

  // The input is spread first, so that the checked values replace the raw ones.
  return {
    ...input,
    entity,
    action,
    status,
    amount: Number.isFinite(amount) ? amount : undefined,
    proposedDate,
    bidId: parsePositiveInt(input.bidId),
    appointmentId: parsePositiveInt(input.appointmentId),
    note: textOrNull(input.note),
  }
}
