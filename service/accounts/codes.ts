import { randomInt } from 'node:crypto'

import { type Db } from '../lib/database'
import { HttpError, httpErrors } from '../lib/httpErrors'
import { MINUTE } from '../lib/time'
import { type Counter, recordAttempt, requireTriesLeft } from './rateLimits'
import { hasSignedInFrom } from './tokens'

const KINDS = {
  phone: { digits: 4, validFor: 10 * MINUTE },
  email: { digits: 6, validFor: 30 * MINUTE },
  newEmail: { digits: 6, validFor: 30 * MINUTE },
  password: { digits: 6, validFor: 30 * MINUTE },
  /** A code that was used to set a password, see `isSpentCode`. */
  spentPassword: { digits: 6, validFor: 10 * MINUTE },
}

const MAX_WRONG_TRIES = 5

export interface CodePurpose {
  userId: number
  purpose: keyof typeof KINDS
  /** Phone number or email address that gets the code. */
  target: string
  /** The caller's network, if not signed in. */
  network?: string
}

interface Code {
  target: string
  code: string
  wrongTries: number
  expiresAt: number
}

const findCode = (db: Db, { userId, purpose }: CodePurpose) =>
  db.one<Code>('SELECT * FROM codes WHERE userId = ? AND purpose = ?', userId, purpose)

/** Returns a code for the target. A code for another target becomes invalid. */
export function createCode(db: Db, wanted: CodePurpose, now: number): string {
  const counters = countersOf(db, 'sent', wanted)
  requireTriesLeft(db, counters, now)
  recordAttempt(db, counters, now)

  const { digits } = KINDS[wanted.purpose]
  const known = findCode(db, wanted)
  // Repeated requests return the same code. Otherwise strangers could invalidate the owner's code by requesting a new
  // one.
  const isGood = known && known.target === wanted.target && known.expiresAt > now && known.wrongTries < MAX_WRONG_TRIES
  const code = isGood ? known.code : String(randomInt(10 ** digits)).padStart(digits, '0')
  keepCode(db, wanted, code, now, isGood ? known.wrongTries : 0)
  return code
}

function keepCode(db: Db, { userId, purpose, target }: CodePurpose, code: string, now: number, wrongTries = 0): void {
  cancelCode(db, userId, purpose)
  db.insert('codes', { userId, purpose, target, code, wrongTries, expiresAt: now + KINDS[purpose].validFor })
}

/** Remembers a used code, because the app sends it again if the response gets lost. */
export const saveSpentCode = (db: Db, wanted: CodePurpose, code: string, now: number): void =>
  keepCode(db, { ...wanted, purpose: 'spentPassword' }, code, now)

/** Returns true at most five times, because the caller then learns whether a password is right. */
export function isSpentCode(db: Db, { userId, target }: CodePurpose, given: string, now: number): boolean {
  const changed = db.run(
    `UPDATE codes SET wrongTries = wrongTries + 1
     WHERE userId = ? AND purpose = 'spentPassword' AND target = ? AND code = ? AND expiresAt > ? AND wrongTries < ?`,
    userId,
    target,
    given,
    now,
    MAX_WRONG_TRIES,
  )
  return changed > 0
}

export function cancelCode(db: Db, userId: number, purpose: CodePurpose['purpose']): void {
  db.run('DELETE FROM codes WHERE userId = ? AND purpose = ?', userId, purpose)
}

/** Accepts the right code once. Throws for a wrong one, and after five wrong attempts for any. */
export function spendCode(db: Db, wanted: CodePurpose, given: string, now: number): void {
  const { userId, purpose, target } = wanted
  const stored = findCode(db, wanted)
  if (stored && stored.wrongTries >= MAX_WRONG_TRIES)
    throw httpErrors.tooMany('Ten kod wpisano błędnie pięć razy. Poproś o nowy.')
  const counters = countersOf(db, 'wrongCode', wanted)
  requireTriesLeft(db, counters, now)
  if (!stored || stored.code !== given || stored.target !== target || stored.expiresAt <= now) {
    db.run('UPDATE codes SET wrongTries = wrongTries + 1 WHERE userId = ? AND purpose = ?', userId, purpose)
    recordAttempt(db, counters, now)
    throw new HttpError(400, 'Nieprawidłowy kod.', { error_code: 'WRONG_CODE' }, true)
  }
  cancelCode(db, userId, purpose)
}

/**
 * Users have their own limits; guests have one per account and network, so that a stranger can't lock the owner out.
 * Attacks from many networks or on many accounts reach the other two. Where the owner has signed in before, attempts
 * from other networks don't count.
 */
function countersOf(db: Db, kind: 'sent' | 'wrongCode', { userId, purpose, target, network }: CodePurpose): Counter[] {
  if (network === undefined)
    return [
      [kind, `${purpose} ${userId}`],
      [`${kind}ByAll`, `${purpose} ${target}`],
    ]
  const counters: Counter[] = [
    [kind, `${purpose} ${userId} ${network}`],
    [`${kind}ByNetwork`, network],
  ]
  return hasSignedInFrom(db, userId, network) ? counters : [...counters, [`${kind}ByAll`, `${purpose} ${target}`]]
}
