import { type Db } from '../frame/database'

export const hasBlocked = (db: Db, userId: number, otherId: number) =>
  db.one('SELECT 1 FROM blocks WHERE userId = ? AND blockedUserId = ?', userId, otherId) !== undefined
