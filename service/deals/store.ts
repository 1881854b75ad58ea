import { type UserRow } from '../accounts/store'
import { type Db, type Value } from '../lib/database'
import { httpErrors } from '../lib/httpErrors'
import { type ListingRow } from '../listings/store'

/** The negotiation between a buyer and the owner of a listing. */
export interface DealRow {
  id: number
  /** Null if the listing was removed after the deal ended. */
  listingId: number | null
  buyerId: number
  sellerId: number
  status: 'INITIATED' | 'AGREED' | 'FINALIZED' | 'SOLD_TO_ANOTHER'
  acceptedBidId: number | null
  /** The home returned to the market after this deal was closed. */
  hasFallenThrough: number
  createdAt: number
  updatedAt: number
  /** The listing's title. */
  title: string
}

/** `rest` is SQL from the code. Its values are bound. */
const findDeals = (db: Db, rest: string, ...values: Value[]) =>
  db.all<DealRow>(
    `SELECT deals.*, ifnull(listings.title, listingTitle) AS title
     FROM deals LEFT JOIN listings ON listings.id = listingId ${rest}`,
    ...values,
  )

const ORDER = "ORDER BY deals.status IN ('FINALIZED', 'SOLD_TO_ANOTHER'), deals.updatedAt DESC, deals.id DESC"

export const findDeal = (db: Db, id: number): DealRow | undefined => findDeals(db, 'WHERE deals.id = ?', id)[0]

/** Includes deals that the user has deleted but the other side keeps. */
export const everyDealOf = (db: Db, userId: number) => findDeals(db, 'WHERE ? IN (buyerId, sellerId)', userId)

/** Open deals before closed ones, each with the latest activity first. */
export const dealsOf = (db: Db, userId: number) =>
  findDeals(
    db,
    `WHERE (buyerId = ?1 OR sellerId = ?1)
       AND NOT EXISTS (SELECT 1 FROM dealReaders WHERE dealId = deals.id AND userId = ?1 AND hasLeft) ${ORDER}`,
    userId,
  )

export const dealsOfOthers = (db: Db, userId: number) =>
  findDeals(db, `WHERE ? NOT IN (buyerId, sellerId) ${ORDER}`, userId)

/** Open deals, with the latest activity last. */
export const openDealsOn = (db: Db, listingId: number) =>
  findDeals(
    db,
    "WHERE listingId = ? AND deals.status IN ('INITIATED', 'AGREED') ORDER BY deals.updatedAt, deals.id",
    listingId,
  )

/** Sales that fell through. Rentals don't count, because a tenant who moves out has had the home. */
export const cancelledSales = (db: Db, listingId: number) =>
  findDeals(
    db,
    "WHERE listingId = ? AND deals.status = 'FINALIZED' AND hasFallenThrough AND transactionType = 'SELL'",
    listingId,
  )

export const isOver = ({ status }: DealRow) => status !== 'INITIATED' && status !== 'AGREED'

export const isParty = ({ buyerId, sellerId }: DealRow, userId: number) => userId === buyerId || userId === sellerId

export const otherSide = ({ buyerId, sellerId }: Pick<DealRow, 'buyerId' | 'sellerId'>, userId: number) =>
  userId === buyerId ? sellerId : buyerId

/** Whether this side has deleted the deal, while the other side keeps it. */
export const hasDeletedDeal = (db: Db, { id }: DealRow, userId: number) =>
  db.one('SELECT 1 FROM dealReaders WHERE dealId = ? AND userId = ? AND hasLeft', id, userId) !== undefined

/** Throws unless the deal is the caller's own. With `adminsToo`, administrators may access it too. */
export function ownDeal(db: Db, user: UserRow, id: number, { adminsToo = false } = {}): DealRow {
  const deal = findDeal(db, id)
  if (!deal || hasDeletedDeal(db, deal, user.id)) throw httpErrors.notFound()
  if (!isParty(deal, user.id) && !(adminsToo && user.role === 'ADMIN')) throw httpErrors.forbidden()
  return deal
}

export function addDeal(db: Db, listing: ListingRow, buyerId: number, now: number): DealRow {
  const parties = { buyerId, sellerId: listing.userId }
  const dealId = db.insert('deals', { listingId: listing.id, ...parties, createdAt: now, updatedAt: now })
  for (const userId of Object.values(parties)) db.insert('dealReaders', { dealId, userId })
  return findDeal(db, dealId)!
}
