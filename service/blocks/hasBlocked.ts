import { type UserRow } from '../accounts/store'
import { type Db } from '../lib/database'
import { httpErrors } from '../lib/httpErrors'

export const hasBlocked = (db: Db, userId: number, otherId: number) =>
  db.one('SELECT 1 FROM blocks WHERE userId = ? AND blockedUserId = ?', userId, otherId) !== undefined

/** SQL for the ids of users whom a user has blocked. Takes that user's id. */
export const BLOCKED_BY = '(SELECT blockedUserId FROM blocks WHERE blocks.userId = ?)'

/** For messages. If the other side has blocked this user, sending works but the message isn't delivered. */
export function requireNotBlocking(db: Db, user: UserRow, otherId: number): void {
  if (hasBlocked(db, user.id, otherId)) throw httpErrors.conflict('Odblokuj tę osobę, aby do niej napisać.')
}

/** For agreements between two users. The text doesn't reveal to a blocked user that they are blocked. */
export function requireNotBlocked(db: Db, user: UserRow, otherId: number): void {
  if (hasBlocked(db, user.id, otherId)) throw httpErrors.conflict('Odblokuj tę osobę, aby coś z nią ustalić.')
  if (hasBlocked(db, otherId, user.id))
    throw httpErrors.conflict('Teraz nie można tego ustalić. Spróbuj ponownie później.')
}
