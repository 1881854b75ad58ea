import { type Db, type Value } from '../lib/database'
import { extendPublication } from '../listings/lifecycle'

export interface AuctionRow {
  id: number
  listingId: number
  hostId: number
  title: string | null
  description: string | null
  currency: 'PLN' | 'EUR'
  startPrice: number
  /** 0 if there is none. */
  reservePrice: number
  minIncrement: number | null
  startsAt: number
  /** Extended by late bids. */
  endsAt: number
  isCancelled: number
  /** The winner can no longer get the home, and was notified. */
  isWinOver: number
}

export interface Bid {
  id: number
  userId: number
  bidderName: string
  amount: number
  createdAt: number
}

/** SQL for a running or scheduled auction. Takes the current time. */
export const OPEN = 'isCancelled = 0 AND endsAt > ?'

export const findAuction = (db: Db, id: number) => db.one<AuctionRow>('SELECT * FROM auctions WHERE id = ?', id)

/** `condition` is SQL from the code. Its values are bound. */
export const findAuctions = (db: Db, condition: string, ...values: Value[]) =>
  db.all<AuctionRow>(`SELECT * FROM auctions WHERE ${condition}`, ...values)

export function setAuctionEnd(db: Db, { id, listingId }: AuctionRow, endsAt: number): void {
  db.update('auctions', id, { endsAt })
  extendPublication(db, listingId, endsAt)
}

/** Oldest first, so the last one is the highest. */
export const bidsOf = (db: Db, auctionId: number) =>
  db.all<Bid>(
    `SELECT auctionBids.*, users.name AS bidderName FROM auctionBids JOIN users ON users.id = userId
     WHERE auctionId = ? ORDER BY auctionBids.id`,
    auctionId,
  )
