import { CLOSED_STATUSES, normalizeStatus, PENDING_STATUSES } from './lifecycle'

/** The tab of a list of listings. */
export type ListingStatusGroup = 'ACTIVE' | 'PENDING' | 'ARCHIVED'

const ACTIVE_STATUSES = new Set(['ACTIVE', 'PUBLISHED', 'LIVE', 'APPROVED'])

/** Null for an unknown status: such a listing is in no tab. */
export function listingStatusGroup(status: unknown): ListingStatusGroup | null {
  const name = normalizeStatus(status)
  if (ACTIVE_STATUSES.has(name)) return 'ACTIVE'
  if (PENDING_STATUSES.has(name)) return 'PENDING'
  return CLOSED_STATUSES.has(name) ? 'ARCHIVED' : null
}

/** Names of colours in the theme. */
export const statusGroupColors = { ACTIVE: 'success', PENDING: 'warning', ARCHIVED: 'danger' } as const
