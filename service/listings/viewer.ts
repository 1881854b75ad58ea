import { type User } from '../accounts/store'
import { type Db } from '../frame/database'

/** Who looks at listings, and what his deals let him see of them. */
export interface Viewer {
  userId: number | null
  isAdmin: boolean
  /** Listings that he has a deal on. */
  dealtListings: ReadonlySet<number>
  /** Listings that he may visit: their owner accepted a date. */
  visitedListings: ReadonlySet<number>
}

export const guest: Viewer = {
  userId: null,
  isAdmin: false,
  dealtListings: new Set(),
  visitedListings: new Set(),
}

export function viewerOf(db: Db, user: User | null): Viewer {
  if (!user) return guest
  const deals = db.all<{ listingId: number; mayVisit: number }>(
    `SELECT listingId, buyerId = ?1 AND EXISTS (
       SELECT 1 FROM dealAppointments WHERE dealId = deals.id AND state = 'ACCEPTED') AS mayVisit
     FROM deals WHERE ?1 IN (buyerId, sellerId) AND status <> 'CANCELLED' AND listingId IS NOT NULL`,
    user.id,
  )
  return {
    userId: user.id,
    isAdmin: user.role === 'ADMIN',
    dealtListings: new Set(deals.map(deal => deal.listingId)),
    visitedListings: new Set(deals.filter(deal => deal.mayVisit).map(deal => deal.listingId)),
  }
}
