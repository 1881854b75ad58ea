import { randomInt } from 'node:crypto'

import { type Db } from '../frame/database'
import { Refusal, refuse } from '../frame/refusal'
import { MINUTE } from '../frame/time'

const KINDS = {
  phone: { digits: 4, validFor: 10 * MINUTE },
  email: { digits: 6, validFor: 30 * MINUTE },
  newEmail: { digits: 6, validFor: 30 * MINUTE },
  password: { digits: 6, validFor: 30 * MINUTE },
}
type Purpose = keyof typeof KINDS

const MOST_WRONG_TRIES = 5

/** A new code for the number or address it goes to; the one before is void. */
export function createCode(db: Db, userId: number, purpose: Purpose, target: string, now: number): string {
  const { digits, validFor } = KINDS[purpose]
  const code = String(randomInt(10 ** digits)).padStart(digits, '0')
  cancelCode(db, userId, purpose)
  db.insert('codes', { userId, purpose, target, code, expiresAt: now + validFor })
  return code
}

export function cancelCode(db: Db, userId: number, purpose: Purpose): void {
  db.run('DELETE FROM codes WHERE userId = ? AND purpose = ?', userId, purpose)
}

/** Takes the right code, once; anything else is refused, and after five wrong tries the right one too. */
export function spendCode(db: Db, userId: number, purpose: Purpose, target: string, given: string, now: number): void {
  const stored = db.one<{ target: string; code: string; wrongTries: number; expiresAt: number }>(
    'SELECT * FROM codes WHERE userId = ? AND purpose = ?',
    userId,
    purpose,
  )
  if (stored && stored.wrongTries >= MOST_WRONG_TRIES) throw refuse.tooMany()
  if (!stored || stored.code !== given || stored.target !== target || stored.expiresAt <= now) {
    db.run('UPDATE codes SET wrongTries = wrongTries + 1 WHERE userId = ? AND purpose = ?', userId, purpose)
    throw new Refusal(400, 'Nieprawidłowy kod.', { error_code: 'WRONG_CODE' }, true)
  }
  cancelCode(db, userId, purpose)
}
