import { asRecord, readTime } from '@/core/read'
import { readNumberOrZero } from '@/domain/numberReaders'

let lead = 0

/**
 * Auctions run by the clock of the service, which its answers tell. That of the phone may be minutes off. An answer was
 * written at some moment between the call and now, so a slow one says little: what is known changes only as far as that
 * demands.
 */
export function recordServerTime(auction: unknown, calledAt: number) {
  const { effectiveEndsAt, timeRemainingMs } = asRecord(auction)
  const [endsAt, msLeft] = [readTime(effectiveEndsAt), readNumberOrZero(timeRemainingMs)]
  if (endsAt === 0 || msLeft <= 0) return
  const writtenAt = endsAt - msLeft
  lead = Math.min(Math.max(lead, writtenAt - Date.now()), writtenAt - calledAt)
}

/** What the clock of the service shows when the phone's shows `now`. */
export const serverTime = (now = Date.now()) => now + lead

/** When a moment of the service comes by the phone's clock: for countdowns and timers. */
export const toPhoneTime = (moment: number) => moment - lead
