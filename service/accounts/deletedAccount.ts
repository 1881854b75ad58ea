import { type Db } from '../lib/database'
import { type Say } from '../lib/i18n/say'

/** Placeholder for deleted users in data that others keep. Apps know no user with this id. */
export const DELETED_ACCOUNT = 0

const NAME = 'Konto usunięte'

/** The user's name. For a deleted account, a text in the reader's language. */
export const shownName = (id: number, name: string, say: Say) => (id === DELETED_ACCOUNT ? say(NAME) : name)

/**
 * Columns in which the placeholder replaces a deleted user: finished deals, bids of past auctions, reviews, reports.
 */
const KEPT = [
  ['deals', 'buyerId'],
  ['deals', 'sellerId'],
  ['dealReaders', 'userId'],
  ['dealBids', 'senderId'],
  ['dealAppointments', 'senderId'],
  ['dealMessages', 'senderId'],
  ['reviews', 'reviewerId'],
  ['auctionBids', 'userId'],
  ['reports', 'reporterId'],
] as const

/** Call after everything that ends with the account has been removed. */
export function reassignToDeletedAccount(db: Db, userId: number): void {
  db.run(
    "INSERT OR IGNORE INTO users (id, email, name, role, createdAt) VALUES (?, '', ?, 'PRIVATE', 0)",
    DELETED_ACCOUNT,
    NAME,
  )
  // Lets the other side delete the deal for good.
  db.run('UPDATE dealReaders SET hasLeft = 1 WHERE userId = ?', userId)
  for (const [table, column] of KEPT)
    db.run(`UPDATE ${table} SET ${column} = ? WHERE ${column} = ?`, DELETED_ACCOUNT, userId)
}
