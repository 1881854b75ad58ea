import { type User } from '../accounts/store'
import { type Db, type Value } from '../lib/database'
import { httpErrors } from '../lib/httpErrors'
import { type Listing } from '../listings/store'

/** What a buyer and the listing's owner settle with each other. */
export interface Deal {
  id: number
  /** Null when the listing was removed after the end of the deal. */
  listingId: number | null
  buyerId: number
  sellerId: number
  status: 'INITIATED' | 'AGREED' | 'FINALIZED' | 'SOLD_TO_ANOTHER'
  acceptedBidId: number | null
  /** The home came back to the market after this deal was closed. */
  hasFallenThrough: number
  createdAt: number
  updatedAt: number
  /** The listing's. */
  title: string
}

/** The rest of the question is SQL from the code; its values are bound. */
const findDeals = (db: Db, rest: string, ...values: Value[]) =>
  db.all<Deal>(
    `SELECT deals.*, ifnull(listings.title, listingTitle) AS title
     FROM deals LEFT JOIN listings ON listings.id = listingId ${rest}`,
    ...values,
  )

const ORDER = "ORDER BY deals.status IN ('FINALIZED', 'SOLD_TO_ANOTHER'), deals.updatedAt DESC, deals.id DESC"

export const findDeal = (db: Db, id: number): Deal | undefined => findDeals(db, 'WHERE deals.id = ?', id)[0]

/** Also those that the user has deleted, as long as the other side keeps them. */
export const everyDealOf = (db: Db, userId: number) => findDeals(db, 'WHERE ? IN (buyerId, sellerId)', userId)

/** Open ones before closed ones, each newest activity first. */
export const dealsOf = (db: Db, userId: number) =>
  findDeals(
    db,
    `WHERE (buyerId = ?1 OR sellerId = ?1)
       AND NOT EXISTS (SELECT 1 FROM dealReaders WHERE dealId = deals.id AND userId = ?1 AND hasLeft) ${ORDER}`,
    userId,
  )

export const dealsOfOthers = (db: Db, userId: number) =>
  findDeals(db, `WHERE ? NOT IN (buyerId, sellerId) ${ORDER}`, userId)

/** Those that are still being settled, the one that moved last at the end. */
export const openDealsOn = (db: Db, listingId: number) =>
  findDeals(
    db,
    "WHERE listingId = ? AND deals.status IN ('INITIATED', 'AGREED') ORDER BY deals.updatedAt, deals.id",
    listingId,
  )

/** Those after which the home came back to the market. A tenant who has moved out was chosen all the same. */
export const cancelledSales = (db: Db, listingId: number) =>
  findDeals(
    db,
    "WHERE listingId = ? AND deals.status = 'FINALIZED' AND hasFallenThrough AND transactionType = 'SELL'",
    listingId,
  )

export const isOver = ({ status }: Deal) => status !== 'INITIATED' && status !== 'AGREED'

export const isParty = ({ buyerId, sellerId }: Deal, userId: number) => userId === buyerId || userId === sellerId

export const otherSide = ({ buyerId, sellerId }: Pick<Deal, 'buyerId' | 'sellerId'>, userId: number) =>
  userId === buyerId ? sellerId : buyerId

/** Whether this side has deleted a deal that the other one keeps. */
export const hasDeletedDeal = (db: Db, { id }: Deal, userId: number) =>
  db.one('SELECT 1 FROM dealReaders WHERE dealId = ? AND userId = ? AND hasLeft', id, userId) !== undefined

/** A deal of the caller's; administrators may be let in too. */
export function ownDeal(db: Db, user: User, id: number, { adminsToo = false } = {}): Deal {
  const deal = findDeal(db, id)
  if (!deal || hasDeletedDeal(db, deal, user.id)) throw httpErrors.notFound()
  if (!isParty(deal, user.id) && !(adminsToo && user.role === 'ADMIN')) throw httpErrors.forbidden()
  return deal
}

export function addDeal(db: Db, listing: Listing, buyerId: number, now: number): Deal {
  const parties = { buyerId, sellerId: listing.userId }
  const dealId = db.insert('deals', { listingId: listing.id, ...parties, createdAt: now, updatedAt: now })
  for (const userId of Object.values(parties)) db.insert('dealReaders', { dealId, userId })
  return findDeal(db, dealId)!
}
