import { type UserRow } from '../accounts/store'
import { BLOCKED_BY } from '../blocks/hasBlocked'
import { type Db } from '../lib/database'

/** The user who requests listings, and what their deals let them see. */
export interface Viewer {
  userId: number | null
  isAdmin: boolean
  /** Users whose listings are hidden from this viewer. */
  blockedUsers: ReadonlySet<number>
  /** Listings with an open or completed deal of this user. */
  dealtListings: ReadonlySet<number>
  /** Listings with an agreed visit, which reveals the exact address. */
  visitedListings: ReadonlySet<number>
}

export const guest: Viewer = {
  userId: null,
  isAdmin: false,
  blockedUsers: new Set(),
  dealtListings: new Set(),
  visitedListings: new Set(),
}

export function viewerOf(db: Db, user: UserRow | null): Viewer {
  if (!user) return guest
  const deals = db.all<{ listingId: number; isLost: number; mayVisit: number }>(
    `SELECT listingId, status = 'SOLD_TO_ANOTHER' OR hasFallenThrough AS isLost, buyerId = ?1 AND EXISTS (
       SELECT 1 FROM dealAppointments WHERE dealId = deals.id AND state = 'ACCEPTED') AS mayVisit
     FROM deals WHERE (buyerId = ?1 OR sellerId = ?1) AND listingId IS NOT NULL`,
    user.id,
  )
  const blocked = db.all<{ id: number }>(`SELECT id FROM users WHERE id IN ${BLOCKED_BY}`, user.id)
  return {
    userId: user.id,
    isAdmin: user.role === 'ADMIN',
    blockedUsers: new Set(blocked.map(({ id }) => id)),
    dealtListings: new Set(deals.filter(deal => !deal.isLost).map(deal => deal.listingId)),
    visitedListings: new Set(deals.filter(deal => deal.mayVisit).map(deal => deal.listingId)),
  }
}

/**
 * Equal for viewers who get the same response, so that they share its cache entry. Empty for guests and users without
 * deals, blocks or listings.
 */
export function viewerCacheKey(db: Db, { userId, isAdmin, ...sets }: Viewer): string {
  const own = Object.values(sets).map(set => [...set])
  const isLikeGuest =
    !isAdmin && own.every(ids => ids.length === 0) && !db.one('SELECT 1 FROM listings WHERE userId = ? LIMIT 1', userId)
  return isLikeGuest ? '' : JSON.stringify([userId, isAdmin, own])
}
