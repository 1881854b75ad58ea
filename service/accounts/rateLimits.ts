import { type Db } from '../lib/database'
import { httpErrors } from '../lib/httpErrors'
import { type Wording } from '../lib/i18n/say'
import { type ScheduledJob } from '../lib/service'
import { DAY, HOUR, MINUTE } from '../lib/time'

/** At most `most` attempts `within` a period, then one more after each `pause`. Nobody waits longer than an hour. */
interface Limit {
  most: number
  within: number
  pause?: number
}

const SLOWED_DOWN = { within: DAY, pause: HOUR }

/** The limits per network and for all (`…ByAll`) are higher than what one user can use up alone. */
const LIMITS = {
  deletion: { most: 5, within: 15 * MINUTE },
  signIn: { most: 10, within: 15 * MINUTE },
  signInByAll: { most: 100, within: HOUR },
  registrationByNetwork: { most: 50, within: HOUR },
  // Actions that other users see or are notified of. Far above manual use; long texts count several times.
  acts: { most: 60, within: MINUTE },
  actsToday: { most: 1000, ...SLOWED_DOWN },
  // Separate from `acts`, so that an agent who renews a hundred listings in a row can still send messages.
  publications: { most: 20, within: MINUTE },
  publicationsToday: { most: 100, ...SLOWED_DOWN },
  // Codes sent, and wrong codes entered: per user, per number or address (`…ByAll`), and per network.
  sent: { most: 5, within: HOUR },
  sentByAll: { most: 20, within: HOUR },
  sentByNetwork: { most: 50, within: HOUR },
  wrongCode: { most: 10, ...SLOWED_DOWN },
  wrongCodeByAll: { most: 50, ...SLOWED_DOWN },
  wrongCodeByNetwork: { most: 100, ...SLOWED_DOWN },
} satisfies Record<string, Limit>

/** What is counted, and for which user, account or network. */
export type Counter = readonly [kind: keyof typeof LIMITS, subject: string | number]

/** Throws if any of the counters has reached its limit. */
export function requireTriesLeft(db: Db, counters: readonly Counter[], now: number, text?: Wording): void {
  for (const [kind, subject] of counters) {
    const { most, within, pause = within }: Limit = LIMITS[kind]
    const { used, last } = db.one<{ used: number; last: number }>(
      // `at <= ?` ignores attempts from the future, in case the clock was set back.
      'SELECT count(*) AS used, max(at) AS last FROM attempts WHERE kind = ? AND subject = ? AND at > ? AND at <= ?',
      kind,
      String(subject),
      now - within,
      now,
    )!
    if (used >= most && last > now - pause) throw httpErrors.tooMany(text)
  }
}

export function recordAttempt(db: Db, counters: readonly Counter[], now: number): void {
  for (const [kind, subject] of counters) db.insert('attempts', { kind, subject: String(subject), at: now })
}

const LONG_TEXT = 1000

/** Throws if a user sends too many messages, bids, bookings or changes, because others are notified of each. */
export function limitActions(db: Db, userId: number, now: number, text = ''): void {
  const acts = 1 + Math.floor(text.length / LONG_TEXT)
  countTimes(db, ['acts', 'actsToday'], userId, now, acts)
}

/** Publications have limits of their own, because each one notifies all users with a matching radar. */
export const limitPublications = (db: Db, userId: number, now: number) =>
  countTimes(db, ['publications', 'publicationsToday'], userId, now, 1)

function countTimes(db: Db, kinds: Counter[0][], userId: number, now: number, times: number): void {
  const counters = kinds.map((kind): Counter => [kind, userId])
  requireTriesLeft(db, counters, now, 'To zbyt wiele naraz. Spróbuj ponownie później.')
  for (let time = 0; time < times; time++) recordAttempt(db, counters, now)
}

export function clearAttempts(db: Db, counters: readonly Counter[]): void {
  for (const [kind, subject] of counters)
    db.run('DELETE FROM attempts WHERE kind = ? AND subject = ?', kind, String(subject))
}

export const deleteOldAttempts: ScheduledJob = ({ db }, now) => {
  db.run('DELETE FROM attempts WHERE at <= ?', now - DAY)
}
