import { t } from '@/core/i18n'
import { firstPresent, isRecord, readTime } from '@/core/read'
import { toUpperText } from '@/core/values'

import { type Offer } from './offer'

export type OfferClosingReason = 'SOLD' | 'ARCHIVED' | 'EXPIRED' | 'REJECTED' | 'INACTIVE'

/** Texts for visitors of a closed listing, in the language at the time of the call. */
export type ClosingNotice = { reason: OfferClosingReason; headline: string; subline: string }

export type OfferLifecycleState =
  | { isClosed: false; isPending: boolean; rawStatus: string }
  | ({ isClosed: true; isPending: false; rawStatus: string } & ClosingNotice)

/** The reason, and the key of its texts in `offer.lifecycle`. */
const closedStatuses = {
  ARCHIVED: ['ARCHIVED', 'archived'],
  CLOSED: ['ARCHIVED', 'closed'],
  OFF_MARKET: ['ARCHIVED', 'offMarket'],
  SOLD: ['SOLD', 'sold'],
  FINALIZED: ['SOLD', 'finalized'],
  COMPLETED: ['SOLD', 'completed'],
  DONE: ['SOLD', 'done'],
  EXPIRED: ['EXPIRED', 'expired'],
  REJECTED: ['REJECTED', 'rejected'],
  INACTIVE: ['INACTIVE', 'inactive'],
  CANCELLED: ['INACTIVE', 'cancelled'],
  CANCELED: ['INACTIVE', 'canceled'],
} as const satisfies Record<string, [OfferClosingReason, string]>

export type ClosedStatus = keyof typeof closedStatuses

const isClosedStatus = (status: string): status is ClosedStatus => Object.hasOwn(closedStatuses, status)

export const CLOSED_STATUSES: ReadonlySet<string> = new Set(Object.keys(closedStatuses))

export const PENDING_STATUSES: ReadonlySet<string> = new Set([
  'PENDING',
  'DRAFT',
  'WAITING',
  'UNDER_REVIEW',
  'REVIEW',
  'IN_REVIEW',
  'NEW',
])

export const OFFER_NEW_LISTING_WINDOW_MS = 48 * 60 * 60 * 1000

export const normalizeStatus = (status: unknown) => toUpperText(status).replace(/\s+/g, '_')

function readStatus(offer: Offer): string {
  const status = offer.status ?? offer.state ?? offer.lifecycleStatus ?? offer.offerStatus
  // Fast path for nearly every listing of a long catalogue.
  return status === 'ACTIVE' ? status : normalizeStatus(status)
}

/** The status that closed the listing, and the one to report. Null if it is open, or has only expired by its date. */
function findClosing(offer: Offer, status: string): { as: ClosedStatus; rawStatus: string } | null {
  if (offer.isSold === true || offer.sold === true) return { as: 'SOLD', rawStatus: 'SOLD' }
  if (offer.isArchived === true || offer.archived === true) return { as: 'ARCHIVED', rawStatus: status || 'ARCHIVED' }
  if (offer.isExpired === true || offer.expired === true) return { as: 'EXPIRED', rawStatus: status || 'EXPIRED' }
  return isClosedStatus(status) ? { as: status, rawStatus: status } : null
}

const END_NAMES = ['expiresAt', 'validUntil', 'publishedUntil', 'expirationDate', 'expireAt']

/** When the listing expires, in ms; `Infinity` without a date. */
function readEnd(offer: Offer): number {
  let end = Infinity
  for (const name of END_NAMES) {
    const time = offer[name] ? readTime(offer[name]) : 0
    if (time > 0 && time < end) end = time
  }
  return end
}

/** For cached records, because an open listing may expire while it is in the cache. */
export function readLifecycle(offer: Offer): { endsAt: number; isPending: boolean } {
  const status = readStatus(offer)
  return { endsAt: findClosing(offer, status) ? 0 : readEnd(offer), isPending: PENDING_STATUSES.has(status) }
}

/** The status that closed the listing; null also for one that has only expired by its date. */
export const readClosedStatus = (offer: Offer): ClosedStatus | null => findClosing(offer, readStatus(offer))?.as ?? null

export function describeClosing(status: ClosedStatus): ClosingNotice {
  const [reason, texts] = closedStatuses[status]
  return {
    reason,
    headline: t(`offer.lifecycle.${texts}.headline`),
    subline: t(`offer.lifecycle.${texts}.subline`),
  }
}

export function getOfferLifecycleState(offer: unknown, now = Date.now()): OfferLifecycleState {
  if (!isRecord(offer)) return { isClosed: false, isPending: false, rawStatus: '' }
  const status = readStatus(offer)
  const expired = { as: 'EXPIRED', rawStatus: 'EXPIRED' } as const
  const closing = findClosing(offer, status) ?? (readEnd(offer) < now ? expired : null)
  if (!closing) return { isClosed: false, isPending: PENDING_STATUSES.has(status), rawStatus: status }
  return { isClosed: true, isPending: false, rawStatus: closing.rawStatus, ...describeClosing(closing.as) }
}

export const isOfferClosed = (offer: unknown, now = Date.now()): boolean =>
  isRecord(offer) && readLifecycle(offer).endsAt < now

/** When the listing was published, in ms; null if unknown. */
export function resolveOfferActivationMs(offer: unknown): number | null {
  if (!isRecord(offer)) return null
  const { activatedAt, publishedAt, activeAt, statusChangedAt, promotedAt, createdAt, updatedAt } = offer
  const dates = [activatedAt, publishedAt, activeAt, statusChangedAt, promotedAt, createdAt, updatedAt]
  return dates.map(readTime).find(time => time > 0) ?? null
}

/** Until when the listing counts as new, in ms; 0 if it doesn't. */
export function readNewUntil(offer: unknown): number {
  const activatedMs = resolveOfferActivationMs(offer)
  if (!isRecord(offer) || activatedMs === null) return 0
  const status = normalizeStatus(firstPresent(offer.status, offer.state))
  return status === '' || status === 'ACTIVE' ? activatedMs + OFFER_NEW_LISTING_WINDOW_MS : 0
}

export const isOfferNewListing = (offer: unknown, now = Date.now()): boolean => now <= readNewUntil(offer)
