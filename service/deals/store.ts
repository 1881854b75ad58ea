import { type User } from '../accounts/store'
import { type Db } from '../frame/database'
import { refuse } from '../frame/refusal'
import { type ListingReaction } from '../frame/service'
import { type Listing } from '../listings/store'

/** What a buyer and the listing's owner settle with each other. */
export interface Deal {
  id: number
  /** Null when the listing was removed, which also cancels the deal. */
  listingId: number | null
  buyerId: number
  sellerId: number
  status: 'INITIATED' | 'AGREED' | 'FINALIZED' | 'CANCELLED'
  acceptedBidId: number | null
  createdAt: number
  updatedAt: number
  /** The listing's. */
  title: string
}

const SELECT = `SELECT deals.*, ifnull(listings.title, '') AS title
  FROM deals LEFT JOIN listings ON listings.id = listingId`
const LISTED = "deals.status <> 'CANCELLED' AND listingId IS NOT NULL"
const ORDER = "ORDER BY deals.status = 'FINALIZED', deals.updatedAt DESC, deals.id DESC"

export const findDeal = (db: Db, id: number) => db.one<Deal>(`${SELECT} WHERE deals.id = ?`, id)

/** Open ones before closed ones, each newest activity first. */
export const dealsOf = (db: Db, userId: number) =>
  db.all<Deal>(`${SELECT} WHERE ${LISTED} AND ? IN (buyerId, sellerId) ${ORDER}`, userId)

export const dealsOfOthers = (db: Db, userId: number) =>
  db.all<Deal>(`${SELECT} WHERE ${LISTED} AND ? NOT IN (buyerId, sellerId) ${ORDER}`, userId)

export const openDealOn = (db: Db, listingId: number, buyerId: number) =>
  db.one<Deal>(
    `${SELECT} WHERE listingId = ? AND buyerId = ? AND deals.status IN ('INITIATED', 'AGREED')`,
    listingId,
    buyerId,
  )

export const isOver = ({ status }: Deal) => status === 'FINALIZED' || status === 'CANCELLED'

/** The listing went off the market with another buyer's deal. */
export const isSoldToAnother = (db: Db, { id, listingId }: Deal) =>
  db.one(
    `SELECT deals.id FROM deals JOIN listings ON listings.id = listingId
      WHERE listingId = ? AND deals.id <> ? AND deals.status = 'FINALIZED' AND state = 'ARCHIVED'`,
    listingId,
    id,
  ) !== undefined

export const isParty = ({ buyerId, sellerId }: Deal, userId: number) => userId === buyerId || userId === sellerId

export const otherSide = ({ buyerId, sellerId }: Deal, userId: number) => (userId === buyerId ? sellerId : buyerId)

/** A deal of the caller's; administrators may be let in too. */
export function ownDeal(db: Db, user: User, id: number, { adminsToo = false } = {}): Deal {
  const deal = findDeal(db, id)
  if (!deal) throw refuse.notFound()
  if (!isParty(deal, user.id) && !(adminsToo && user.role === 'ADMIN')) throw refuse.forbidden()
  return deal
}

export function addDeal(db: Db, listing: Listing, buyerId: number, now: number): Deal {
  const parties = { buyerId, sellerId: listing.userId }
  const dealId = db.insert('deals', { listingId: listing.id, ...parties, createdAt: now, updatedAt: now })
  for (const userId of Object.values(parties)) db.insert('dealReaders', { dealId, userId })
  return findDeal(db, dealId)!
}

/** A listing that ends takes its agreed sale with it. */
export const closeAgreedSales: ListingReaction = ({ db, clock }, listing) => {
  db.run(
    `UPDATE deals SET status = 'FINALIZED', closedAt = ?1, updatedAt = ?1 WHERE listingId = ?2 AND status = 'AGREED'`,
    clock.now(),
    listing.id,
  )
}
