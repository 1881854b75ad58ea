import { toUpperText } from '@/core/values'
import { t } from '@/core/i18n'
import { firstPresent, isRecord, readTime } from '@/core/read'

import { type Offer } from './offer'

export type OfferClosingReason = 'SOLD' | 'ARCHIVED' | 'EXPIRED' | 'REJECTED' | 'INACTIVE'

export type OfferLifecycleState =
  | { isClosed: false; isPending: boolean; rawStatus: string }
  | {
      isClosed: true
      isPending: false
      rawStatus: string
      reason: OfferClosingReason
      /** In the language of the moment in which the state was asked for. */
      headline: string
      subline: string
    }

/** The reason and the entry in `offer.lifecycle`. */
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

type ClosedStatus = keyof typeof closedStatuses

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
  // Nearly every listing of a long catalogue.
  return status === 'ACTIVE' ? status : normalizeStatus(status)
}

/** The status that closes the listing for good, beside the one to report. */
function findClosing(offer: Offer, status: string): { as: ClosedStatus; rawStatus: string } | null {
  if (offer.isSold === true || offer.sold === true) return { as: 'SOLD', rawStatus: 'SOLD' }
  if (offer.isArchived === true || offer.archived === true) return { as: 'ARCHIVED', rawStatus: status || 'ARCHIVED' }
  if (offer.isExpired === true || offer.expired === true) return { as: 'EXPIRED', rawStatus: status || 'EXPIRED' }
  return isClosedStatus(status) ? { as: status, rawStatus: status } : null
}

const END_NAMES = ['expiresAt', 'validUntil', 'publishedUntil', 'expirationDate', 'expireAt']

/** When the listing ends by itself, in milliseconds; `Infinity` when it doesn't say. */
function readEnd(offer: Offer): number {
  let end = Infinity
  for (const name of END_NAMES) {
    const time = offer[name] ? readTime(offer[name]) : 0
    if (time > 0 && time < end) end = time
  }
  return end
}

/** For records that are kept: a listing that is open now may end while nobody looks. */
export function readLifecycle(offer: Offer): { endsAt: number; isPending: boolean } {
  const status = readStatus(offer)
  return { endsAt: findClosing(offer, status) ? 0 : readEnd(offer), isPending: PENDING_STATUSES.has(status) }
}

export function getOfferLifecycleState(offer: unknown, now = Date.now()): OfferLifecycleState {
  if (!isRecord(offer)) return { isClosed: false, isPending: false, rawStatus: '' }
  const status = readStatus(offer)
  const expired = { as: 'EXPIRED', rawStatus: 'EXPIRED' } as const
  const closing = findClosing(offer, status) ?? (readEnd(offer) < now ? expired : null)
  if (!closing) return { isClosed: false, isPending: PENDING_STATUSES.has(status), rawStatus: status }

  const [reason, texts] = closedStatuses[closing.as]
  return {
    isClosed: true,
    isPending: false,
    rawStatus: closing.rawStatus,
    reason,
    headline: t(`offer.lifecycle.${texts}.headline`),
    subline: t(`offer.lifecycle.${texts}.subline`),
  }
}

export const isOfferClosed = (offer: unknown, now = Date.now()): boolean =>
  isRecord(offer) && readLifecycle(offer).endsAt < now

/** When the listing went public, in milliseconds; null when it doesn't say. */
export function resolveOfferActivationMs(offer: unknown): number | null {
  if (!isRecord(offer)) return null
  const { activatedAt, publishedAt, activeAt, statusChangedAt, promotedAt, createdAt, updatedAt } = offer
  const dates = [activatedAt, publishedAt, activeAt, statusChangedAt, promotedAt, createdAt, updatedAt]
  return dates.map(readTime).find(time => time > 0) ?? null
}

export function isOfferNewListing(offer: unknown, now = Date.now()): boolean {
  const activatedMs = resolveOfferActivationMs(offer)
  if (!isRecord(offer) || activatedMs === null) return false
  const status = normalizeStatus(firstPresent(offer.status, offer.state))
  return (status === '' || status === 'ACTIVE') && now - activatedMs <= OFFER_NEW_LISTING_WINDOW_MS
}
