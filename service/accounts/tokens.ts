import { createHash, randomBytes } from 'node:crypto'

import { type Db } from '../lib/database'
import { type ScheduledJob } from '../lib/service'
import { DAY, MINUTE } from '../lib/time'
import { type UserRow, findUser } from './store'

const UNUSED_LIFE = 180 * DAY
export const MAX_DEVICES = 50

const hashOf = (token: string) => createHash('sha256').update(token).digest('hex')

/** Returns a new token. Beyond `MAX_DEVICES`, signs out the device that was unused for longest. */
export function signIn(db: Db, userId: number, now: number, network?: string): string {
  const token = randomBytes(32).toString('base64url')
  db.transaction(() => {
    db.insert('tokens', { hash: hashOf(token), userId, network, usedAt: now })
    db.keepNewest(MAX_DEVICES, 'tokens', 'usedAt', userId)
    db.update('users', userId, { lastLoginAt: now, lastSeenAt: now })
  })
  return token
}

export const hasSignedInFrom = (db: Db, userId: number, network: string) =>
  db.one('SELECT 1 FROM tokens WHERE userId = ? AND network = ?', userId, network) !== undefined

/** Returns the token's user and updates `lastSeenAt`. Null if the token has expired or the user is suspended. */
export function userOfToken(db: Db, token: string, now: number): UserRow | null {
  const hash = hashOf(token)
  const found = db.one<{ userId: number; usedAt: number }>(
    `SELECT userId, usedAt FROM tokens JOIN users ON users.id = userId
     WHERE hash = ? AND usedAt > ? AND isSuspended = 0`,
    hash,
    now - UNUSED_LIFE,
  )
  if (!found) return null
  // Once a minute is precise enough.
  if (Math.abs(now - found.usedAt) >= MINUTE)
    db.readTransaction(() => {
      db.run('UPDATE tokens SET usedAt = ? WHERE hash = ?', now, hash)
      db.run('UPDATE users SET lastSeenAt = ? WHERE id = ?', now, found.userId)
    })
  return findUser(db, found.userId) ?? null
}

/** Also deletes passkeys, which a stranger may have registered, and devices, which would still get pushes. */
export function signOutEverywhere(db: Db, userId: number): void {
  db.run('DELETE FROM tokens WHERE userId = ?', userId)
  db.run('DELETE FROM passkeys WHERE userId = ?', userId)
  db.run('DELETE FROM devices WHERE userId = ?', userId)
}

export const deleteUnusedTokens: ScheduledJob = ({ db }, now) => {
  db.run('DELETE FROM tokens WHERE usedAt <= ?', now - UNUSED_LIFE)
}
