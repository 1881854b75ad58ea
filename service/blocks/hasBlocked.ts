import { type User } from '../accounts/store'
import { type Db } from '../lib/database'
import { httpErrors } from '../lib/httpErrors'

export const hasBlocked = (db: Db, userId: number, otherId: number) =>
  db.one('SELECT 1 FROM blocks WHERE userId = ? AND blockedUserId = ?', userId, otherId) !== undefined

/** SQL for the users whom somebody blocked. Takes the id of who did. */
export const BLOCKED_BY = '(SELECT blockedUserId FROM blocks WHERE blocks.userId = ?)'

/** For texts: what the other side has blocked only doesn't arrive. */
export function requireNotBlocking(db: Db, user: User, otherId: number): void {
  if (hasBlocked(db, user.id, otherId)) throw httpErrors.conflict('Odblokuj tę osobę, aby do niej napisać.')
}

/** For whatever two people settle with each other. The blocked one isn't told why it can't be. */
export function requireNotBlocked(db: Db, user: User, otherId: number): void {
  if (hasBlocked(db, user.id, otherId)) throw httpErrors.conflict('Odblokuj tę osobę, aby coś z nią ustalić.')
  if (hasBlocked(db, otherId, user.id))
    throw httpErrors.conflict('Teraz nie można tego ustalić. Spróbuj ponownie później.')
}
