import { type Db } from '../lib/database'
import { type Wording } from '../lib/i18n/say'
import { httpErrors } from '../lib/httpErrors'
import { type ScheduledJob } from '../lib/service'
import { DAY, HOUR, MINUTE } from '../lib/time'

/** So many tries within a while, and then one more after each pause. Nobody ever waits longer than an hour. */
interface Limit {
  most: number
  within: number
  pause?: number
}

const SLOWED_DOWN = { within: DAY, pause: HOUR }

/** What all have together is more than one person alone can use up. */
const LIMITS = {
  deletion: { most: 5, within: 15 * MINUTE },
  signIn: { most: 10, within: 15 * MINUTE },
  signInByAll: { most: 100, within: HOUR },
  registrationByNetwork: { most: 50, within: HOUR },
  // Whatever others see or hear of: far more than anybody does by hand. Long texts count several times.
  acts: { most: 60, within: MINUTE },
  actsToday: { most: 1000, ...SLOWED_DOWN },
  // Of its own: an agent who renews a hundred listings, one tap after the other, goes on writing to people.
  publications: { most: 20, within: MINUTE },
  publicationsToday: { most: 100, ...SLOWED_DOWN },
  // Codes sent, and wrong ones typed: by one person, for one number or address, and by one network.
  sent: { most: 5, within: HOUR },
  sentByAll: { most: 20, within: HOUR },
  sentByNetwork: { most: 50, within: HOUR },
  wrongCode: { most: 10, ...SLOWED_DOWN },
  wrongCodeByAll: { most: 50, ...SLOWED_DOWN },
  wrongCodeByNetwork: { most: 100, ...SLOWED_DOWN },
} satisfies Record<string, Limit>

/** Where a try counts: its kind, and who or what is counted. */
export type Counter = readonly [kind: keyof typeof LIMITS, subject: string | number]

/** Refuses when the tries at one of the counters are used up. */
export function requireTriesLeft(db: Db, counters: readonly Counter[], now: number, text?: Wording): void {
  for (const [kind, subject] of counters) {
    const { most, within, pause = within }: Limit = LIMITS[kind]
    const { used, last } = db.one<{ used: number; last: number }>(
      // None from the future: the clock may have been put back.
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

/** Refuses a flood of messages, bids, bookings or changes: others would wait for it, and their phones never rest. */
export function limitActions(db: Db, userId: number, now: number, text = ''): void {
  const acts = 1 + Math.floor(text.length / LONG_TEXT)
  countTimes(db, ['acts', 'actsToday'], userId, now, acts)
}

/** A listing that comes to the market is told to all who look for one like it. */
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
