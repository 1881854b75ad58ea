import { type Db } from '../frame/database'

export const hasBlocked = (db: Db, userId: number, otherId: number) =>
  db.one('SELECT 1 FROM blocks WHERE userId = ? AND blockedUserId = ?', userId, otherId) !== undefined

/** SQL for the users whom somebody blocked. Takes his id. */
export const BLOCKED_BY = '(SELECT blockedUserId FROM blocks WHERE blocks.userId = ?)'
