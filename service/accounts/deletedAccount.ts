import { type Db } from '../lib/database'
import { type Say } from '../lib/i18n/say'

/** Takes the place of whoever has left, in what stays with others. Apps know nobody by this id. */
export const DELETED_ACCOUNT = 0

const NAME = 'Konto usunięte'

/** Somebody's name in the reader's language. */
export const shownName = (id: number, name: string, say: Say) => (id === DELETED_ACCOUNT ? say(NAME) : name)

/** Who did or wrote what others keep: finished deals, bids of auctions that are over, reviews, reports. */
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

/** Once all that ends with the account has been removed. */
export function handOverRest(db: Db, userId: number): void {
  db.run(
    "INSERT OR IGNORE INTO users (id, email, name, role, createdAt) VALUES (?, '', ?, 'PRIVATE', 0)",
    DELETED_ACCOUNT,
    NAME,
  )
  // With nobody there, the other side may delete a deal for good.
  db.run('UPDATE dealReaders SET hasLeft = 1 WHERE userId = ?', userId)
  for (const [table, column] of KEPT)
    db.run(`UPDATE ${table} SET ${column} = ? WHERE ${column} = ?`, DELETED_ACCOUNT, userId)
}
