/*
 * Limits repeated tries by storing one row per try in `attempts` and counting those inside a
 * sliding window. The check writes nothing, so a try counts only once it has been recorded
 * separately. Forgetting a subject's tries gives it the full number again at once.
 */
import { type Db } from '../frame/database'
import { refuse } from '../frame/refusal'
import { HOUR, MINUTE } from '../frame/time'

const LIMITS = {
  signIn: { most: 10, within: 15 * MINUTE },
  sms: { most: 5, within: HOUR },
  deletion: { most: 5, within: 15 * MINUTE },
}
type Kind = keyof typeof LIMITS

/** Refuses when the subject has used up its tries of this kind. */
export function requireTriesLeft(db: Db, kind: Kind, subject: string | number, now: number, text?: string): void {
  const { most, within } = LIMITS[kind]
  // With ten sign-ins per 15 minutes, ten rows in the window refuse the eleventh try.
  const used = db.one<{ count: number }>(
    'SELECT count(*) AS count FROM attempts WHERE kind = ? AND subject = ? AND at > ?',
    kind,
    String(subject),
    now - within,
  )
  if (used && used.count >= most) throw refuse.tooMany(text)
}

export function countTry(db: Db, kind: Kind, subject: string | number, now: number): void {
  // Deletes just the rows that the check ignores, those at or before `now - within`, for all
  // subjects of this kind.
  db.run('DELETE FROM attempts WHERE kind = ? AND at <= ?', kind, now - LIMITS[kind].within)
  db.insert('attempts', { kind, subject: String(subject), at: now })
}

export function forgetTries(db: Db, kind: Kind, subject: string | number): void {
  db.run('DELETE FROM attempts WHERE kind = ? AND subject = ?', kind, String(subject))
}
