import { randomUUID } from 'node:crypto'

import { type Db } from '../lib/database'
import { type ScheduledJob } from '../lib/service'
import { MINUTE } from '../lib/time'

const OPEN_FOR = 5 * MINUTE

/** Without `userId`, the ceremony is a sign-in. */
export function openCeremony(db: Db, challenge: string, userId: number | null, now: number): string {
  const sessionId = randomUUID()
  db.insert('passkeyCeremonies', { sessionId, challenge, userId, startedAt: now })
  return sessionId
}

/** Returns the challenge of an open sign-in, once. Null if it has expired or was used. */
export function closeCeremony(db: Db, sessionId: string, now: number): string | null {
  const ceremony = db.one<{ challenge: string }>(
    'DELETE FROM passkeyCeremonies WHERE sessionId = ? AND userId IS NULL AND startedAt > ? RETURNING challenge',
    sessionId,
    now - OPEN_FOR,
  )
  return ceremony?.challenge ?? null
}

/** Returns the challenge of the user's latest registration and closes all of them. */
export function closeRegistration(db: Db, userId: number, now: number): string | null {
  const open = db.all<{ challenge: string }>(
    'SELECT challenge FROM passkeyCeremonies WHERE userId = ? AND startedAt > ? ORDER BY rowid DESC',
    userId,
    now - OPEN_FOR,
  )
  db.run('DELETE FROM passkeyCeremonies WHERE userId = ?', userId)
  return open[0]?.challenge ?? null
}

export const deleteExpiredCeremonies: ScheduledJob = ({ db }, now) => {
  db.run('DELETE FROM passkeyCeremonies WHERE startedAt <= ?', now - OPEN_FOR)
}
