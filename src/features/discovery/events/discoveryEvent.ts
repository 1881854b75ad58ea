import { asRecord, readText, readTime } from '@/core/read'
import { parsePositiveInt, toUpperText } from '@/core/values'

const DISCOVERY_EVENT_TYPES = [
  'DISCOVERY_LIKE',
  'DISCOVERY_DISLIKE',
  'DISCOVERY_FAST_TRACK',
  'DISCOVERY_OPEN',
  'DISCOVERY_DISLIKE_REASON',
] as const

export const DISCOVERY_DISLIKE_REASON_CODES = [
  'PRICE_TOO_HIGH',
  'LOCATION_MISMATCH',
  'LAYOUT_MISMATCH',
  'QUALITY_LOW',
] as const

const PLATFORMS = ['ios', 'android', 'web'] as const

export type DiscoveryEventType = (typeof DISCOVERY_EVENT_TYPES)[number]
export type DislikeReasonCode = (typeof DISCOVERY_DISLIKE_REASON_CODES)[number]

export type DiscoveryEvent = {
  eventType: DiscoveryEventType
  offerId: number
  /** The photo that was on screen. */
  photoIndex: number | null
  /** How well the listing matched the user's taste, up to 100. */
  score: number | null
  reasonCode: DislikeReasonCode | null
  source: 'mobile_discovery'
  platform: (typeof PLATFORMS)[number]
  /** The time of the event, which may be sent much later. */
  at: string
}

const oneOf = <Value extends string>(values: readonly Value[], value: string) =>
  values.find(allowed => allowed === value) ?? null

const roundedOrNull = (value: unknown, max: number) =>
  value == null ? null : Math.min(max, Math.max(0, Math.round(Number(value) || 0)))

/** The event in the service's format; null if the service would refuse it. */
export function validateDiscoveryEventPayload(candidate: unknown): DiscoveryEvent | null {
  const event = asRecord(candidate)
  const eventType = oneOf(DISCOVERY_EVENT_TYPES, toUpperText(event.eventType))
  const offerId = Math.round(parsePositiveInt(event.offerId) ?? 0)
  const platform = oneOf(PLATFORMS, readText(event.platform).toLowerCase())
  const at = readTime(event.at)
  const reasonCode = oneOf(DISCOVERY_DISLIKE_REASON_CODES, toUpperText(event.reasonCode))
  if (!eventType || !offerId || !platform || !at) return null
  if (eventType === 'DISCOVERY_DISLIKE_REASON' && !reasonCode) return null
  return {
    eventType,
    offerId,
    photoIndex: roundedOrNull(event.photoIndex, Infinity),
    score: roundedOrNull(event.score, 100),
    reasonCode,
    source: 'mobile_discovery',
    platform,
    at: new Date(at).toISOString(),
  }
}

type EventDetails = { offerId: unknown } & Pick<DiscoveryEvent, 'eventType' | 'platform'> &
  Partial<Pick<DiscoveryEvent, 'photoIndex' | 'score' | 'reasonCode' | 'at'>>

export const buildDiscoveryEventPayload = (details: EventDetails): DiscoveryEvent | null =>
  validateDiscoveryEventPayload({ ...details, at: details.at ?? new Date().toISOString() })
